#include "party/model/PartyEventBackend.h"

#include "party/model/ArenaMatchmakingHelper.h"
#include "party/model/PartyEventData.h"
#include "services/language/VXLanguageHelper.h"
#include "tracking/Tracking.h"

namespace vexmo::party {

std::vector<std::shared_ptr<PartyModeRoom>> PartyEventBackend::GetConnectedRooms() const {
  return getAllConnectedHappeningRooms([](const multiplayer::IRoom& room) {
    return room.GameType == multiplayer::GameType::PartyEvent && PartyModeRoom::IsReadable(room);
  });
}

void PartyEventBackend::UpdateRoom(PartyEventData& event) const {
  for (const auto& room : GetConnectedRooms())
    if (room->GetRoomId() == event.GetRoomId()) event.SetRoom(room);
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
  const auto answer = [joined, tier = ArenaMatchmakingHelper::GetTierLevel()](
                          const multiplayer::CorvelResult<std::shared_ptr<PartyModeRoom>>& result) {
    if (!joined.IsPending()) return;  // the caller has given up
    Settle(joined)(result);
    if (!result.HasError()) tracking::Tracking::TrackArenaRoomJoined(tier);
  };
  JoinHappening(event.GetHappeningsInstanceId(), locale, locale + ArenaMatchmakingHelper::GetArenaTierID(), parameters,
                answer);
  return joined;
}

}  // namespace vexmo::party
