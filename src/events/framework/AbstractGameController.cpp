/*
 * Gives a game its event, level and shell before it is shown, and passes its outcome on to the
 * service. A finished game registers its result first, then sends its score to the global
 * leaderboard if there is one, and the meta opens after that.
 */
#include "events/framework/AbstractGameController.h"

#include "events/framework/GameEventService.h"
#include "events/global/GlobalLeaderboard.h"
#include "events/shell/EventMainView.h"
#include "ui/overlays/LoadingOverlay.h"

namespace vexmo::events {

void AbstractGameController::SetView(GameComponentView& view) {
  _view = view;
  view.Controller = this;
}

void AbstractGameController::Initialize(const std::shared_ptr<EventData>& event, const LevelConfig& level,
                                        EventMainView& mainView) {
  _event = event;
  _globalGameModeConfig = event->CustomData().GlobalGameModeConfig;
  _levelConfig = level;
  _mainView = mainView;
}

void AbstractGameController::EnableMainViewComponents(const TopBarComponents& components) {
  if (_mainView) _mainView->EnableTopBarComponents(components);
}

void AbstractGameController::RegisterSessionResult(bool didWin, int score) {
  _service->RegisterResult({didWin, score});
}

void AbstractGameController::UpdateStatsAndOpenMeta(int score) {
  const auto& leaderboard = _event->GlobalLeaderboard();
  if (!leaderboard || !_service->HasLeaderboard()) return _service->StartMeta();
  const Action<> goOn(this, [this, event = _event, overlay = ui::LoadingOverlay(false)] {
    overlay.Release();
    // While the score was on its way the player may have left this event or opened another, whose
    // meta must not be started from here.
    if (_service->CurrentEventData() == event) _service->StartMeta();
  });
  // The same callback is given twice, so that the meta opens whichever way the update ends.
  leaderboard->UpdateScore(score, goOn, goOn);
}

void AbstractGameController::CloseAndOpenMeta() { _service->StartMeta(); }

}  // namespace vexmo::events
