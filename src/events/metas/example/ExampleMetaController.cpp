#include "events/metas/example/ExampleMetaController.h"

#include "events/framework/GameEventService.h"

namespace vexmo::events {

void ExampleMetaController::Initialize(const std::shared_ptr<EventData>& event, EventMainView& mainView) {
  AbstractMetaController::Initialize(event, mainView);
  _customConfig = GetCustomConfig<ExampleMetaCustomConfig>().value_or(ExampleMetaCustomConfig());
  ReadState();
  if (_customConfig.levels.Items().empty()) throw std::runtime_error("it has no level");
}

void ExampleMetaController::Show() {
  const auto model = std::make_shared<ExampleEventMetaViewModel>();
  model->Level = _customConfig.levels->front();
  model->Progress = _customState;
  View()->SetModel(model);
  EnableMainViewComponents({EventMainViewComponents::BackButton});
}

void ExampleMetaController::OnBackButton() { Service().CloseEvent(); }

// Right with the example game alone. A real mode tells a run again after each continue, and the place goes by the
// player's score: take the result as MetersMetaController::OnSessionResult does.
void ExampleMetaController::OnSessionResult(SessionResult& result) {
  Log::Information("Meta received result");
  if (!result.didWin) return;
  Log::Information("Try to save");
  ++_customState.NrWins;
  SaveState();
}

void ExampleMetaController::ReadState() {
  _customState = GetCustomState<ExampleCustomState>(*_state).value_or(ExampleCustomState());
}

void ExampleMetaController::SaveState() { AbstractMetaController::SaveState(_customState); }

const Register<ExampleMetaController> registered;

}  // namespace vexmo::events
