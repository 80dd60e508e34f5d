/*
 * Redraws the overview from the round manager and decides which action the player is offered next.
 * Awake ties the view's events to UpdateView, which calls CatchUp; that refreshes the manager,
 * copies its rounds into _viewModel and then fills rows, score, turn text and button from both.
 * The order matters, since the helpers read _viewModel and the manager as CatchUp has just left
 * them. The helpers also dereference RoundManager() without a check, so they rely on CatchUp
 * having returned early when there is none. Taps go on to the game view or to the coin purchase.
 */
#include "duel/stats/ClassicStatsViewController.h"

#include "duel/header/ClassicHeaderComponent.h"
#include "duel/view/ClassicGameViewController.h"
#include "economy/AdsFreeWithCoinsHandler.h"
#include "engine/core/Culture.h"
#include "engine/core/Strings.h"
#include "platform/ScreenReader.h"
#include "services/audio/AudioManager.h"
#include "services/texts/Localisation.h"

namespace vexmo::duel {

using economy::AdsFreeWithCoinsHandler;
using platform::ScreenReader;
using services::Localisation;
using Status = ClassicGameStatusEnum;

namespace {

// Delay after the view is shown before it is brought up to date once more.
constexpr double SecondLookSeconds = 5;

}  // namespace

// Several events lead to UpdateView, so it has to stand being called repeatedly, and at moments
// when the view can't be seen.
void ClassicStatsViewController::Awake() {
  OnRefresh.Add({this, &ClassicStatsViewController::UpdateView});
  OnWillShow.Add([] {
    if (auto* audio = services::AudioManager::Instance()) audio->PlayAudio(services::AudioEnum::ScoreViewIn);
  });
  OnShown.Add({this, [this] { CallAfter(SecondLookSeconds, [this] { UpdateView(); }); }});
  OnFront.Add({this, [this](bool isInFront) {
                 if (isInFront) UpdateView();
               }});
  _buttonRemoveAds->OnTapped.Add({this, &ClassicStatsViewController::PlayWithoutAds});
  _accessibilityStatsButton->OnClick.Add({this, &ClassicStatsViewController::ReadStats});
}

// Also after the chat, under which it has heard of nothing.
void ClassicStatsViewController::OnEnable() {
  // Even with a delay of 0 the update goes through CallAfter instead of running inside OnEnable;
  // UpdateView then checks for itself whether the view is still active and on stage.
  CallAfter(0, [this] { UpdateView(); });
}

// Compares the turn text before and after CatchUp, so that the screen reader speaks only when the
// text has changed and this view is in front. Repeated updates with the same text stay silent.
void ClassicStatsViewController::UpdateView() {
  if (!Object().IsActiveInHierarchy() || !IsOnStage()) return;
  // This has to be a copy: CatchUp overwrites Content, and a reference would compare equal to
  // itself.
  const std::string before = _turnIndicatorText->Content;
  CatchUp();
  if (IsInFront() && _turnIndicatorText->Content != before) ScreenReader::Get().Speak(_turnIndicatorText->Content);
  Game().GameViewHeader().UpdatePlayers();
  if (IsInFront()) Game().RevealResultIfDue();  // it is revealed only once
}

// Without a manager the texts and rows stay as they were. SetModel comes here directly, so nothing
// in here may depend on the view being on stage.
void ClassicStatsViewController::CatchUp() {
  IRoundManager* manager = RoundManager();
  if (!manager) return;
  // Comes first, because the turn, the round index and the activity read below are the results of
  // this refresh.
  manager->UpdateBehaviour(true);
  _viewModel = {Game().TryGetFullRounds(), manager->IsLocalUserTurn(),
                manager->Type() == GameBehaviourType::ClassicSpecial};

  // Runs over the rows, not over the rounds played, so rows beyond the last known round are filled
  // too, with an empty Round.
  for (int round = 0; round < int(_roundStats.size()); ++round) _roundStats[round]->SetData(GetRowData(round));
  _scoreText->Content = fmt::format("{} - {}", _viewModel.GetPlayerAScore(), _viewModel.GetPlayerBScore());
  _turnIndicatorText->Content = GetTurnIndicatorText();
  UpdateContinueButton();
  _accessibilityStatsButton->Object().SetActive(ScreenReader::Get().IsActive());
}

RoundStatsComponent::Data ClassicStatsViewController::GetRowData(int roundIndex) const {
  const IRoundManager& manager = *RoundManager();
  RoundStatsComponent::Data row{.RoundIndex = roundIndex,
                                .IconKind = Game().Model()->GameType,
                                .IsCurrentRound = roundIndex == manager.RoundIndex(),
                                .IsGameActive = manager.IsGameActive(),
                                .IsLocalPlayerTurn = manager.IsLocalUserTurn()};
  if (const FullRoundModel* round = _viewModel.Round(roundIndex)) row.Round = *round;
  const bool isUnderWay = row.IsCurrentRound && row.IsGameActive;
  // In the round under way the opponent's answers are uncovered only as far as the player has
  // come: at question index 2 the first two are visible, at 0 none. In other rounds the limit is
  // the full number of questions.
  row.VisibleOpponentAnswers = isUnderWay ? manager.RoundQuestionIndex() : DuelRules::QuestionsPerRound;
  return row;
}

// The order of the checks decides. A surrender outranks everything else, then an active game tells
// whose move it is, and an inactive one that isn't Finished counts as timed out by the side whose
// turn it was. Only then do the scores speak: 7 to 5 is a lead of 2 and a win.
std::string ClassicStatsViewController::GetTurnIndicatorText() const {
  const IRoundManager& manager = *RoundManager();
  const bool isOwnTurn = manager.IsLocalUserTurn();
  if (manager.DidLocalUserGiveUp()) return Localisation::Text("YOU_GAVE_UP");
  if (manager.DidOpponentUserGiveUp())
    return FillIn(Localisation::Text("GAME_OPPONENT_GAVE_UP"), {manager.GetOpponentName()});
  if (manager.IsGameActive())
    return isOwnTurn ? Localisation::Text("games_your_move") : Localisation::Text("games_their_move");
  // A quiz is over with its last answer, whether or not the server has it.
  if (manager.GetGameStatus() != Status::Finished && !_viewModel.IsSpecialQuiz)
    return isOwnTurn ? Localisation::Text("YOU_TIMED_OUT") : Localisation::Text("OPPONENT_TIMED_OUT");

  const int lead = _viewModel.GetPlayerAScore() - _viewModel.GetPlayerBScore();
  if (lead == 0) return Localisation::Text("GAMES_TIE");
  return lead > 0 ? Localisation::Text("you_won") : Localisation::Text("GAME_YOU_LOST");
}

// One action wins, in this order: rematch, top lists, play, and finally continue or back. Each
// branch returns, so a later one can take for granted that the earlier ones did not apply.
void ClassicStatsViewController::UpdateContinueButton() {
  using GameView = ClassicGameViewController;
  const IRoundManager& manager = *RoundManager();
  const RoundCompletionState completion = manager.RoundState().CompletionState;
  // An acceptance that the server refused leaves the invitation, until the rooms are read again.
  const bool isAccepted = manager.GetGameStatus() != Status::Invite;
  const bool mayMove = manager.IsGameActive() && manager.IsLocalUserTurn() && isAccepted;
  // A player who may move but whose step is already completed gets the continue button below
  // instead of play.
  const bool mayPlay = mayMove && completion == RoundCompletionState::Ongoing;
  const bool mayRematch =
      !_viewModel.IsSpecialQuiz && !manager.IsGameActive() && manager.GetOpponentUser() && Game().CanRematch();
  _iconRematch->SetActive(mayRematch);
  ShowAdFreeOffer(mayPlay && Game().OffersAdFreeRound());

  // Accepting the opponent's offer and making one's own differ only in the label; both run
  // TryRematch.
  if (mayRematch)
    return SetButton(
        ButtonType::Long,
        Localisation::Text(Game().GetRematchOffer() ? "invite_popup_button_accept" : "GAME_REMATCH_BUTTON"),
        {&Game(), &GameView::TryRematch});
  if (const Action<> openTopLists = Game().Model()->TopLists(); !manager.IsGameActive() && openTopLists)
    return SetButton(ButtonType::Square, Localisation::Text("STATS_TOPLISTS"), openTopLists);
  if (mayPlay) {
    std::string text = Localisation::Text("GAME_PLAY_BUTTON");
    if (ScreenReader::Get().IsEnabled())
      text += fmt::format(" {} {}", Localisation::Text("GENERAL_ROUND"), manager.RoundIndex() + 1);
    return SetButton(ButtonType::Square, text, {&Game(), &GameView::StartTurn});
  }
  // Both labels lead back to the main view. Continue stands where the player still has the move or
  // has just completed a step, back where neither holds.
  const bool goesOn = mayMove || completion == RoundCompletionState::StepCompleted;
  SetButton(mayMove ? ButtonType::Square : ButtonType::Long,
            goesOn ? Localisation::Text("GENERAL_CONTINUE") : Localisation::Text("GENERAL_BACK"),
            {&Game(), &GameView::BackToMainView});
}

// Shows one of the two buttons and hides the other, then gives the shown one its text and action.
void ClassicStatsViewController::SetButton(ButtonType type, const std::string& text, Action<> onClick) {
  _squareButton->Object().SetActive(type == ButtonType::Square);
  _continueButton->Object().SetActive(type == ButtonType::Long);
  ui::VXButton& button = type == ButtonType::Square ? *_squareButton : *_continueButton;
  button.Text->Content = text;
  // The button is set anew at each update, so without this the earlier actions would pile up and
  // one tap would run them all.
  button.OnClick.Clear();
  button.OnClick.Add(std::move(onClick));
}

void ClassicStatsViewController::ShowAdFreeOffer(bool isShown) {
  _buttonRemoveAds->Object().SetActive(isShown);
  _adTextsContainer->SetActive(isShown);
  if (!isShown) return;
  // One pattern serves both texts, each with its own word put in; the word for no ads also gets a
  // white colour tag.
  const std::string pattern = Localisation::Text("remove_ads_with_coins_after_next_round");
  _noAdsText->Content = FillIn(
      pattern, {"<color=white>" + Culture::UpperCase(Localisation::Text("remove_ads_with_coins_no_ads")) + "</color>"});
  _adsText->Content = FillIn(pattern, {Culture::UpperCase(Localisation::Text("remove_ads_with_coins_ads"))});
  _buttonRemoveAds->UpdateState();
}

void ClassicStatsViewController::PlayWithoutAds() {
  if (!IsOnStage()) return;
  // StartTurn is handed over as the callback of the purchase and not called here. The round is
  // passed counted from one.
  AdsFreeWithCoinsHandler::TryBuyAdsFree(Game().Model().get(), RoundManager()->RoundIndex() + 1,
                                         {&Game(), &ClassicGameViewController::StartTurn});
}

// Reads out the rounds that at least one side has played, and says so if there are none. The
// category comes from the row's label, so the rows must have been filled by CatchUp before.
void ClassicStatsViewController::ReadStats() {
  ScreenReader& reader = ScreenReader::Get();
  bool isAnyPlayed = false;
  for (int round = 0; round < int(_roundStats.size()); ++round) {
    if (!_viewModel.IsRoundPlayed(round)) continue;
    isAnyPlayed = true;
    reader.Speak(fmt::format("{} {}", Localisation::Text("GENERAL_ROUND"), round + 1));
    reader.Speak(Localisation::Text("GENERAL_CATEGORY") + " " + _roundStats[round]->CategoryName());
    const auto own = _viewModel.GetPlayerAScoreForRound(round), theirs = _viewModel.GetPlayerBScoreForRound(round);
    reader.Speak(own ? std::to_string(*own) : Localisation::Text("GAME_YOUR_TURN"));
    // With neither score to tell, the round ends after the "your turn" text; otherwise the
    // opponent's part follows, as a number or as "no result".
    if (own || theirs)
      reader.Speak(theirs ? std::to_string(*theirs) : Localisation::Text("accessibility_stats_no_result"));
  }
  if (!isAnyPlayed) reader.Speak(Localisation::Text("accessibility_stats_no_rounds_played"));
}

const Register<ClassicStatsViewController> registered;

}  // namespace vexmo::duel
