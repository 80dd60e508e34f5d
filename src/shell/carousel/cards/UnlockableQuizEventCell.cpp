/*
 * Draws the cell of a quiz bound to the player's level, either locked or open with its time left.
 */
#include "engine/canvas/Button.h"
#include "services/texts/Localisation.h"
#include "shell/carousel/cards/QuizEventCell.h"
#include "shell/carousel/cards/QuizEventCellData.h"

namespace vexmo::shell {

namespace {

class UnlockableQuizEventCell : public QuizEventCell {
 public:
  static constexpr auto Fields() {
    return ExtendFields<QuizEventCell>(Field("locked", &UnlockableQuizEventCell::_upcomingContent));
  }

 private:
  void Init() override {
    QuizEventCell::Init();
    // The creator sets UnlockLevel only for the upcoming quiz, so one that opens at level 12 puts
    // "12" into the text. Cards of opened quizzes carry the default 0, and their locked content is
    // hidden below.
    _comingSoon->Content = FillIn(services::Localisation::Text("progression_feature_locked_message"),
                                  {std::to_string(GetData<QuizEventCellData>().UnlockLevel)});
    _upcomingContent->SetActive(Is(EventViewEventState::Upcoming));
    _backgroundGradient->Object().SetActive(!Is(EventViewEventState::Upcoming));
    _data->Button->SetInteractable(!Is(EventViewEventState::Upcoming));
    if (Is(EventViewEventState::Upcoming))
      HideTimeLeft();
    else
      ShowTimeLeft(Quiz().GetExpireTime());
  }

  Ref<GameObject> _upcomingContent;
};

}  // namespace

const Register<UnlockableQuizEventCell> registered;

}  // namespace vexmo::shell
