#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace vexmo {

// Texts are UTF-8. Nothing here depends on the player's language; Culture does.

size_t CharacterCount(std::string_view text);
size_t Utf16Length(std::string_view text);
// The longest beginning that is no longer than this in UTF-16 units and splits no character.
std::string_view Utf16Prefix(std::string_view text, size_t units);

std::string UpperCase(std::string_view text);
std::string LowerCase(std::string_view text);

// Character by character: below, at or above 0 as a sorts before, with or after b.
int CompareIgnoringCase(std::string_view a, std::string_view b);
bool EqualsIgnoringCase(std::string_view a, std::string_view b);
bool StartsWithIgnoringCase(std::string_view text, std::string_view start);

bool IsBlank(std::string_view text);
std::string_view Trim(std::string_view text);
// Neighbouring separators give an empty part between them.
std::vector<std::string> Split(std::string_view text, std::string_view separator);
std::string Replace(std::string_view text, std::string_view from, std::string_view to);

// Puts the values in place of {0}, {1} … of a text that a translator or the server wrote. A format after a colon is
// passed over; a placeholder without a value stays.
std::string FillIn(std::string_view pattern, const std::vector<std::string>& values);

// For the words of other players and of links in a text with markup: shown as they are, never obeyed.
std::string EscapeMarkup(std::string_view text);

}  // namespace vexmo
