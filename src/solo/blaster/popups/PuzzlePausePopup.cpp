/*
 * Lets the player resume a paused level or give it up, and passes the choice to LevelManager once
 * the popup has faded out.
 */
#include "solo/blaster/popups/PuzzlePopup.h"
#include "solo/blaster/scene/LevelManager.h"

namespace vexmo::solo {

class PuzzlePausePopup : public PuzzlePopup {
 public:
  void Awake() override {
    PuzzlePopup::Awake();
    // The resume button shares OnClose with the close button, so both go on with the level.
    _resumeButton->OnClick.Add({this, &PuzzlePausePopup::OnClose});
    _giveUpButton->OnClick.Add({this, [this] { Hide({LevelManager::Instance(), &LevelManager::SetGameover}); }});
  }

  static constexpr auto Fields() {
    using P = PuzzlePausePopup;
    return ExtendFields<PuzzlePopup>(Field("resumeButton", &P::_resumeButton),
                                     Field("giveUpButton", &P::_giveUpButton));
  }

 protected:
  // Without this override the base would only hide the popup, and Resume would not be called.
  void OnClose() override { Hide({LevelManager::Instance(), &LevelManager::Resume}); }

 private:
  Ref<ui::VXButton> _resumeButton, _giveUpButton;
};

const Register<PuzzlePausePopup> registered;

}  // namespace vexmo::solo
