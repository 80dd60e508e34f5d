/*
 * Teaches walks to open the help centre directly, in the game's current language converted to the
 * type that the centre takes.
 */
#include "app/walk/Walk.h"
#include "privacy/hub/ZephCenter.h"

namespace vexmo::app {

namespace {

using privacy::ZephCenter;

privacy::Language PlayersLanguage() {
  return services::ToZephCenterLanguage(services::VXLanguageHelper::GetCurrentLanguage());
}

const Steps registered([](Walk& walk) {
  walk.Teach("open help", [](const Step&) { ZephCenter::HelpCenter().Open(PlayersLanguage(), {}); });
});

}  // namespace

}  // namespace vexmo::app
