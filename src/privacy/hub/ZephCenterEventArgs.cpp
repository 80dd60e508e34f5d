/*
 * Builds the words that describe one interaction for listeners and the log. The constructor
 * formats the screen and element names, sets the value to "open", and then replaces it for
 * searches, closings and switching off.
 */
#include "privacy/hub/ZephCenterEventArgs.h"

#include <fmt/format.h>

#include "privacy/hub/ZephCenter.h"
#include "privacy/texts/StringExtension.h"

namespace vexmo::privacy {

namespace {
// Must keep the order of ZephCenterEventType, whose value is the index in ToString.
constexpr std::string_view TypeNames[] = {"ZephCenterOpen", "ZephCenterClose", "ToggleOn",
                                          "ToggleOff",      "Interaction",     "Search"};
}

ZephCenterEventArgs::ZephCenterEventArgs(std::string_view element, ZephCenterEventType type)
    : Screen(StringExtension::ApplyEventFormatting(ZephCenter::Tag)),
      Element(StringExtension::ApplyEventFormatting(element)),
      Value(OpenValue),
      Type(type) {
  // When "refund" is searched for, its formatted text moves to Value and Element becomes "search".
  if (type == ZephCenterEventType::Search) Value = std::exchange(Element, "search");
  if (type == ZephCenterEventType::ZephCenterClose || type == ZephCenterEventType::ToggleOff) Value = CloseValue;
}

std::string ZephCenterEventArgs::ToString() const {
  return fmt::format("Screen: {} - Element: {} - Value: {} - Type: {}", Screen, Element, Value,
                     TypeNames[static_cast<size_t>(Type)]);
}

}  // namespace vexmo::privacy
