/*
 * Draws one special quiz as a row in a list and opens it when tapped. Init fills the row from
 * _data, while the tap handler is added once in Awake and reads _data only at the tap, so a row
 * that has been given another quiz opens that one. Popups are closed before the game view opens.
 */
#include "quizzes/lists/CellViewQuiz.h"

#include "duel/view/OpenGameView.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/core/Log.h"
#include "quizzes/special/ClassicSpecialGameViewModel.h"
#include "social/avatar/UserAvatar.h"
#include "ui/lists/CellView.h"
#include "ui/system/UISystem.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::quizzes {

namespace {

class CellViewQuiz : public ui::CellView<QuizCellData> {
 public:
  void Awake() override { _button->OnClick.Add({this, &CellViewQuiz::OpenQuiz}); }

  void Init() override {
    // A row without data is logged and left as it looked before.
    if (!_data) return Log::Error("Data passed to {} was null", Name());
    const SpecialQuizDataModel& quiz = *_data->QuizData;
    _avatar->SetAvatar(quiz.GetOpponentUser().GetCosmeticsData());
    _avatarBackground->SetColour(_data->PrimaryColor);
    _action->SetColour(_data->SecondaryColor);
    // The icon tells what a tap leads to: statistics for a completed quiz, play for any other.
    _actionIcon->SetSprite(quiz.HasCompleted() ? _statisticsIcon : _playIcon);
    _name->Content = quiz.name;
    _date->Content = quiz.publicationDateRange.GetFormattedLower();
  }

  static constexpr auto Fields() {
    using C = CellViewQuiz;
    return ExtendFields<ListCell>(
        Field("button", &C::_button), Field("avatar", &C::_avatar), Field("avatarBackground", &C::_avatarBackground),
        Field("action", &C::_action), Field("actionIcon", &C::_actionIcon), Field("playIcon", &C::_playIcon),
        Field("statisticsIcon", &C::_statisticsIcon), Field("name", &C::_name), Field("date", &C::_date));
  }

 private:
  void OpenQuiz() {
    // Built before the popups close, because closing them can take the list away and this row with
    // it. After this line only local variables are used.
    const auto model = std::make_shared<ClassicSpecialGameViewModel>(*_data->QuizData);
    // The list is a popup when the player's card has opened it.
    if (auto* popups = ui::UISystem::Instance()->GetPopupDisplayer(); popups->HasActiveViews()) {
      // The queue goes first, so that closing one popup does not bring up the next one waiting.
      popups->DropQueue();
      while (popups->HasActiveViews()) popups->NavigateBack();
      popups->DisableBlurInstantly();
    }
    duel::OpenGameView(model);
  }

  Ref<ui::VXButton> _button;
  Ref<social::UserAvatar> _avatar;
  Ref<Image> _avatarBackground, _action, _actionIcon;
  SpriteRef _playIcon, _statisticsIcon;
  Ref<Text> _name, _date;
};

}  // namespace

const Register<CellViewQuiz> registered;

}  // namespace vexmo::quizzes
