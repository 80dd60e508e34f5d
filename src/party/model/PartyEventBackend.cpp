/*
 * Connects a party event with its multiplayer room. UpdateRoom looks among the connected rooms and
 * hands the match to the event, while JoinParty asks for a room and answers through a promise.
 */
#include "party/model/PartyEventBackend.h"

#include "party/model/ArenaMatchmakingHelper.h"
#include "party/model/PartyEventData.h"
#include "party/rewards/ClaimedRooms.h"
#include "services/language/VXLanguageHelper.h"
#include "tracking/Tracking.h"

namespace vexmo::party {

PartyEventBackend::Rooms PartyEventBackend::GetConnectedRooms() const {
  return getAllConnectedHappeningRooms([](const multiplayer::IRoom& room) {
    return room.GameType == multiplayer::GameType::PartyEvent && PartyModeRoom::IsReadable(room);
  });
}

// For an ended party, unclaimed rooms with a local player come first, then unclaimed ones without.
// The "-" after the instance id keeps "12" from matching "123-en". If none fits, or the party has
// not ended, the event id must match exactly, in its present or legacy form.
std::shared_ptr<PartyModeRoom> PartyEventBackend::FindRoom(const PartyEventData& event, const Rooms& rooms) {
  // Players of one language share a room, but what was won in another is claimed in this one.
  if (event.GetEventState() == ui::EventState::Ended)
    for (const bool hasPlayed : {true, false})  // a room without a finished round has nothing to claim
      for (const auto& room : rooms)
        if (room->GetEventId().starts_with(event.GetHappeningsInstanceId() + "-") && !HasClaimedRoom(room.get()) &&
            (room->GetLocalPlayer() != nullptr) == hasPlayed)
          return room;
  for (const auto& room : rooms)
    if (const std::string id = room->GetEventId(); id == event.GetEventId() || id == event.GetLegacyEventId())
      return room;
  return nullptr;
}

void PartyEventBackend::UpdateRoom(PartyEventData& event) const {
  const Rooms rooms = GetConnectedRooms();
  const auto known = std::ranges::find(rooms, event.GetRoomId(), &PartyModeRoom::GetRoomId);
  // The room that the event already has is kept while it is connected. If no room is found either
  // way, the event stays unchanged.
  if (const auto room = known == rooms.end() ? FindRoom(event, rooms) : *known) event.SetRoom(room);
}

Promise<std::shared_ptr<PartyModeRoom>> PartyEventBackend::JoinParty(const PartyEventData& event) {
  multiplayer::ParameterList parameters{{"numberOfQuestions", std::to_string(event.GetTotalNumberOfQuestions())},
                                        {"textToImageRatio", event.GetTextToImageRatio()}};
  if (event.HasCategoryTag())
    parameters.push_back({"categoryTag", event.GetCategoryTag()});
  else
    parameters.push_back({"categoryId", event.GetCategoryId().empty() ? "1" : event.GetCategoryId()});

  const std::string locale = services::VXLanguageHelper::GetCurrentLocale();
  const Promise<std::shared_ptr<PartyModeRoom>> joined("JoinParty");
  // The tier is taken now, so that tracking reports the one at the time of the request, even if
  // scores change before the answer.
  const auto answer = [joined, tier = ArenaMatchmakingHelper::GetTierLevel()](
                          const multiplayer::CorvelResult<std::shared_ptr<PartyModeRoom>>& result) {
    if (!joined.IsPending()) return;  // the caller has given up
    Settle(joined)(result);
    // Only a successful join is tracked, after the promise is settled.
    if (!result.HasError()) tracking::Tracking::TrackArenaRoomJoined(tier);
  };
  // The locale goes in alone and again with the tier suffix: "en" in tier 2 gives "en-mm_2", and
  // plain "en" in the lowest tier or with matchmaking off.
  JoinHappening(event.GetHappeningsInstanceId(), locale, locale + ArenaMatchmakingHelper::GetArenaTierID(), parameters,
                answer);
  return joined;
}

}  // namespace vexmo::party
