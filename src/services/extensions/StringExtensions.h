#pragma once

#include <string>
#include <string_view>

#include "engine/core/Geometry.h"

namespace vexmo::services {

bool IsLetterOrDigit(char character);    // of ASCII
bool IsValidUri(std::string_view text);  // an absolute address of the web
bool IsValidEmail(std::string_view text);

// For a part of an address or the name of a file: everything but letters, digits and - . _ ~ * ( ) as %xx.
std::string Escape(std::string_view text);

// "%s beat you by %d" becomes "{0} beat you by {1}", which FillIn takes.
std::string ConvertToCSharpFormat(std::string_view text);

// Without line breaks and other control characters, and without the narrow blank that fonts lack.
std::string RemoveUnsupportedCharactersForTextComponent(std::string_view text);

std::string Capitalize(std::string_view text);  // the first letter, as the player's language has it

// As the server, the tracking and the log spell it.
inline const char* TrueOrFalse(bool value) { return value ? "True" : "False"; }

// "#RRGGBB" or "#RRGGBBAA".
Colour TryParseColor(std::string_view text, Colour fallback);

}  // namespace vexmo::services
