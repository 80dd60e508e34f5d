/*
 * Declares the screen that owns the order of the daily quiz's panels. The panels do their own
 * drawing and report back through callbacks, and the private methods are the steps between them.
 * Each step hides the other panels with FadeOutAllBut and then shows its own, so at most one panel
 * is meant to be up at a time.
 */
#pragma once

#include "quizzes/daily_quiz/DailyQuizGameData.h"
#include "tracking/typed/GameMode.h"
#include "ui/views/UIViewController.h"

namespace vexmo::party {
class SingleModeViewComponent;
}

namespace vexmo::economy {
struct Offer;
}

namespace vexmo::quizzes {

class DailyQuizCategoriesComponent;
class DailyQuizIntroViewComponent;
class DailyQuizLoaderViewComponent;
class DailyQuizQuestionViewComponent;
struct DailyQuizRoundResult;

struct DailyQuizViewModel : ui::IViewModel {
  DailyQuizViewModel(std::string instanceId, tracking::GameMode gameMode)
      : InstanceId(std::move(instanceId)), GameMode(std::move(gameMode)) {}

  std::string InstanceId;
  tracking::GameMode GameMode;  // ends with the screen
};

// The daily quiz's screen. It goes round its four panels: intro, category, loading, questions, and the intro again.
class DailyQuizViewController : public ui::UIViewController {
 public:
  void Awake() override;
  void SetModel(const ui::ViewModelRef& viewModel) override;
  void Navigateback(bool triggeredByAndroidBack = false) override;

  static constexpr auto Fields() {
    using V = DailyQuizViewController;
    return ExtendFields<UIViewController>(Field("intro", &V::_intro), Field("categories", &V::_categories),
                                          Field("loader", &V::_loader), Field("questions", &V::_questions),
                                          Field("topBar", &V::_topBar));
  }

 private:
  void FadeOutAllBut(const party::SingleModeViewComponent& panel);
  // Returns whether the screen was left, in which case the caller has to stop.
  bool NavigateBackIfEventEnded();
  void ShowIntro(bool celebratesWin = false);

  int EntryPrice() const;  // 0 while a try is left
  // Made anew at each update of the intro's buttons, as it holds only while the price stays the
  // same.
  economy::Offer OfferEntry();
  void OnVideoWatched();
  void EnterTier(tracking::EventPurchaseType purchaseType);
  void OnCategoryChosen();
  void LoadQuestions();
  void OnQuestionsLoaded(bool success);
  void OnTierWon(const DailyQuizRoundResult& result);
  void OnRoundFinished(const DailyQuizRoundResult& result);

  Ref<DailyQuizIntroViewComponent> _intro;
  Ref<DailyQuizCategoriesComponent> _categories;
  Ref<DailyQuizLoaderViewComponent> _loader;
  Ref<DailyQuizQuestionViewComponent> _questions;
  Ref<party::SingleModeViewComponent> _topBar;  // the questions have one of their own
  // Shared with the panels, whose routines and boards may hold on to it; it is never replaced,
  // only refilled.
  std::shared_ptr<DailyQuizGameData> _data = std::make_shared<DailyQuizGameData>();
  // Set by FadeOutAllBut; only at the intro may a refresh close an ended event.
  bool _isAtIntro = false;
  // Set by a won tier or a finished round, cleared on the way back.
  bool _hasPlayed = false;
};

}  // namespace vexmo::quizzes
