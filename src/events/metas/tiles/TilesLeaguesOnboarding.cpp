#include "events/metas/tiles/TilesLeaguesOnboarding.h"

#include "engine/objects/ComponentClass.h"
#include "events/framework/GameEventService.h"

namespace vexmo::events {

const RegisterComponent<TilesLeaguesOnboarding> tilesLeaguesOnboarding("TilesLeaguesOnboarding");

void TilesLeaguesOnboarding::Awake() {
  _nextButton->OnClick.Add({this, [this] { StartRoutine(StartStep1()); }});
  _leaderboardButton->OnClick.Add({this, [this] { StartRoutine(StartLeaderboard()); }});
}

Routine TilesLeaguesOnboarding::StartStep0() {
  _background->IsInteractable = false;
  co_await Tween::Alpha(*_background, 1, _fadeDuration).From(0);
  _background->IsInteractable = true;
}

Routine TilesLeaguesOnboarding::StartStep1() {
  _background->IsInteractable = false;
  co_await Tween::Alpha(*_step1, 0, _fadeDuration);
  _step1->Object().SetActive(false);
  _step2->Object().SetActive(true);
  co_await Tween::Alpha(*_step2, 1, _fadeDuration).From(0);
  _background->IsInteractable = true;
}

Routine TilesLeaguesOnboarding::StartLeaderboard() {
  _background->IsInteractable = false;
  co_await Tween::Alpha(*_background, 0, _fadeDuration);
  GameEventService::Instance().StartLeaderboard();
}

}  // namespace vexmo::events
