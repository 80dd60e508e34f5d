#pragma once

#include <array>
#include <optional>
#include <string_view>

namespace vexmo::social {

// The look from before the catalogue is five two-digit numbers, in this order.
enum LegacyType { LegacyFace, LegacyEyes, LegacyMouth, LegacyHair, LegacyHat, LegacyTypeCount };
using LegacyNumbers = std::array<std::optional<int>, LegacyTypeCount>;

bool IsValidAvatarCode(std::string_view code);  // by its length alone
// Of a valid code; none for a pair that is no number.
LegacyNumbers ParseAvatarCode(std::string_view code);

}  // namespace vexmo::social
