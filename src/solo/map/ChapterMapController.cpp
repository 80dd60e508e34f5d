/*
 * Leads the player along a chapter, from the showing of the map to a level, the next chapter or
 * the way out. Each showing checks that the event still runs, rebuilds the chapter if the progress
 * has moved on elsewhere, and publishes the nodes that are won but not yet seen. The avatar's
 * arrivals come back over the bus, where they mark nodes as seen, pay rewards and lead to the
 * unlock cover or the end popup. A chapter must have been created before a node's position is
 * asked for, since that goes through _chapterView.
 */
#include "solo/map/ChapterMapController.h"

#include "ads/AdsService.h"
#include "ads/crosspromo/CrosspromoHelper.h"
#include "economy/currency/CurrencyManager.h"
#include "economy/rewards/EntryFee.h"
#include "economy/rewards/RewardPayer.h"
#include "engine/core/Strings.h"
#include "engine/objects/Template.h"
#include "services/texts/Localisation.h"
#include "solo/EventViews.h"
#include "solo/map/MapMusic.h"
#include "solo/popups/RewardPopup.h"
#include "solo/widgets/Purchases.h"
#include "tracking/counters/VXStatsService.h"
#include "tracking/typed/TrackingApi.h"
#include "tracking/typed/TrackingApiHelper.h"
#include "tracking/typed/TrackingParameters.h"
#include "ui/displayers/UIViewDisplayer.h"
#include "ui/popups/GenericPopupData.h"
#include "ui/popups/ShowInformation.h"
#include "ui/system/FullscreenTransition.h"
#include "ui/system/UISystem.h"

namespace vexmo::solo {

using economy::PartyRewardItemType;
using services::Broadcaster;
using tracking::TrackingParameters;

namespace {

constexpr float MusicFadeSeconds = 1;

// Compared as a pair, so a change in either count tells FollowProgress of a new win.
std::pair<int, int> WinsOf(const account::ChapterProgress& progress) {
  return {progress.completedChapters, progress.completedLevels};
}

std::string ChapterName(int number) {
  return FillIn(services::Localisation::Text("solo_mode_chapter"), {std::to_string(number)});
}

ui::ViewModelRef OverDarkGround() {
  return std::make_shared<ui::GenericPopupData>()->SetBackground(ui::GenericPopupData::BackgroundType::DarkOverlay);
}

// One after the other, or their figures would lie over each other.
Routine PayOut(economy::RewardClaim claim, Vector2 start) {
  auto& animator = economy::CurrencyManager::Instance()->Animator();
  for (size_t index = 0; index < claim.Items.size(); ++index) {
    const bool isCoins = claim.Items[index].IsRewardType(PartyRewardItemType::Coins);
    // Whatever isn't coins flies to the ticket counter.
    auto* counter = animator.GetLatestTarget(isCoins ? services::CurrencyType::Coins : services::CurrencyType::Tickets);
    // A new promise for each item holds the loop until that item's callback has come.
    const Promise<> landed;
    economy::RewardPayer::Instance().PayItem(claim, index, counter, start, [landed] { landed.Resolve(); });
    co_await landed;
  }
}

}  // namespace

// Looks up by path just the parts that the view left unset, so a part that the view names itself
// is kept.
void ChapterMapController::CompleteTemplate() {
  UIViewController::CompleteTemplate();
  const auto find = [this]<class T>(Ref<T>& part, const std::string& path) {
    if (!part) part = wiring::Resolve<T>(&Object(), path);
  };
  find(_chapterContainer, "Chapter");
  find(_avatarSetup, "Player");
  find(_hudSetup, "Hud");
  find(_chapterText, "Hud/Sign/Title");
  find(_timerText, "Hud/Sign/Timer");
  find(_transitionAnimator, "Transition");
  find(_unlockButton, "Transition/Cover/Content/Unlock");
  find(_chapterTitle, "Transition/Cover/Content/Title");
}

void ChapterMapController::Awake() {
  using Map = ChapterMapController;
  OnShown.Add({this, &Map::Shown});
  OnRefresh.Add({this, &Map::FollowProgress});
  // When the map is leaving, its music is already fading out, and a stop here would cut the fade
  // short.
  OnWillHide.Add({this, [this] {
                    if (!_isLeaving) MapMusic::Stop(_music);
                  }});
  OnClosed.Add({this, [this] { Closed(); }});  // a link or an error closes it without Navigateback
  _unlockButton->OnClick.Add({this, &Map::UnlockChapter});
  Broadcaster::Subscribe<PlaySingleModeMessage>().Do({this, &Map::PlayLevel});
  Broadcaster::Subscribe<LeaveSingleModeMessage>().Do({this, &Map::OnLeaveRequested});
  Broadcaster::Subscribe<AvatarPositionReachedMessage>().Do({this, &Map::AvatarPositionReached});
  _hudSetup->Setup(Mode(), *this);
  if (Mode().GetEvent()) CreateCurrentChapter();  // else it has just ended, and the map leaves as soon as it is shown
}

void ChapterMapController::Shown() {
  if (_isLeaving || !IsOnTop() || LeaveIfEventIsOver()) return;
  // Another device may have unlocked the next chapter, or walked on.
  if (!ShowsCurrentChapter() || _avatarNode < Mode().Progress().seenCompletedLevels) CreateCurrentChapter();
  // Noted before the walk begins, so that FollowProgress reacts to later wins and not to those
  // being shown now.
  _shownWins = WinsOf(Mode().Progress());
  MapMusic::Play(_music);
  // The bar reads its level, price and free tries again on this message.
  Broadcaster::Publish(SinglePlayerEnterChapterMessage{});
  _isProgressDue = true;
  WhenInFront({this, &ChapterMapController::ShowProgress});
}

void ChapterMapController::ShowProgress() {
  // Shown may have queued this more than once before the map came to the front; the first call
  // clears the flag and the others do nothing.
  if (std::exchange(_isProgressDue, false)) UpdateVisuals();
}

// Another device may have won a level.
void ChapterMapController::FollowProgress() {
  // Wins that come while the map is covered leave _shownWins as it was, so a later refresh or
  // showing still finds the difference.
  if (IsInFront() && _shownWins != WinsOf(Mode().Progress())) Shown();
}

// ---- leaving

bool ChapterMapController::IsOnTop() const {
  // A view that no displayer holds counts as not on top.
  return ParentDisplayer() && ParentDisplayer()->Stack().GetCurrent() == this;
}

bool ChapterMapController::ShowsCurrentChapter() const {
  return _shownChapter == Mode().Progress().seenCompletedChapters;
}

bool ChapterMapController::LeaveIfEventIsOver() {
  // Without a chapter view, Awake has found no event, so there is no id worth asking about.
  if (_chapterView && Mode().IsEventActive(_currentEventId)) return false;
  // Once the map is leaving, a further call doesn't repeat the notice.
  if (!_isLeaving) ui::ShowNotice(services::Localisation::Text("event_ended"));
  Broadcaster::Publish(LeaveSingleModeMessage{});
  return true;
}

void ChapterMapController::Navigateback(bool triggeredByAndroidBack) {
  // IsOnTop is asked first, so that a call from under a level doesn't set _isLeaving. If it did,
  // the map would refuse to be shown or left from then on.
  if (!IsOnTop() || std::exchange(_isLeaving, true)) return;
  MapMusic::FadeOut(_music, MusicFadeSeconds);
  // The base class closes the view in the transition's callback; until then _isLeaving keeps
  // levels from starting.
  ui::FullscreenTransition::Instance()->StartFullscreenTransition(
      ui::FullscreenTransitionType::Clouds,
      {this, [this, triggeredByAndroidBack] { UIViewController::Navigateback(triggeredByAndroidBack); }});
}

// ---- the way through the chapters

void ChapterMapController::CreateCurrentChapter() {
  // Builds from the seen counts, not the completed ones, so the avatar stands where the player
  // last saw it and still has the new nodes to walk. The callers make sure of an event first, as
  // its id and name are read here.
  MapMode& mode = Mode();
  const int index = _shownChapter = mode.Progress().seenCompletedChapters;
  _avatarNode = mode.Progress().seenCompletedLevels;
  const ChapterLook look = mode.Look();
  _currentEventId = mode.GetEvent()->eventId;
  _eventViews = fmt::format("{}/{}/", mode.names.viewFolder, mode.GetEvent()->eventNameKey);
  _music = mode.Music();

  const GameObject* own = look.prefabId.empty() ? nullptr : FindEventView(_eventViews + look.prefabId);
  const ChapterView* land = own ? own->GetComponent<ChapterView>() : nullptr;
  if (!land) Log::Warning("Prefab ID missing");
  if (_chapterView) _chapterView->Object().DestroyAtOnce();
  // The shared lands take turns: with three of them, index 4 gets the land at 1. The list must not
  // be empty when a chapter has no land of its own, as the remainder would divide by zero.
  _chapterView = Instantiate(land ? *land : *_chapters.at(index % _chapters.size()), _chapterContainer);
  _chapterView->Init(mode, *_nodeTemplate);
  // A scale of 0 would make the avatar vanish, so it becomes 1.
  const auto orOne = [](float scale) { return scale == 0 ? 1 : scale; };
  // Comes after Init, because GetPlayerPosition reads the place of a node that Init has made.
  _avatarSetup->Setup({orOne(look.avatarXScale), orOne(look.avatarYScale)}, GetPlayerPosition());

  const std::string name = mode.GetEventName();
  // The index counts from zero, so the first of 12 chapters reads as 1/12.
  _chapterText->Content = name.empty() ? fmt::format("{}/{}", ChapterName(index + 1), mode.GetNumChapters())
                                       : fmt::format("{} • {}/{}", name, index + 1, mode.GetNumChapters());
  _timerText->Init(mode.GetEventEnd(), {}, {}, ui::CountdownTimeFormat::Long);
  // If the event still counts as active when the countdown ends, the map leaves without the
  // notice. If something covers the map, nothing happens here and the next Shown asks again.
  _timerText->StartCountdown({this, [this] {
                                if (IsOnTop() && !LeaveIfEventIsOver()) Navigateback();
                              }});
}

void ChapterMapController::UpdateVisuals() {
  MapMode& mode = Mode();
  const int seen = mode.Progress().seenCompletedLevels;
  const bool isFinished = mode.IsChapterCompleted();
  if (isFinished && mode.ChapterCompletedAndSeen()) return ShowChapterTransition();

  AvatarPositionMessage walk;
  // With 3 levels seen and 5 won, the avatar walks to nodes 4 and 5. In a finished chapter the way
  // goes on to NodeCount, one beyond the last index, which lets ChapterView draw the last node as
  // completed too.
  for (int node = seen + 1; node <= (isFinished ? mode.NodeCount() : mode.Progress().completedLevels); ++node)
    walk.Positions.push_back(PositionOf(node));
  if (!walk.Positions.empty()) return Broadcaster::Publish(walk);
  // Without a walk no arrival will follow, so the end has to be asked for here.
  if (mode.EndIsReached()) ShowEndPopup();
}

// Takes the message by value, as the routine goes on after the published one is gone.
Routine ChapterMapController::Arrive(AvatarPositionReachedMessage message) {
  MapMode& mode = Mode();
  const int node = message.Index;
  co_await EndOfFrame{};
  // The chapter may have changed during the wait. The step beyond the last node also ends here, as
  // it has no level or reward.
  if (!ShowsCurrentChapter() || node < 0 || node >= mode.NodeCount()) co_return;

  // Kept level with the seen count, or Shown would take the map's own walk for one from another
  // device and rebuild the chapter.
  _avatarNode = node;
  // Asked before the node is registered as seen. With 4 seen, the report of setting off from node
  // 4 pays nothing, and the arrival at node 5 pays.
  const bool isNew = node == mode.Progress().seenCompletedLevels + 1;
  mode.RegisterSeenLevelOnCurrentChapter(node);
  if (isNew) co_await ShowReward(node, message.Position);
  // Asked again, since the map may have begun to leave while the reward was shown.
  if (_isLeaving || node >= mode.NodeCount()) co_return;
  Until isInFront([this] { return IsInFront(); });
  co_await isInFront;  // the player may have opened the shop or the next level
  if (message.PositionState != AvatarPositionReachedMessage::State::Initial && IntroduceLevel(node)) co_return;
  // Of 10 nodes, just node 9 gets past this line and can end the chapter.
  if (node + 1 < mode.NodeCount()) co_return;
  if (mode.EndIsReached())
    ShowEndPopup();
  else if (mode.IsChapterCompleted())
    ShowChapterTransition();
}

Routine ChapterMapController::ShowReward(int node, Vector2 position) {
  MapMode& mode = Mode();
  // Rewards, claim and chapter number are read before the first wait, because the mode answers for
  // the chapter shown at that moment, and that may change meanwhile.
  const auto rewards = mode.RewardsAt(node);
  if (rewards.empty()) co_return;
  const economy::RewardClaim claim = mode.ClaimAt(node);
  const int chapter = mode.Progress().seenCompletedChapters + 1;

  Until isInFront([this] { return IsInFront(); });
  co_await isInFront;  // the player may have entered the next level
  if (rewards.size() > 1) {
    // The Ref turns empty when the popup is gone, which ends the loop below and lets the payout
    // begin.
    const Ref<RewardPopup> popup = ui::UISystem::Instance()->ShowPopup<RewardPopup>(OverDarkGround(), false);
    OnRewardPopupShown();
    popup->Init(rewards, chapter, mode.GetNumChapters());
    while (popup) co_await NextFrame();
  }
  co_await PayOut(claim, position);
}

void ChapterMapController::ShowEndPopup() {
  // The map is passed as a parameter and not captured, because a coroutine's captures belong to
  // the lambda object, which is gone once this method returns.
  const auto show = [](ChapterMapController& map) -> Routine {
    co_await Seconds{map._endPopupDelay};
    Until isInFront([&map] { return map.IsInFront(); });
    co_await isInFront;
    if (map._isLeaving) co_return;
    ui::UISystem::Instance()->ShowPopup(FindEventView(map._eventViews + "EndPopup")->GetComponent<UIViewController>(),
                                        OverDarkGround());
  };
  // Both an arrival and a new showing can ask for the popup, and one that is still waiting must
  // not be doubled.
  if (!_endPopup.IsRunning()) _endPopup = StartRoutine(show(*this));
}

void ChapterMapController::ShowChapterTransition() {
  // Stays set until the unlock, so the cover fades in once however often it is asked for.
  if (std::exchange(_awaitsUnlock, true)) return;
  // With 2 chapters seen, the map shows number 3 and the cover announces number 4.
  _chapterTitle->Content = ChapterName(Mode().Progress().seenCompletedChapters + 2);
  _transitionAnimator->Play("FadeInToNewChapter");
}

void ChapterMapController::UnlockChapter() {
  // Clearing the flag makes a second click do nothing, or it would register one more chapter.
  if (LeaveIfEventIsOver() || !std::exchange(_awaitsUnlock, false)) return;
  // Must come before CreateCurrentChapter, which picks the chapter by this count.
  Mode().RegisterSeenChapter();
  CreateCurrentChapter();
  _transitionAnimator->Play("Unlock");
  tracking::TrackingApi::Trackhappening_tier1_started();
  tracking::VXStatsService::Instance().TrackGameTier1Started(TrackingParameters::GetGameType());
  UpdateVisuals();
  Broadcaster::Publish(SinglePlayerEnterChapterMessage{});
}

// ---- entering a level

void ChapterMapController::PlayLevel(const PlaySingleModeMessage& message) {
  if (_isLeaving || !IsOnTop() || LeaveIfEventIsOver()) return;
  // A level that is already won must not be paid for again, so the map catches up instead.
  const bool isWon = Mode().IsChapterCompleted() || Mode().Progress().completedLevels >= Mode().NodeCount();
  if (isWon || !ShowsCurrentChapter()) return Shown();  // another device has played on
  if (!CanPlay()) return;
  if (message.IsVideoEntry) {
    TrackingParameters::InitGameRound();
    // Kept for OnVideoReward, since the message won't last until the video ends.
    _onVideoEntry = message.SuccessfulCallback;
    ads::AdsService::Instance().RewardedVideo.TryShowWithCallback(Mode().names.videoPlacement,
                                                                  {this, &ChapterMapController::OnVideoReward});
    return;
  }
  // Comes after all the checks, so a request that is turned down costs nothing.
  if (!economy::Buy(message.Entry)) return;
  TrackingParameters::InitGameRound();
  message.SuccessfulCallback();
  StartLevel(false);
}

void ChapterMapController::OnVideoReward(const std::string&) {
  if (LeaveIfEventIsOver() || _isLeaving) return;
  Mode().AddFreeTries(1);  // which is left for the next level if this one doesn't begin
  // Takes back the try added above once the fee is kept, so a level that does begin leaves the
  // count where it was.
  economy::EntryFee::WhenKept({this, [this] { Mode().AddFreeTries(-1); }});
  // Emptied as it is called, so one video can't confirm two entries.
  std::exchange(_onVideoEntry, {})();
  StartLevel(true);
  TrackUnpaidUse(tracking::TrackingApiHelper::RvPlay, Mode().names.entryReason);
}

void ChapterMapController::StartLevel(bool isVideoEntry) {
  MapMusic::Stop(_music);
  // Nodes not reached yet stay unseen, so the next UpdateVisuals sends the avatar to them again.
  _avatarSetup->StopWalk();  // it goes on when the map shows again
  ads::CrosspromoHelper::IncreaseSessionCount();
  OpenLevel(isVideoEntry);
}

}  // namespace vexmo::solo
