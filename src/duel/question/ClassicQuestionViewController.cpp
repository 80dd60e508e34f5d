/*
 * Connects the question container with the round manager, the header and the offer of another try.
 * SetModel prepares all of them, and the container's events then bring each answer here to be
 * passed to the manager. In a special quiz a wrong answer may first lead to an offer, which ends
 * in a retry of the same question or in moving on. While the view is enabled, refreshing is
 * switched off.
 */
#include "duel/question/ClassicQuestionViewController.h"

#include "duel/GameType.h"
#include "duel/header/ClassicHeaderComponent.h"
#include "duel/view/ClassicGameViewController.h"
#include "economy/GameBalanceConfig.h"
#include "economy/currency/Buy.h"
#include "multiplayer/game/RefreshService.h"
#include "questions/categories/CategorySpriteMapper.h"
#include "quizzes/special/SpecialRoundManager.h"

namespace vexmo::duel {

using quizzes::SpecialRoundManager;

void ClassicQuestionViewController::Awake() {
  _questionContainer->OnPreAnswer.Add({this, &ClassicQuestionViewController::PreAnswerCurrentQuestion});
  _questionContainer->OnAnswer.Add({this, &ClassicQuestionViewController::AnswerCurrentQuestion});
  _questionContainer->OnWaitingForPicture.Add(
      {this, [this](bool isWaiting) { Game().SetWaitingForServer(isWaiting); }});
  _tryAgainContainer->Init({this, &ClassicQuestionViewController::OnContinue});
  // The container then works with what InitRound stored, so SetModel must come before the view is
  // shown.
  OnShown.Add({_questionContainer.Get(), &QuestionContainerClassic::OnShown});
}

void ClassicQuestionViewController::OnEnable() { multiplayer::RefreshService::Instance().EnableRefresh(false); }

// Must mirror OnEnable, or refreshing would stay off after the questions.
void ClassicQuestionViewController::OnDisable() { multiplayer::RefreshService::Instance().EnableRefresh(true); }

void ClassicQuestionViewController::SetModel(const ui::ViewModelRef& viewModel) {
  const auto model = ui::ModelAs<QuestionViewModel>(viewModel);
  ClassicHeaderComponent& header = Game().GameViewHeader();
  header.SetQuestionViewModel(model);

  const IGameViewModel& game = *Game().Model();
  // Other games have a fixed icon. A duel takes its category's badge, and the header image is left
  // alone if the category has no map.
  if (game.GameType != duel::GameType::Classic)
    header.SetCategoryImage(game.GameType == duel::GameType::Monthly ? _monthlyQuizIcon : _specialQuizIcon);
  else if (const auto* map = questions::CategorySpriteMapper::Instance().GetMap(model->Category.id, false))
    map->GetBadge({&header, &ClassicHeaderComponent::SetCategoryImage});

  // The cast gives null for no manager as well as for one of another kind, and then nothing is
  // pending.
  const auto* quiz = dynamic_cast<const SpecialRoundManager*>(RoundManager());
  const auto pending = quiz ? quiz->PendingPayToRetryData() : std::nullopt;
  // An unpaid try from before is offered again at the price of its attempts. A paid one needs no
  // offer and goes straight to the container.
  if (pending && !pending->IsPaid && Game().IsPayToRetryEnabled()) OfferRetry(pending->AttemptsOnQuestion);
  _questionContainer->InitRound(model, game.Id(), RoundManager() ? RoundManager()->RoundIndex() : 0,
                                Game().CategoryImageTextureDownloadData, pending);
}

SpecialRoundManager& ClassicQuestionViewController::Quiz() const {
  // The cast to a reference throws for any other manager, so call this only where a special quiz
  // is being played.
  return dynamic_cast<SpecialRoundManager&>(*RoundManager());
}

void ClassicQuestionViewController::PreAnswerCurrentQuestion(int answerIndex, int, int attempts) {
  // An answer that arrives once the view is off stage is ignored.
  if (!IsOnStage()) return;
  RoundManager()->PreAnswerCurrentQuestion(answerIndex, _questionContainer->AnswerSeconds(), attempts);
  // The offer comes on top of the answer, which the manager has already been told of.
  if (answerIndex != questions::AnswerIndex::Correct && Game().IsPayToRetryEnabled()) OfferRetry(attempts);
}

void ClassicQuestionViewController::AnswerCurrentQuestion(int answerIndex, int) {
  if (IsOnStage()) RoundManager()->AnswerCurrentQuestion(answerIndex, _questionContainer->AnswerSeconds());
}

// The number of attempts sets the price, so it must be the one for this question.
void ClassicQuestionViewController::OfferRetry(int attempts) {
  _tryAgainContainer->Show({.Reason = economy::ChangeCoinBalanceData::SpecialQuizTryAgain,
                            .Price = economy::GameBalanceConfig::Get().PayToRetryData.GetPriceOfAttempt(attempts),
                            .Deliver = {this, &ClassicQuestionViewController::Retry},
                            .IsStillOffered = {this, [this] {
                                                 // Checked when asked, not when the offer is made,
                                                 // since the round may have closed meanwhile. Quiz()
                                                 // comes last because its cast needs the right
                                                 // manager.
                                                 return IsOnStage() && Game().IsPayToRetryEnabled() &&
                                                        Quiz().IsRoundOpen();
                                               }}});
}

void ClassicQuestionViewController::Retry() {
  _tryAgainContainer->Hide();
  // The manager goes first, so that the header below marks the question it has returned to as
  // waiting.
  Quiz().PayToRetry();
  _questionContainer->OnPayToRetry();
  Game().GameViewHeader().SetRoundQuestionState(RoundManager()->RoundQuestionIndex(), QuestionState::Waiting, false);
}

// The answer counts before the right one shows.
void ClassicQuestionViewController::OnContinue() {
  if (!IsOnStage()) return;
  _tryAgainContainer->Hide();
  SpecialRoundManager& manager = Quiz();
  // Needs a pending try. The index is copied before the manager moves on, because the callback
  // below uses it later.
  const int answerIndex = manager.PendingPayToRetryData()->Answer.index;
  // Also before the manager moves on, or the mark could land on the next question.
  Game().GameViewHeader().SetRoundQuestionState(manager.RoundQuestionIndex(), QuestionState::Wrong, true);
  manager.ContinueToNextQuestion();
  // The answer is reported only when the player taps the continue button that the container now
  // shows.
  _questionContainer->ContinueToNextQuestion({this, [this, answerIndex] { AnswerCurrentQuestion(answerIndex, 0); }});
}

const Register<ClassicQuestionViewController> registered;

}  // namespace vexmo::duel
