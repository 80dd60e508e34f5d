#pragma once

#include "events/model/ComponentConfigs.h"

namespace vexmo::events {

// A component's own configuration: that of the player's locale, else the default one. The plain text counts only where
// there are no localised ones. `what` names it in the error when none fits, and the answer is then empty.
std::string ChooseCustom(const std::optional<std::vector<LocalisedCustom>>& localised, const std::string& plain,
                         std::string_view what);

void ReportUnreadableCustom(const JsonError& error);

// None for an empty text, and for one that can't be read.
template <class T>
std::optional<T> ParseCustom(const std::string& text) {
  try {
    return FromText<std::optional<T>>(text);
  } catch (const JsonError& error) {
    ReportUnreadableCustom(error);
    return std::nullopt;
  }
}

}  // namespace vexmo::events
