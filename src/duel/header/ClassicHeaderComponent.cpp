/*
 * Keeps the band above a duel in step with the round's view state. UpdateState takes that state
 * from the controller's round manager, refreshes the players, then picks an animation from the
 * previous and the new state together. Most triggers aren't fired at once: Animate stores them and
 * LateUpdate hands them on, so the last one of a frame wins. The player's dots are rebuilt from
 * the turn payloads, the opponent's from the question view model. Awake has to run first, since it
 * finds the controller that the other steps dereference.
 */
#include "duel/header/ClassicHeaderComponent.h"

#include "account/UserUpdatedMessage.h"
#include "duel/question/QuestionViewModel.h"
#include "duel/view/ClassicGameViewController.h"
#include "engine/motion/Tween.h"
#include "services/bus/Broadcaster.h"
#include "services/texts/Localisation.h"
#include "social/chat/VexmoChatWrapper.h"
#include "social/profile/ProfilePopup.h"

namespace vexmo::duel {

using social::HeaderAvatarState;
using View = RoundViewState;

namespace {

// Taps are refused as soon as a fade-out begins, while the object stays active until the fade has
// ended. On the way in it has to be active before the fade, or nothing would be seen of it.
void FadeButton(GameObject& button, bool isShown) {
  CanvasGroup& group = *button.GetComponent<CanvasGroup>();
  Tween::StopAllOf(group);
  group.IsInteractable = isShown;
  if (isShown) button.SetActive(true);
  Tween::Alpha(group, isShown ? 1 : 0, 0.25).OnComplete({&button, [&button, isShown] { button.SetActive(isShown); }});
}

// Of the round that is being played.
std::vector<int> GetCurrentAnswers(const IRoundManager& manager) {
  std::vector<int> answers;
  // A payload that is null or of neither type adds nothing, because dynamic_cast then yields null.
  // The first turn's answers come before the second's.
  for (const auto* payload : {manager.GetFirstTurnPayload(), manager.GetSecondTurnPayload()}) {
    if (const auto* quiz = dynamic_cast<const PlayedTurnPayload*>(payload))
      for (const auto& answer : quiz->Answers) answers.push_back(answer.index);
    // Answers submitted for another round are skipped, otherwise they would fill this round's
    // dots.
    if (const auto* duel = dynamic_cast<const SubmitAnswersPayload*>(payload);
        duel && duel->RoundIndex == manager.RoundIndex())
      for (const Answer& answer : duel->Answers) answers.push_back(answer.AnswerIndex);
  }
  return answers;
}

}  // namespace

void ClassicHeaderComponent::Awake() {
  // Searched for upwards from this object and dereferenced right below, so the header has to be
  // placed under a game view.
  _gameVC = Object().GetComponentInParents<ClassicGameViewController>();
  _backButton->OnClick.Add({_gameVC.Get(), &ClassicGameViewController::BackToMainView});
  _giveUpButton->OnClick.Add({_gameVC.Get(), &ClassicGameViewController::GiveUp});
  _opponentAvatar->OnClick.Add({this, &ClassicHeaderComponent::OnProfileTapped});
  _gameVC->OnRefresh.Add({this, [this] {  // whoever is blocked meanwhile can't be written to
                            if (_currentViewState == View::StatsView) UpdatePlayers();
                          }});
  services::Broadcaster::Subscribe<account::UserUpdatedMessage>().Do(
      {this, [this](const account::UserUpdatedMessage&) { _localPlayerAvatar->SetAsLocalUser(); }});
}

// An animator forgets what it is told while it is inactive, so the last trigger waits here.
void ClassicHeaderComponent::Animate(std::string trigger) {
  _trigger = std::move(trigger);
  _isTriggerDue = true;
}

// Its clip begins with the header in sight, which a search and a result have sent away already.
void ClassicHeaderComponent::AnimateOut() {
  if (_trigger != "ClearAll" && _trigger != "EnterMatchResult") Animate("Leave");
}

void ClassicHeaderComponent::LateUpdate() {
  if (std::exchange(_isTriggerDue, false)) _animator->SetTrigger(_trigger);
  const bool isBackShown = _gameVC->OffersWayBack();
  // Only a change starts a fade. FadeButton stops the one in progress, so a call in every frame
  // would keep beginning it anew.
  if (std::exchange(_isBackShown, isBackShown) != isBackShown) FadeButton(_backButton->Object(), isBackShown);
}

void ClassicHeaderComponent::OnDisable() {
  // Queues a trigger for the header's next appearance. The overview comes back with Idle instead
  // of its entrance; other stages repeat their last trigger. Nothing is queued if there never was
  // one.
  if (!_trigger.empty()) Animate(_currentViewState == View::StatsView ? "Idle" : _trigger);
}

void ClassicHeaderComponent::UpdateState() {
  const IRoundManager* manager = _gameVC->RoundManager();
  // Without a round manager the state counts as Matching. The new state is stored before the two
  // updates below because both read it, and the old one is kept for the choice of animation.
  const View previous = std::exchange(_currentViewState, manager ? manager->RoundState().ViewState : View::Matching);
  _localPlayerAvatar->SetAsLocalUser();
  UpdatePlayers();
  UpdateUI(previous);
}

void ClassicHeaderComponent::UpdatePlayers() {
  const IRoundManager* manager = _gameVC->RoundManager();
  if (!manager && _currentViewState != View::Matching) return;  // the duel is left, and fades away as it was
  _opponent = manager ? manager->GetOpponentUser() : std::nullopt;
  // An opponent with userId -1 is dropped once there is a duel model, so the avatar turns unknown
  // and the chat check below gets an empty optional.
  if (_opponent && _opponent->userId == -1 && _gameVC->DuelModel()) _opponent.reset();
  _opponent ? _opponentAvatar->SetUser(&*_opponent) : _opponentAvatar->SetUnknown();

  const bool isOverview = manager && _currentViewState == View::StatsView;
  FadeButton(_giveUpButton->Object(),
             isOverview && manager->IsGameActive() && ClassicGameStatus::CanBePlayed(manager->GetGameStatus()));

  using Chat = social::VexmoChatWrapper;
  // The order of the tests matters: isOverview implies a manager, and the model is tested before
  // its RoomId is read below.
  const bool offersChat = isOverview && _gameVC->DuelModel() &&
                          (Chat::ChatIsLocked() || Chat::ChatIsEnabled(manager->GetGameStatus(), _opponent));
  if (offersChat) _chatButton->Init(_gameVC->DuelModel()->RoomId);
  FadeButton(_chatButton->Object(), offersChat);
}

void ClassicHeaderComponent::UpdateUI(View previous) {
  switch (_currentViewState) {
    case View::None:
      return;
    case View::MatchResult:
      return Animate("EnterMatchResult");
    case View::Matching:
      Animate("ClearAll");
      break;
    case View::CategoryView:
      // Only a question counts as a special origin here; from every other state the animation is
      // the one from the overview.
      Animate(previous == View::QuestionView ? "CategoryViewAvatarsIn" : "StatsToCategoryView");
      break;
    case View::QuestionView:
      // A repeated update within a question plays no animation, but still goes on to
      // ShowOwnAnswers below.
      if (previous != View::QuestionView)
        Animate(previous == View::CategoryView ? "CategoryToQuestionView" : "StatsToQuestionView");
      break;
    case View::StatsView:
      Animate(previous == View::QuestionView ? "QuestionToStats" : "Enter");
      break;
  }

  const bool isQuestion = _currentViewState == View::QuestionView;
  for (const auto& avatar : {_localPlayerAvatar, _opponentAvatar})
    avatar->SetState(isQuestion ? HeaderAvatarState::Question : HeaderAvatarState::Stats);
  if (isQuestion) return ShowOwnAnswers();
  _playerRoundInfo->Reset();
  _opponentRoundInfo->Reset();
}

void ClassicHeaderComponent::SetRoundIndex(int index) {
  // The index counts from 0 and the text from 1, so index 2 is shown as round 3.
  _roundText->Content = fmt::format("{} {}", services::Localisation::Text("GENERAL_ROUND"), index + 1);
  // The icon stays out of sight until SetCategoryImage brings the new round's sprite.
  _categoryIcon->SetAlpha(0);
}

void ClassicHeaderComponent::SetCategoryImage(const SpriteRef& sprite) {
  _categoryIcon->SetSprite(sprite);
  _categoryIcon->SetAlpha(1);
  // Goes straight to the animator. Through Animate it would replace a trigger still waiting, and
  // become the one that OnDisable repeats.
  _animator->SetTrigger("CategoryIconLoaded");
}

void ClassicHeaderComponent::SetQuestionViewModel(std::shared_ptr<const QuestionViewModel> model) {
  _questionViewModel = std::move(model);
  // ShowOpponentAnswer does nothing without a model, so the dots of questions already passed are
  // caught up on here.
  UpdateOpponentRoundInfo();
}

void ClassicHeaderComponent::ShowOwnAnswers() {
  int question = 0;
  // Runs only in QuestionView, which UpdateState can have taken only from a manager, hence no test
  // for null. Answers 0 and 2 make the first dot Correct and the second Wrong.
  for (const int answer : GetCurrentAnswers(*_gameVC->RoundManager()))
    _playerRoundInfo->SetState(question++, GetQuestionStateFromAnswerIndex(answer));
}

void ClassicHeaderComponent::SetRoundQuestionState(int questionIndex, QuestionState state, bool deniedPayToRetry) {
  _playerRoundInfo->SetState(questionIndex, state);
  // A dot held back here appears with a later call for the same question, once its state is
  // Correct or the retry is denied.
  if (state == QuestionState::Correct || deniedPayToRetry || !_gameVC->IsPayToRetryEnabled())
    ShowOpponentAnswer(questionIndex);
}

void ClassicHeaderComponent::UpdateOpponentRoundInfo() {
  const IRoundManager* manager = _gameVC->RoundManager();
  // With a RoundQuestionIndex of 2, the dots 0 and 1 are shown.
  for (int question = 0; manager && question < manager->RoundQuestionIndex(); ++question) ShowOpponentAnswer(question);
}

void ClassicHeaderComponent::ShowOpponentAnswer(int questionIndex) {
  // The opponent may have answered fewer questions than the player; the dot then stays as it is.
  if (!_questionViewModel || questionIndex >= int(_questionViewModel->OpponentAnswers.size())) return;
  _opponentRoundInfo->SetState(
      questionIndex, GetQuestionStateFromAnswerIndex(_questionViewModel->OpponentAnswers[questionIndex].index));
}

void ClassicHeaderComponent::OnProfileTapped() {
  // Not over a question, whose time would run on.
  if (_opponent && _opponent->userId >= 1 && _currentViewState != View::QuestionView)
    social::ProfilePopup::Open(social::ProfileViewModel(*_opponent));
}

const Register<ClassicHeaderComponent> registered;

}  // namespace vexmo::duel
