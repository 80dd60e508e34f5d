/*
 * Lists the ways into an event and pairs each with its text. The compiler doesn't tie the table to
 * the enumeration, so a new value needs its own pair, and changing a text changes what analytics
 * receive.
 */
#pragma once

#include <array>

#include "engine/core/Enumeration.h"

namespace vexmo::events {

// Where the player entered an event from. Analytics hear its name.
enum class EventEntryPoint { NewGameMenu, EventPopup, HomeView, AutoEntry, ClaimAutoEntry };

constexpr auto Enumerators(EventEntryPoint) {
  using enum EventEntryPoint;
  return std::to_array<std::pair<std::string_view, EventEntryPoint>>({{"NewGameMenu", NewGameMenu},
                                                                      {"EventPopup", EventPopup},
                                                                      {"HomeView", HomeView},
                                                                      {"AutoEntry", AutoEntry},
                                                                      {"ClaimAutoEntry", ClaimAutoEntry}});
}

}  // namespace vexmo::events
