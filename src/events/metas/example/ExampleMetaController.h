/*
 * Holds the configuration, saved progress and view model of a meta with one playable level.
 * Initialize reads configuration and state, Show copies them into a new view model, and a won
 * session raises NrWins and saves it.
 */
#pragma once

#include "events/framework/AbstractMetaController.h"

namespace vexmo::events {

struct ExampleMetaLevel {
  std::string name;
  LevelConfig levelConfig;

  static constexpr auto Fields() {
    return FieldTable(Field("name", &ExampleMetaLevel::name), Field("levelConfig", &ExampleMetaLevel::levelConfig));
  }
};

struct ExampleMetaCustomConfig {
  // Only the first is offered; Initialize throws when there is none.
  SingleOrArray<ExampleMetaLevel> levels;

  static constexpr auto Fields() { return FieldTable(Field("levels", &ExampleMetaCustomConfig::levels)); }
};

struct ExampleCustomState {
  int NrWins = 0;

  static constexpr auto Fields() { return FieldTable(Field("NrWins", &ExampleCustomState::NrWins)); }
};

struct ExampleEventMetaViewModel : ui::IViewModel {
  ExampleMetaLevel Level;
  // A copy from the time of Show, so a later win doesn't appear in it until Show runs again.
  ExampleCustomState Progress;
};

// The pattern for a new meta: it offers one level and counts the wins.
class ExampleMetaController : public AbstractMetaController {
 public:
  void Initialize(const std::shared_ptr<EventData>& event, EventMainView& mainView) override;
  void Show() override;
  void OnBackButton() override;
  void OnSessionResult(SessionResult& result) override;
  void ReadState() override;
  void SaveState() override;
  bool HasLeaderboard() const override { return true; }
  bool CanProgress() const override { return false; }
  std::string GetBoardType(const EventParticipant*) const override { return "example"; }

 private:
  ExampleMetaCustomConfig _customConfig;
  ExampleCustomState _customState;
};

}  // namespace vexmo::events
