#pragma once

#include "engine/canvas/Image.h"
#include "quizzes/special/SpecialQuizDataModel.h"
#include "ui/views/UIViewController.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::quizzes {

struct SpecialQuizEndCardViewModel : ui::IViewModel {
  std::optional<questions::SpecialQuizEndCardDataModel> EndCardData;
  SpecialQuizDataModel::Pictures QuizEndCardImage;
};

// A last word after a special quiz. Its button may lead to a page of the game or out of it.
class SpecialQuizEndCardPopup : public ui::UIViewController {
 public:
  // In a second, if the quiz has a card and the game's view is still there.
  static void ShowAfter(const SpecialQuizDataModel& quiz, const Owner& gameView);

  void SetModel(const ui::ViewModelRef& viewModel) override;
  void Awake() override { _button->OnClick.Add({this, &SpecialQuizEndCardPopup::OnButtonClick}); }

  static constexpr auto Fields() {
    using P = SpecialQuizEndCardPopup;
    return ExtendFields<UIViewController>(Field("title", &P::_title), Field("body", &P::_body),
                                          Field("picture", &P::_picture), Field("button", &P::_button));
  }

 private:
  void OnButtonClick();

  Ref<Text> _title, _body;
  Ref<Image> _picture;
  Ref<ui::VXButton> _button;
  std::string _buttonUrl;
};

}  // namespace vexmo::quizzes
