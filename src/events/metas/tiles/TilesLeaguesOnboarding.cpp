/*
 * Walks the player through two pages and then opens the leaderboard. Enabling the component fades
 * the background in, the next button swaps the first page for the second, and the leaderboard
 * button fades the background out and hands over to GameEventService. Each step is a routine that
 * turns the background's interaction off while it fades.
 */
#include "engine/canvas/CanvasGroup.h"
#include "engine/objects/ComponentClass.h"
#include "events/framework/GameEventService.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::events {

// Tells a newcomer of the leagues in two steps, and leads on to the leaderboard.
class TilesLeaguesOnboarding : public Component {
 public:
  void Awake() override {
    _nextButton->OnClick.Add({this, [this] { StartRoutine(StartStep1()); }});
    _leaderboardButton->OnClick.Add({this, [this] { StartRoutine(StartLeaderboard()); }});
  }

  void OnEnable() override { StartRoutine(StartStep0()); }

  static constexpr auto Fields() {
    using O = TilesLeaguesOnboarding;
    return FieldTable(Field("fadeDuration", &O::_fadeDuration), Field("background", &O::_background),
                      Field("step1", &O::_step1), Field("step2", &O::_step2), Field("nextButton", &O::_nextButton),
                      Field("leaderboardButton", &O::_leaderboardButton));
  }

 private:
  Routine StartStep0() {
    _background->IsInteractable = false;
    co_await Tween::Alpha(*_background, 1, _fadeDuration).From(0);
    _background->IsInteractable = true;
  }

  Routine StartStep1() {
    _background->IsInteractable = false;
    co_await Tween::Alpha(*_step1, 0, _fadeDuration);
    // The first page is switched off once it has faded out, and the second is switched on before
    // its fade so that there is something to see.
    _step1->Object().SetActive(false);
    _step2->Object().SetActive(true);
    co_await Tween::Alpha(*_step2, 1, _fadeDuration).From(0);
    _background->IsInteractable = true;
  }

  Routine StartLeaderboard() {
    // Stays off after the fade; the next StartStep0 turns it on again.
    _background->IsInteractable = false;
    co_await Tween::Alpha(*_background, 0, _fadeDuration);
    GameEventService::Instance().StartLeaderboard();
  }

  float _fadeDuration = 0.2f;
  Ref<CanvasGroup> _background, _step1, _step2;
  Ref<ui::VXButton> _nextButton, _leaderboardButton;
};

const Register<TilesLeaguesOnboarding> registered;

}  // namespace vexmo::events
