/*
 * Lists the parties whose reward waits, then the running ones, then those to come, and carries out
 * the claim of a finished one. AddCells hands each group to AddElements, which picks the cell by
 * the event's state at that moment; a countdown that runs out leads to Regroup, which builds the
 * list anew. A tap on a finished card starts Claim, which brings account and standings up to date,
 * books the reward and then hands it out. The booking has to come first, because it decides
 * whether there is anything to hand out.
 */
#include "party/home/PartyEventListScrollView.h"

#include "account/LocalPlayer.h"
#include "account/state/VexmoUserStateMethods.h"
#include "backend/HubModules.h"
#include "connector/Transaction.h"
#include "engine/objects/Palette.h"
#include "multiplayer/game/RefreshService.h"
#include "party/entry/PartyModeEventViewController.h"
#include "party/home/cells/PartyEventCellData.h"
#include "party/model/PartyEventBackend.h"
#include "party/model/PartyModeRoom.h"
#include "party/model/VexmoPartyMethods.h"
#include "party/rewards/ClaimRewardController.h"
#include "party/rewards/FinalStandings.h"
#include "services/time/CommonHelper.h"
#include "tracking/Tracking.h"
#include "tracking/counters/VXStatsService.h"
#include "tracking/typed/TrackingApi.h"
#include "tracking/typed/TrackingParameters.h"

namespace vexmo::party {

using namespace tracking;
using ui::EventState;
namespace {

constexpr double ServerPatience = 10;  // seconds
constexpr size_t ScoresKept = 10;

// Positions count from 0 inside the game and from 1 in tracking, so the winner is sent as 1. A
// position without a bundle is still tracked, with an empty reward list.
void TrackRewards(const PartyEventData& event, int position) {
  std::vector<Tracking::Reward> rewards;
  if (const PartyRewardBundle* bundle = event.GetRewardForPosition(position))
    for (const auto& item : bundle->Items) rewards.push_back({int(item.RewardType), item.Amount});
  Tracking::TrackPartyRewards(event.GetEventId(), event.GetCategoryId(), event.GetScoreForEvent(), position + 1,
                              int(event.GetAllParticipants().size()), rewards, event.GetDuration());
}

// The deadline is set by the call itself, so each wait has its own 10 seconds. The wait doesn't
// tell why it ended; a caller that needs to know tests the condition again, as Claim does.
Until UntilOrOutOfPatience(std::function<bool()> isMet) {
  return Until([isMet, end = Clock::WatchedTime() + ServerPatience] { return isMet() || Clock::WatchedTime() > end; });
}

}  // namespace

void PartyEventListScrollView::AddCells() {
  if (!_model) return;
  AddElements(Terms::party_finished_event(), Palette::Named("PartyFinished"), _model->rewardsToClaim);
  AddElements(Terms::party_active_events(), Palette::Named("MangoLight"), _model->activeEvents);

  // A copy, because the cap below removes entries that the model has to keep.
  PartyEvents next = _model->upcomingEvents;
  // Zero or less turns the cap off. With 48, a party that starts in 47 hours stays and one that
  // starts in 49 is left out.
  if (const int hours = ArenaConfigCommon::Read().UpcomingEventsPeekTimeCapHours; hours > 0)
    std::erase_if(next, [horizon = services::CommonHelper::GetCurrentServerTime().AddHours(hours)](const auto& party) {
      return party->GetAdjustedStartDateTime() > horizon;
    });
  AddElements(Terms::party_upcoming_events(), Palette::Named("MangoLight"), next);
}

template <class Cell>
Cell& PartyEventListScrollView::AddEventCell(const EventPtr& event, const ui::ColourPair& colours, Action<> action) {
  // A countdown may run out while the list builds its cell.
  const auto regroupSoon = [this] { CallAfter(0, [this] { Regroup(); }); };
  Cell& cell = AddCell<Cell>();
  // Assigns only the part that all event cells share, so the caller still has to set what its own
  // kind adds, such as Position.
  static_cast<PartyEventCellData&>(cell) = {event, colours, std::move(action), {this, regroupSoon}};
  return cell;
}

void PartyEventListScrollView::AddElements(std::string header, const Colour& colour, const PartyEvents& events) {
  if (events.empty()) return;
  auto& subHeader = AddCell<ArenaSubHeaderCellData>();
  subHeader.HeaderText = std::move(header);
  subHeader.Color = colour;

  // Counted apart by state, not by place in the list: active, upcoming, upcoming gives 1, 1, 2.
  int live = 0, others = 0;
  for (const EventPtr& event : events) {
    if (event->GetEventState() == EventState::Ended) {
      AddEndedEvent(event);
      continue;
    }
    const bool isLive = event->GetEventState() == EventState::Active, isTagged = event->HasCategoryTag();
    const auto open = [event] { PartyModeEventViewController::OpenEvent(event); };
    const ui::ColourPair& colours = !isLive ? _upcomingColors : isTagged ? _taggedActiveColors : _activeColors;
    auto& cell = AddEventCell<ListDataPartyEvent>(event, colours, open);
    cell.Position = isLive ? ++live : ++others;
    cell.UniqueId = isTagged ? "CellViewPartyEventSpecial" : "CellViewPartyEvent";
  }
}

// A party without a room gets no cell, nor does one handed out here. One that ended at 18:00 shows
// as processing until 18:05 and can be claimed from then on.
void PartyEventListScrollView::AddEndedEvent(const EventPtr& event) {
  if (!event->RoomIsSet() || _claimedEvents.contains(event->GetEventId())) return;
  if (services::CommonHelper::GetCurrentServerTime() < ListDataProcessingPartyEvent::ResultsAt(*event)) {
    AddEventCell<ListDataProcessingPartyEvent>(event, _endedColors, {});
    return;
  }
  const auto claim = [this, event] {
    // One claim at a time for the whole list: a tap on another finished card does nothing while
    // the routine runs.
    if (!_claim.IsRunning()) _claim = StartRoutine(Claim(event), Until::Destroyed);
  };
  AddEventCell<ListDataFinishedPartyEvent>(event, _endedColors, {this, claim});
}

void PartyEventListScrollView::Regroup() {
  _model->Refresh();
  Init(_model);
}

// Takes the event by value, so that the routine keeps it alive over its waits even if the list is
// rebuilt meanwhile.
Routine PartyEventListScrollView::Claim(EventPtr event) {
  event->UpdateRewardBadges();
  _claimRewardController->SetActive(true);
  co_await Seconds{0.5 + Random::Between(0.1f, 2)};  // everybody's party ends at the same moment

  // Another device may have claimed it, and the rooms may be as old as the last time that the game was open.
  const Promise<> read;
  backend::FindModule<account::VexmoUserStateMethods>()->ReadUserstate([read] { read.Resolve(); });
  const Promise<> standings = AwaitFinalStandings(event);
  const auto isUpToDate = [read, standings] { return read.IsResolved() && standings.IsResolved(); };
  co_await UntilOrOutOfPatience(isUpToDate);
  const bool isKnown = isUpToDate();
  if (isKnown)
    PartyEventBackend().UpdateRoom(*event);
  else
    ui::UISystem::Instance()->ShowNoInternetConnectionPopup();

  // Read only after UpdateRoom, since the final standings can move the player to another place.
  const int position = event->GetCurrentPositionInEvent();
  const bool isClaimed = event->UserHasClaimedReward() || _claimedEvents.contains(event->GetEventId());
  // MarkRewardClaimed has to stay last in this condition: it changes the account, and may run only
  // when the state is known and the reward still unclaimed.
  if (!isKnown || isClaimed || !MarkRewardClaimed(*event, position)) {
    Regroup();
    co_return _claimRewardController->SetActive(false);
  }
  // Running out of patience doesn't stop the hand-out, because the claim is already booked in the
  // local state.
  co_await UntilOrOutOfPatience([] { return !account::PrivateState().HasPendingServerUpdate(); });
  HandOut(event, position);
}

bool PartyEventListScrollView::MarkRewardClaimed(const PartyEventData& event, int position) {
  if (event.GetRoomId().empty()) {
    Log::Error("Tried to mark reward claimed on a room that was null");
    return false;
  }
  const connector::Transaction together;  // medals and experience stand in another document than the claim
  _claimRewardController->Credit(event, position);
  account::PrivateState().PartyRoomsClaimed().TryAddToClaimed(event.GetRoomId());
  if (const auto player = event.GetRoom()->GetLocalPlayer()) {
    std::vector<int64_t>& scores = account::PrivateState().UserDataState().arenaEventScores;
    scores.push_back(player->State.Score);
    // Keeps the newest ten, oldest first: an eleventh score pushes out the first.
    if (scores.size() > ScoresKept) scores.erase(scores.begin(), scores.end() - ScoresKept);
  }
  account::PrivateState().Save(true);
  return true;
}

void PartyEventListScrollView::HandOut(const EventPtr& event, int position) {
  const tracking::GameMode gameMode = PartyModeEventViewController::EnterGameMode(event);
  // Has to come before Regroup, or AddEndedEvent could put the same card up again.
  _claimedEvents.insert(event->GetEventId());
  const auto finished = [event, position] {
    TrackRewards(*event, position);
    account::PrivateState().Save(true);
  };
  _claimRewardController->StartClaimProcedure(*event, position, {this, finished});
  Regroup();
  TrackingApi::Trackhappening_finished();
  VXStatsService::Instance().TrackGameEnded(TrackingParameters::GetGameType());
}

const Register<PartyEventListScrollView> registered;

}  // namespace vexmo::party
