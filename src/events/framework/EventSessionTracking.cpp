/*
 * Reports a visit to an event to the trackers and counters, from entering it to the end of each
 * game. EnterGameMode sets the context with the event's name, league, room and times, and the
 * later calls take their game type from TrackingParameters. Each game is a round, opened by
 * TrackGameStarted and closed by TrackGameFinished.
 */
#include "events/framework/EventSessionTracking.h"

#include <fmt/ranges.h>

#include "events/framework/AbstractGameController.h"
#include "events/framework/AbstractMetaController.h"
#include "events/model/EventBackend.h"
#include "events/model/VexmoEventMethods.h"
#include "tracking/AttributionEventTracking.h"
#include "tracking/Tracking.h"
#include "tracking/counters/VXStatsService.h"
#include "tracking/typed/TrackingApi.h"
#include "tracking/typed/TrackingParameters.h"

namespace vexmo::events {

using tracking::Tracking;
using tracking::TrackingApi;
using tracking::TrackingParameters;
using tracking::VXStatsService;

namespace {

// Several categories become one text, such as "12,40"; a game without categories gives an empty
// one.
std::string BoardTypeOf(const AbstractGameController& game) {
  return fmt::format("{}", fmt::join(game.GetCategoryIds(), ","));
}

}  // namespace

void EventSessionTracking::TrackEntered(const std::shared_ptr<EventData>& event, EventEntryPoint entryPoint) {
  std::vector<std::string> roomIds;
  // A player should have one room for an event, so the ids are collected and reported only when
  // there are two or more.
  for (const auto& room : VexmoEventMethods::Instance().GetRooms())
    if (room->GetEventId() == event->Room()->GetEventId()) roomIds.push_back(room->GetRoomId());
  if (roomIds.size() > 1) Tracking::TrackOpenedEventWithMultipleRooms(roomIds);
  Tracking::TrackEventEntered(event, NameOf(entryPoint));
}

tracking::GameMode EventSessionTracking::EnterGameMode(const std::shared_ptr<EventData>& event,
                                                       EventEntryPoint entryPoint, AbstractMetaController* meta) {
  tracking::RuntimeParameters context;
  context.StartReason = NameOf(entryPoint);
  context.GameModeTier1 = context.HappeningTypeTier1 = event->CustomData().TrackingName;
  // An event without a league is reported with an empty second tier.
  context.GameModeTier2 = context.HappeningTypeTier2 = EventBackend::GetLeague(*event).value_or("");
  context.RoomId = event->GetRoomId();
  context.StartTime = event->StartTimeUtc();
  context.EndTime = event->EndTimeUtc();
  // These are functions and not values, because position and board type change while the event is
  // open. They hold the event, so it lives as long as they do.
  context.GetLeaderboardPosition = [event] { return event->GetCurrentPositionInEvent(); };
  if (meta)
    context.GetHappeningTier1Id = {meta, [meta, event] { return meta->GetBoardType(event->GetLocalPlayer().get()); }};
  return TrackingParameters::EnterGameMode(std::move(context));
}

// The service calls this only after the event has opened, when EnterGameMode has already set the
// context that is read here.
void EventSessionTracking::TrackJoined() {
  TrackingApi::Trackhappening_started();
  VXStatsService::Instance().TrackGameStarted(TrackingParameters::GetGameType());
}

void EventSessionTracking::TrackChallengeStarted(const std::vector<std::string>& categoryIds) {
  Tracking::TrackEventChallengeStart(categoryIds);
  TrackingApi::Trackhappening_tier1_started();
  VXStatsService::Instance().TrackGameTier1Started(TrackingParameters::GetGameType());
}

void EventSessionTracking::TrackGameStarted(const AbstractGameController& game, const EventPurchaseData& purchase,
                                            bool canProgress) {
  const std::string boardType = BoardTypeOf(game);
  Tracking::TrackEventAttemptStart(game.GetCategoryIds(), purchase.EventPurchaseType, purchase.Cost, canProgress);
  // The round is opened before the typed events that belong to it are sent.
  TrackingParameters::StartGameRound(boardType);
  TrackingApi::Trackhappening_tier2_started();
  TrackingApi::Trackgame_started(boardType);
  VXStatsService::Instance().TrackGameTier2Started(TrackingParameters::GetGameType());
  // A game without categories has no board type, and so counts for no category.
  if (!boardType.empty()) VXStatsService::Instance().TrackQCategorySelected(boardType);
}

void EventSessionTracking::TrackGameFinished(const AbstractGameController& game, const SessionResult& result,
                                             bool canProgress) {
  Tracking::TrackEventAttemptEnd(game.GetCategoryIds(), result.score, canProgress);
  TrackingApi::Trackhappening_tier2_finished(result.didWin);
  TrackingApi::Trackgame_finished(BoardTypeOf(game), result.score, result.didWin, -1, -1);
  tracking::AttributionEventTracking::TrackPlayedAnyGameMode();
  VXStatsService::Instance().TrackGameTier2Ended(TrackingParameters::GetGameType());
  // Last, so that the events above still go out within the round that they finish.
  TrackingParameters::EndGameRound();
}

}  // namespace vexmo::events
