#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "questions/models/QuestionDataModel.h"
#include "ui/views/UIViewController.h"

namespace vexmo::duel {

struct ReportQuestionExplanationPopupData : ui::IViewModel {
  questions::QuestionExplanationModel model;

  explicit ReportQuestionExplanationPopupData(questions::QuestionExplanationModel explanation)
      : model(std::move(explanation)) {}
};

// Tells a player who doubts an answer why it is right, and where to read more.
class ReportQuestionExplanationPopup : public ui::UIViewController {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;

  void Awake() override;

  static constexpr auto Fields() {
    using P = ReportQuestionExplanationPopup;
    return ExtendFields<UIViewController>(Field("body", &P::_body), Field("action", &P::_actionButton));
  }

 private:
  Ref<Text> _body;
  Ref<Button> _actionButton;
  std::string _linkUrl;
};

}  // namespace vexmo::duel
