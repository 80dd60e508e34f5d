/*
 * Declares the rating popup, the model that tells it the game mode, and the tables that link its
 * parts and button actions by name. The state and the star count change together as the player
 * taps, and both the buttons and the final report depend on them.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/InputField.h"
#include "shell/rating/RateusPopupHelper.h"
#include "ui/views/UIViewController.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::shell {

struct RateusPopupModel : ui::IViewModel {
  explicit RateusPopupModel(RateusGameMode gameMode) : GameMode(gameMode) {}
  RateusGameMode GameMode;
};

// Five stars. Many of them lead to the store, few to a mail that says what is wrong.
class RateUsController : public ui::UIViewController {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;
  // Going back in the ordinary way, also by a tap on the backdrop, is reported as Dismissed.
  void Navigateback(bool = false) override { ClosePopup(RateUsDialogClicked::Dismissed); }
  void OnLaterClicked() { ClosePopup(RateUsDialogClicked::LaterClicked); }
  void OpenFeedbackPanel() { SetState(PopupState::BadRating2); }

  void Awake() override;

  static constexpr auto Fields() {
    using R = RateUsController;
    return ExtendFields<UIViewController>(
        Field("stars", &R::_stars), Field("defaultColor", &R::_defaultColor),
        Field("selectedColor", &R::_selectedColor), Field("selectedPositiveColor", &R::_selectedPositiveColor),
        Field("headerText", &R::_headerText), Field("body", &R::_bodyText), Field("tip", &R::_tipText),
        Field("feedback", &R::_feedbackField), Field("starRow", &R::_starRow), Field("button1", &R::_button1),
        Field("button2", &R::_button2), Field("panel", &R::_panel), Field("topPosition", &R::_topPosition),
        Field("positiveRatingThreshold", &R::_positiveRatingThreshold));
  }
  // Lets these two actions be found by name, so renaming them here means renaming them wherever
  // the names are used.
  static constexpr auto Methods() {
    return ExtendMethods<UIViewController>(Method("OnLaterClicked", &RateUsController::OnLaterClicked),
                                           Method("OpenFeedbackPanel", &RateUsController::OpenFeedbackPanel));
  }

 private:
  // Start lasts until a star is tapped. BadRating1 is a low rating with the stars still open to
  // change, BadRating2 the feedback form that follows.
  enum class PopupState { Start, PositiveRating, BadRating1, BadRating2 };

  void ListenToBackdrop();
  void SetState(PopupState state);
  void TouchStar(int position);
  void SetStars(int count);
  void Button1Clicked();
  void Button2Clicked();
  void OpenStore();
  void OnSubmitFeedbackClicked();
  void ClosePopup(RateUsDialogClicked reason);

  // The order matters: the first entry stands for one star, the last for the highest rating.
  std::vector<Ref<Image>> _stars;  // each is a button too
  Colour _defaultColor, _selectedColor, _selectedPositiveColor;
  Ref<Text> _headerText, _bodyText, _tipText;
  Ref<InputField> _feedbackField;
  Ref<GameObject> _starRow, _panel, _topPosition;
  Ref<ui::VXButton> _button1, _button2;
  // The lowest number of stars that counts as positive.
  int _positiveRatingThreshold = 4;

  PopupState _state = PopupState::Start;
  // 0 until a star is tapped, and reported like that if the popup is closed before.
  int _starsAmount = 0;
  RateusGameMode _gameMode = RateusGameMode::Debug;
  // Set by the first ClosePopup and not reset, so one instance reports one result.
  bool _isClosed = false;
};

}  // namespace vexmo::shell
