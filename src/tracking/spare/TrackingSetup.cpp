/*
 * Supplies the built-in ad event with its three variables and merges them into a setup's lists.
 * SetDefault runs from the constructor and can be called again later, since Merge skips names that
 * are already there.
 */
#include "tracking/spare/TrackingSetup.h"

#include "engine/core/Clock.h"

namespace vexmo::tracking {

namespace {

std::vector<TrackingEvent> DefaultEvents() {
  // The event refers to its variables by uniqueId, so these three ids must match those in
  // DefaultVariables.
  return {{.uniqueId = "defaultEvent_001",
           .eventName = "ShowAd",
           .trackingVariables = {"defaultVar_001", "defaultVar_002", "defaultVar_003"},
           .eventTooltip = "Default tracking event for ads. In ad_class - videos equals rewarded ads.",
           .group = "Ads"}};
}

std::vector<TrackingVariable> DefaultVariables() {
  const StringAssertions isAdClass{StringAssertions::AvailableAssertions::PossibleValues,
                                   {"interstitials", "videos", "banners", "offerwalls"}};
  return {{.uniqueId = "defaultVar_001",
           .key = "ad_class",
           .stringAssertions = {isAdClass},
           .variableTooltip =
               "One of two ad-classes. ‘Videos’ is reserved for rewarded videos (no not use for video interstitials!)",
           .group = "Ads"},
          {.uniqueId = "defaultVar_002",
           .key = "generated_rev",
           .variableType = VariableType::Bool,
           .variableTooltip = "Set to true only if the triggered event is generating revenue.",
           .group = "Ads"},
          {.uniqueId = "defaultVar_003",
           .key = "ad_info",
           .isOptional = true,
           .variableTooltip = "Which game mode is being played?",
           .group = "Ads"}};
}

// Each missing default goes in at its own index. With the list [ad_info, mine], ad_class goes to 0
// and generated_rev to 1, ad_info is found, and the result is [ad_class, generated_rev, ad_info,
// mine]. The index stays within the list as long as the defaults' names differ.
template <class Definition>
void Merge(std::vector<Definition>& list, const std::vector<Definition>& defaults, std::string Definition::*name) {
  for (size_t index = 0; index < defaults.size(); ++index)
    if (std::ranges::count(list, defaults[index].*name, name) == 0) list.insert(list.begin() + index, defaults[index]);
}

}  // namespace

std::string TrackingVariable::NewId() { return "variable_" + std::to_string(Clock::LocalNow().Ticks()); }
std::string TrackingEvent::NewId() { return "event_" + std::to_string(Clock::LocalNow().Ticks()); }

// Definitions match by key or event name, not by id: an edited one keeps its edits, while a
// renamed one gets the built-in back beside it.
void TrackingSetup::SetDefault() {
  Merge(trackingVariables, DefaultVariables(), &TrackingVariable::key);
  Merge(trackingEvents, DefaultEvents(), &TrackingEvent::eventName);
}

}  // namespace vexmo::tracking
