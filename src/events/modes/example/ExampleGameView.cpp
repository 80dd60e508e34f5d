/*
 * Ends a round by hand: both buttons lead to EndLevel, which registers a result with the
 * controller and then closes the game and opens the meta. The score is read from the input field
 * at the press.
 */
#include "engine/canvas/InputField.h"
#include "engine/core/Numbers.h"
#include "engine/core/Random.h"
#include "engine/core/Strings.h"
#include "engine/objects/ComponentClass.h"
#include "events/framework/AbstractGameController.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::events {

// Lets a tester end the game as won or lost, with any score.
class ExampleGameView : public GameComponentView {
 public:
  void Awake() override {
    _winButton->OnClick.Add({this, &ExampleGameView::WinLevel});
    _loseButton->OnClick.Add({this, &ExampleGameView::LoseLevel});
  }

  static constexpr auto Fields() {
    using V = ExampleGameView;
    return ExtendFields<UIViewController>(Field("winButton", &V::_winButton), Field("loseButton", &V::_loseButton),
                                          Field("score", &V::_scoreText));
  }

 private:
  void WinLevel() { EndLevel(true); }
  void LoseLevel() { EndLevel(false); }
  void EndLevel(bool didWin) {
    // Spaces around the number don't matter. Text that doesn't parse gives a random score between
    // 2000 and 3000, so the field needn't be filled in.
    const auto typed = ParseInteger(Trim(_scoreText->Value()));
    Controller->RegisterSessionResult(didWin, typed ? *typed : Random::Whole(2000, 3000));
    // Comes after registering, so the result is in when the meta opens.
    Controller->CloseAndOpenMeta();
  }

  Ref<ui::VXButton> _winButton, _loseButton;
  Ref<InputField> _scoreText;
};

const Register<ExampleGameView> registered;

}  // namespace vexmo::events
