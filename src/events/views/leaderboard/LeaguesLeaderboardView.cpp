/*
 * Adds leagues to the event leaderboard: a carousel of badges, a tutorial in two steps and a claim
 * button. SetModel notes whether the claim period has begun, and the rest of the view goes by that
 * flag. Before it, a player without a saved league gets the tutorial on a mock board, which ends
 * by saving the league and going back. In it, the button opens the claim popup, and once that has
 * finished the event is closed or its successor joined.
 */
#include "engine/canvas/CanvasGroup.h"
#include "engine/core/Strings.h"
#include "engine/objects/ComponentClass.h"
#include "events/energy/StartPlayButtons.h"
#include "events/framework/GameEventService.h"
#include "events/model/VexmoEventMethods.h"
#include "events/shell/EventLeaderboardPopupMessage.h"
#include "events/views/claim/ClaimEventPopup.h"
#include "events/views/leaderboard/GameEventLeaderboardView.h"
#include "events/views/leagues/LeagueCarousel.h"
#include "party/leaderboard/DailyQuizMockLeaderboard.h"
#include "party/leaderboard/LeaderboardAnimator.h"
#include "party/leaderboard/PartyEventLeaderboardData.h"
#include "party/leaderboard/PartyLeaderBoard.h"
#include "party/leaderboard/PartyLeaderboardHeaderCell.h"
#include "services/texts/Localisation.h"
#include "ui/system/UISystem.h"
#include "ui/widgets/buttons/InfoButton.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::events {

using services::Localisation;

namespace {

// Chooses the text by direction and fills in the new league's name. A player in the top league
// with direction 1 keeps the same id, so the direction becomes 0 and the neutral text is used.
std::string Describe(const LeagueResult& change) {
  // At the ends of the ladder the direction leads nowhere.
  const int direction = change.NewLeague.Id == change.PreviousLeague.Id ? 0 : change.Direction;
  const std::string pattern = direction > 0   ? Localisation::Text("question_streak_leagues_promotion")
                              : direction < 0 ? Localisation::Text("question_streak_leagues_demotion")
                                              : Localisation::Text("question_streak_leagues_");
  return FillIn(pattern, {SlottedLeagueHelpers::GetLeagueDisplayName(change.NewLeague.Id)});
}

}  // namespace

// The leaderboard of a league event. It explains the leagues to a newcomer, and at the end the event is claimed here.
class LeaguesLeaderboardView : public GameEventLeaderboardView {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override {
    // The base sets _model and _event, which everything below reads.
    GameEventLeaderboardView::SetModel(viewModel);
    if (!_model) return;
    _isClaimPeriod = _event->GetEventState() == EventState::ClaimPeriod;
    std::optional<LeagueResult> change;
    // A change is shown only in the claim period and only if the room has a league; otherwise the
    // carousel stands still and shows the current league's name.
    if (_isClaimPeriod && SlottedLeagueHelpers::GetRoomLeague(*_event))
      change = SlottedLeagueHelpers::GetNextPlayerLeague(*_event);

    _carousel->SetModel({.League = SlottedLeagueHelpers::GetSettings(*_event).Leagues,
                         .CurrentLeague = SlottedLeagueHelpers::GetRoomLeagueOrDefault(*_event).value_or(""),
                         .LeagueChange = change,
                         .ShouldShowName = !change});
    _description->Object().SetActive(change.has_value());
    if (change) _description->Content = Describe(*change);
    _claimGround->SetActive(_isClaimPeriod);
    _claimButton->Object().SetActive(_isClaimPeriod);
  }

  // Also for one who has seen it.
  void ShowOnboarding() {
    // The rows are made up but the rewards are those of the event. No position is forced and the
    // own row doesn't float.
    ShowBoard(std::make_shared<party::PartyEventLeaderboardData>(
                  false, party::DailyQuizMockLeaderboard::CreateMockParticipants(), _event->GetRewards(), -1,
                  _event.get(), false),
              false);
    StartRoutine(Onboard());
  }
  void Awake() override {
    _claimButton->OnClick.Add({this, &LeaguesLeaderboardView::OnClaimClick});
    OnRefresh.Add({this, [this] {  // another device may have claimed it
                     // The player's own claim also ends the unclaimed state, so _isClaiming keeps
                     // a refresh from closing the event beneath the popup.
                     if (_isClaimPeriod && !_isClaiming && !_event->IsUnclaimed())
                       GameEventService::Instance().CloseEvent();
                   }});
  }

  static constexpr auto Fields() {
    using V = LeaguesLeaderboardView;
    return ExtendFields<GameEventLeaderboardView>(
        Field("carousel", &V::_carousel), Field("carouselCanvas", &V::_carouselCanvas),
        Field("claimGround", &V::_claimGround), Field("description", &V::_description),
        Field("claimButton", &V::_claimButton), Field("onboarding", &V::_blockingBackground),
        Field("speechBubble", &V::_speechBubble), Field("speech", &V::_speech), Field("nextButton", &V::_nextButton),
        Field("demonstrationRow", &V::_demonstrationRow), Field("fadeDuration", &V::_fadeDuration),
        Field("highlightSortingOrder", &V::_highlightSortingOrder));
  }

 protected:
  bool TryShowOnboarding() override {
    // A saved league marks a player who has been through this, as FinishOnboarding saves one. In
    // the claim period the tutorial would stand in the way of the claim.
    if (_isClaimPeriod || !SlottedLeagueHelpers::EnabledLeagues(_event.get()) ||
        SlottedLeagueHelpers::GetPlayerLeague(*_event))
      return false;
    ShowOnboarding();
    return true;
  }

  // The claim button needs room below the rows too, even where playing from the leaderboard isn't
  // allowed.
  bool HasButtons() const override { return _isClaimPeriod || GameEventLeaderboardView::HasButtons(); }

 private:
  void OnClaimClick() {
    // A second press finds the flag already set and opens no second popup. Only Abandoned clears
    // it, so after a finished claim the button stays without effect.
    if (std::exchange(_isClaiming, true)) return;
    const auto model = std::make_shared<ClaimEventPopupData>();
    model->EventData = _event;
    // The place already shows on this leaderboard, so the popup needn't tell it again.
    model->SkipStartView = true;
    // Unless a link has closed the popup, which leads away from here.
    model->Finished = {this, [this] { WhenInFront({this, &LeaguesLeaderboardView::CloseOrRejoinEvent}); }};
    model->Abandoned = {this, [this] { _isClaiming = false; }};
    ui::UISystem::Instance()->ShowPopup<ClaimEventPopup>(model);
  }

  void CloseOrRejoinEvent() {
    auto& events = VexmoEventMethods::Instance();
    auto& service = GameEventService::Instance();
    // Comes before the search below, so that it runs on refreshed data.
    events.RefreshRoom();
    _claimButton->Object().SetActive(false);
    // The successor is an active event with the same tracking name. The current one is closed
    // before that one is joined; if none is found, the event just closes.
    if (SlottedLeagueHelpers::AutoRestartLeagueEnabled(_event.get()))
      for (const auto& next : events.GetEvents())
        if (next->CustomData().TrackingName == _event->CustomData().TrackingName &&
            next->GetEventState() == EventState::Active) {
          service.CloseEvent(true);
          return service.JoinAndOpenEvent(next, EventEntryPoint::ClaimAutoEntry);
        }
    service.CloseEvent();
  }

  // Runs the two steps in order, each waiting for a press: first the carousel is raised above the
  // dimmed background, then a sample row grows in.
  Routine Onboard() {
    _blockingBackground->Object().SetActive(true);
    _speech->Content = Localisation::Text("question_streak_leagues_tutorial_leaderboard_step1");
    _carouselCanvas->SortingOrder = _highlightSortingOrder;
    co_await Tween::Alpha(*_blockingBackground, 1, _fadeDuration).From(0);
    co_await WaitForNext();

    // Gives up the raised order, so that the carousel falls back behind the background while the
    // second step is explained.
    _carouselCanvas->SortingOrder.reset();
    _demonstrationRow->SetActive(true);
    // Not awaited, so the row grows while the speech bubble fades out. The text changes only once
    // the bubble is invisible.
    Tween::Scale(*_demonstrationRow, 1, _fadeDuration).From(0);
    co_await Tween::Alpha(*_speechBubble, 0, _fadeDuration);
    _speech->Content = Localisation::Text("question_streak_leagues_tutorial_leaderboard_step2");
    co_await Tween::Alpha(*_speechBubble, 1, _fadeDuration);
    co_await WaitForNext();

    FinishOnboarding();
  }

  Routine WaitForNext() {
    const Promise<> pressed;
    // Drops the handler of the step before, whose promise is already resolved.
    _nextButton->OnClick.Clear();
    _nextButton->OnClick.Add([pressed] { pressed.Resolve(); });
    // Input is on only during the wait, so a press during the fades can't skip a step.
    _blockingBackground->IsInteractable = true;
    co_await pressed;
    _blockingBackground->IsInteractable = false;
  }

  void FinishOnboarding() {
    // The league is saved only if there is none yet, so a replay of the tutorial can't overwrite
    // what the player has reached since.
    if (const auto league = SlottedLeagueHelpers::GetRoomLeagueOrDefault(*_event);
        league && !SlottedLeagueHelpers::GetPlayerLeague(*_event))
      SlottedLeagueHelpers::SavePlayerLeague(*_event, *league);
    Navigateback();
  }

  Ref<LeagueCarousel> _carousel;
  Ref<vexmo::Canvas> _carouselCanvas;
  Ref<GameObject> _claimGround, _demonstrationRow;
  Ref<Text> _description, _speech;
  Ref<ui::VXButton> _claimButton, _nextButton;
  Ref<CanvasGroup> _blockingBackground, _speechBubble;
  float _fadeDuration = 0.2f;
  // Has to lie above the sorting order of the blocking background for the highlight to show.
  int _highlightSortingOrder = 4;
  // Taken once in SetModel; an event that ends while the view is open doesn't change it.
  bool _isClaimPeriod = false;
  bool _isClaiming = false;
};

const Register<LeaguesLeaderboardView> registered;

}  // namespace vexmo::events
