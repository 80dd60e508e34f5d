/*
 * Pays out an event to the player. Start finds the position, from the model, the event or the
 * global leaderboard, and StartPopupFlow turns it into rewards: those of the place and those of a
 * league chest that is due. If there are any, the claim view gets them together with the step that
 * saves the claim; if not, the claim is saved at once. _model stays set until the end is reported,
 * and _isClaimed decides whether that end is Finished or Abandoned.
 */
#include "events/views/claim/ClaimEventPopup.h"

#include "economy/currency/ChangeCurrencyBalanceData.h"
#include "engine/objects/ComponentClass.h"
#include "events/global/GlobalLeaderboard.h"
#include "events/leagues/SlottedLeagueHelpers.h"
#include "events/metas/tiles/TilesCustomPlayerState.h"
#include "events/model/EventData.h"
#include "events/model/EventRoom.h"
#include "events/views/claim/WonAvatarItem.h"
#include "tracking/typed/TrackingApi.h"
#include "ui/displayers/UIViewDisplayer.h"
#include "ui/overlays/LoadingOverlay.h"
#include "ui/popups/ShowInformation.h"
#include "ui/system/UISystem.h"

namespace vexmo::events {

using economy::PartyRewardItem;

namespace {

// Experience and medals belong to parties.
std::vector<PartyRewardItem> RewardsFor(const EventData& event, int position) {
  // Must come first, as the reward is dereferenced on the next line.
  if (!event.PositionGivesReward(position)) return {};
  std::vector<PartyRewardItem> items = event.GetRewardForPosition(position)->Items;
  // The list is a copy, so the event's own rewards keep the items removed here.
  std::erase_if(items, [](const PartyRewardItem& item) { return !economy::RewardPayer::IsPayable(item.RewardType); });
  return items;
}

// The league's chest, where the player has reached its score but left it closed.
std::vector<PartyRewardItem> RewardsOfClosedChest(const EventData& event) {
  const auto chest = SlottedLeagueHelpers::GetChestData(event);
  const auto state = event.State();
  // The order matters: chest and state are tested before they are read. A score equal to the
  // chest's is enough, so 500 points open a chest set at 500.
  const bool isDue = chest && state && state->Score >= chest->Score &&
                     !TilesCustomPlayerState::Parse(state->CustomState).HasClaimedChest;
  return isDue ? chest->Rewards : std::vector<PartyRewardItem>();
}

std::vector<PartyRewardItem> Sum(std::vector<PartyRewardItem> items, const std::vector<PartyRewardItem>& more) {
  for (const PartyRewardItem& item : more) {
    // Amounts without an Id are merged by type: 50 and then 20 more of one type become 70. An
    // added item with an Id keeps its own entry, because it stands for a particular thing and not
    // for a quantity.
    const auto same = std::ranges::find(items, item.RewardType, &PartyRewardItem::RewardType);
    if (same == items.end() || !item.Id.empty())
      items.push_back(item);
    else
      same->Amount += item.Amount;
  }
  return items;
}

}  // namespace

void ClaimEventPopup::Start() {
  UIViewController::Start();
  if (!_model) return;
  OnHidden.Add({this, [this] {
                  // Being hidden while still open is not the end, so the model is kept for when
                  // the popup shows again.
                  if (!IsOpen()) ReportEnd();
                }});
  const EventData& event = *_model->EventData;
  // A position of 0 or more in the model is taken as it is; a negative one means that the event
  // has to work it out.
  if (!event.CustomData().UseGlobalLeaderboard)
    return StartPopupFlow(_model->Position < 0 ? event.GetCurrentPositionInEvent() : _model->Position);

  // The position arrives later through a callback, so the panel stays hidden until StartPopupFlow.
  // Both callbacks hold the overlay and release it before they do anything else.
  _panel->SetActive(false);
  const ui::LoadingOverlay overlay(false);
  const auto onPosition = [this, overlay](int position) {
    overlay.Release();
    OnClaimPosition(position);
  };
  const auto onError = [this, overlay] {
    overlay.Release();
    Navigateback();
    ui::UISystem::Instance()->ShowNoInternetConnectionPopup();
  };
  GlobalLeaderboard::GetClaimPosition(event, {this, onPosition}, {this, onError});
}

void ClaimEventPopup::OnClaimPosition(int position) {
  // The popup may have been closed while the request was under way, and then there is no model
  // left to work with.
  if (!_model) return;
  if (position >= 0) return StartPopupFlow(position);
  // Saved before leaving, so that ReportEnd sees _isClaimed and calls Finished.
  SaveClaimed();
  Navigateback();
  ui::ShowNotice(services::Localisation::Text("event_ended"));  // a player without a score has no place
}

void ClaimEventPopup::StartPopupFlow(int position) {
  const EventData& event = *_model->EventData;
  const auto& cell = event.CustomData().StartNewGameCellConfig;
  _panel->SetActive(true);
  _popupHeader->Init({.EventName = event.GetDisplayName(), .IconURL = cell ? cell->Icon : ""});

  const Action<> close(this, [this] { Navigateback(); });
  // Place and chest keep an id each, made from the room's id, and travel as the Parts of the
  // claim, while its Items hold the merged list.
  const economy::RewardClaim place{.Id = "event:" + event.GetRoomId(), .Items = RewardsFor(event, position)};
  const economy::RewardClaim chest{.Id = "chest:" + event.GetRoomId(),
                                   .Items = RewardsOfClosedChest(event),
                                   .Reason = economy::ChangeCurrencyBalanceData::ReasonLeagueChestReward};
  const auto rewards = Sum(place.Items, chest.Items);
  const Action<> save(this, [this, rewards] {
    // Without a model the end has been reported already, and SavePromotion and SaveClaimed would
    // have no event to read.
    if (!_model) return;
    SavePromotion();
    SaveClaimed();
    RememberWonAvatarItem(rewards);
  });
  if (rewards.empty()) {
    save();
    // Positions count from 0 and places from 1, so position 0 is shown as 1.
    return _startView->Init(position + 1, false, close);
  }

  // The save is handed over and not called here. A player who leaves at the start view has
  // therefore claimed nothing, and the model hears Abandoned.
  const economy::RewardClaim claim{.Items = rewards, .Record = save, .Parts = {place, chest}};
  const Action<> showRewards(this, [this, claim, close] {
    _startView->Hide(0.4f);
    _claimFlowView->Init(claim, close);
    _claimFlowView->Show(0.3f);
  });
  _model->SkipStartView ? showRewards() : _startView->Init(position + 1, true, showRewards);
}

void ClaimEventPopup::SavePromotion() {
  const EventData& event = *_model->EventData;
  if (!SlottedLeagueHelpers::EnabledLeagues(&event)) return;
  const LeagueResult change = SlottedLeagueHelpers::GetNextPlayerLeague(event);
  // With an empty Id there is no league to store, but the outcome is still tracked below.
  if (!change.NewLeague.Id.empty()) SlottedLeagueHelpers::SavePlayerLeague(event, change.NewLeague.Id);
  tracking::TrackingApi::Trackmagic("league_change", change.Direction < 0   ? "demotion"
                                                     : change.Direction > 0 ? "promotion"
                                                                            : "no_change");
}

void ClaimEventPopup::SaveClaimed() {
  // Set before the state is looked up, so that the popup counts as claimed for a player without a
  // stored state too.
  _isClaimed = true;
  const auto state = _model->EventData->State();
  if (!state) return;
  state->Claimed = true;
  // Nothing waits for this update; its callback just writes to the log.
  _model->EventData->Room()->UpdateMyPlayerState(*state, [](const auto&) { Log::Information("Did save claimed"); });
}

bool ClaimEventPopup::IsStillTrue() const {
  // The popup's own claim is left out of the check, since it would otherwise turn false in the
  // middle of its own payout. A claim found in the player's state while _isClaimed is false makes
  // it untrue; a missing model or player does not.
  const auto player = _model && !_isClaimed ? _model->EventData->GetLocalPlayer() : nullptr;
  return !player || !player->State.Claimed;
}

void ClaimEventPopup::Navigateback(bool triggeredByAndroidBack) {
  UIViewController::Navigateback(triggeredByAndroidBack);
  // If closing has already raised OnHidden and reported the end, this second call finds no model
  // and does nothing.
  ReportEnd();
}

void ClaimEventPopup::ReportEnd() {
  // The member is emptied before the callback runs, so the model hears of one end at most, and the
  // local pointer keeps it alive meanwhile.
  if (const auto model = std::exchange(_model, nullptr)) _isClaimed ? model->Finished() : model->Abandoned();
}

const Register<ClaimEventPopup> registered;

}  // namespace vexmo::events
