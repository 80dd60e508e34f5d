/*
 * A list row with a single button, which runs the action in the row's data.
 */
#include "quizzes/results/CellQuestionStatisticsButton.h"

#include "quizzes/special/VexmoSpecialQuizzesMethods.h"
#include "social/avatar/AvatarRecord.h"
#include "ui/lists/CellView.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::quizzes {

namespace {

class CellQuestionStatisticsButton : public ui::CellView<QuestionStatisticsButtonCellData> {
 public:
  // Nothing to fill in: the button looks the same for any data.
  void Init() override {}
  void Awake() override {
    // Added once, but _data is read at the tap, so the row runs the action it currently holds.
    _button->OnClick.Add({this, [this] { _data->OnButtonTapped(); }});
  }

  static constexpr auto Fields() {
    return ExtendFields<ListCell>(Field("button", &CellQuestionStatisticsButton::_button));
  }

 private:
  Ref<ui::VXButton> _button;
};

}  // namespace

const Register<CellQuestionStatisticsButton> registered;

}  // namespace vexmo::quizzes
