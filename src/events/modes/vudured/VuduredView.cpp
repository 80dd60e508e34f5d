/*
 * Ties the game's view model to the screen. The loader shows until the model reports the Play
 * state; then the content comes up and the question container gets the model. A completed streak
 * comes back through the model's OnCompleteStreak, which opens the win popup, and the popup's
 * continue callback registers the won result with the model.
 */
#include "events/modes/QuestionGameController.h"
#include "events/modes/vudured/VuduredQuestionContainer.h"
#include "events/modes/vudured/VuduredWinPopup.h"
#include "party/SingleModeViewComponent.h"
#include "ui/system/UISystem.h"

namespace vexmo::events {

// Waits for the statements, hands them to the container, and celebrates a win.
class VuduredView : public QuestionGameView {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override {
    const auto model = std::dynamic_pointer_cast<VuduredViewModel>(viewModel);
    // A model of another type changes nothing: the view keeps its earlier model and adds no
    // handler.
    if (!model) return;
    _model = model;
    _content->Object().SetActive(false);
    ShowLoader(true);
    model->OnGameStateChanged.Add({this, &VuduredView::GameStateChanged});
    // This is a plain assignment, unlike the Add above, so the view replaces whatever receiver the
    // model had.
    model->OnCompleteStreak = {this, &VuduredView::OnCompleteStreak};
  }

  void ShowLoader(bool show) override {
    // Switching the object off first gives both cases the same start: with show false it stays
    // off, with true Activate begins from an inactive object.
    _loader->Object().SetActive(false);
    if (show) _loader->Activate();
  }

  static constexpr auto Fields() {
    using V = VuduredView;
    return ExtendFields<UIViewController>(Field("loader", &V::_loader), Field("content", &V::_content),
                                          Field("container", &V::_questionContainer));
  }

 private:
  void GameStateChanged(GameModeState state) {
    if (state != GameModeState::Play) return;
    _loader->Deactivate();
    _content->Activate(0, {_questionContainer.Get(), &VuduredQuestionContainer::OnShown});
    _questionContainer->Init(_model);
  }

  void OnCompleteStreak(int score, int targetScore) {
    const auto popup = std::make_shared<VuduredWinPopupModel>();
    popup->Background = ui::GenericPopupData::BackgroundType::DarkOverlay;
    popup->Score = score;
    popup->TargetScore = targetScore;
    // The score is captured by value because the callback runs long after this method has
    // returned. The delayed call below likewise holds its own share of the popup model.
    popup->ContinueCallback = {this, [this, score] { OnCompleteContinue(score); }};
    CallAfter(1, [popup] { ui::UISystem::Instance()->ShowPopup<VuduredWinPopup>(popup); });
  }

  void OnCompleteContinue(int score) {
    _content->Object().SetActive(false);
    _model->OnRegisterResult(true, score);
  }

  Ref<party::SingleModeViewComponent> _loader, _content;
  Ref<VuduredQuestionContainer> _questionContainer;
  std::shared_ptr<VuduredViewModel> _model;
};

const Register<VuduredView> registered;

}  // namespace vexmo::events
