/*
 * Keeps the instance and entry point of a start that was held up by the explanation, so the button
 * can repeat it. The service has set wasOnboarded by then, which lets the second start go on to
 * the quiz.
 */
#pragma once

#include "events/model/EventEntryPoint.h"
#include "ui/views/UIViewController.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::quizzes {

struct DailyQuizFTUEPopupModel : ui::IViewModel {
  DailyQuizFTUEPopupModel(std::string instanceId, events::EventEntryPoint entryPoint)
      : InstanceId(std::move(instanceId)), EntryPoint(entryPoint) {}

  std::string InstanceId;
  events::EventEntryPoint EntryPoint;
};

// Explains the daily quiz before it is first opened.
class DailyQuizFTUEPopup : public ui::UIViewController {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override {
    _model = ui::ModelAs<DailyQuizFTUEPopupModel>(viewModel);
  }
  void Awake() override { _button->OnClick.Add({this, &DailyQuizFTUEPopup::OnButtonClick}); }

  static constexpr auto Fields() {
    return ExtendFields<UIViewController>(Field("button", &DailyQuizFTUEPopup::_button));
  }

 private:
  void OnButtonClick();

  Ref<ui::VXButton> _button;
  // Null once the button has been clicked.
  std::shared_ptr<DailyQuizFTUEPopupModel> _model;
};

}  // namespace vexmo::quizzes
