/*
 * Checks an old avatar code and cuts it into numbers: "0312000105" gives 3, 12, 0, 1 and 5.
 */
#include "social/avatar/legacy/AvatarCode.h"

#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"

namespace vexmo::social {

bool IsValidAvatarCode(std::string_view code) { return Utf16Length(code) == 2 * LegacyTypeCount; }

LegacyNumbers ParseAvatarCode(std::string_view code) {
  LegacyNumbers numbers;
  // The last pair starts at 8, and substr throws on a shorter code, so the length has to be
  // checked before.
  for (size_t type = 0; type < numbers.size(); ++type) numbers[type] = ParseInteger(code.substr(2 * type, 2));
  return numbers;
}

}  // namespace vexmo::social
