/*
 * Runs one frame in a fixed order: events and time, input, the hooks of the objects, tweens,
 * delayed calls and routines, and then scenes, destruction, layout and drawing. Later steps see
 * what earlier ones changed.
 */
#include "engine/Engine.h"

#include "engine/canvas/Layout.h"
#include "engine/core/Clock.h"
#include "engine/core/DelayedCall.h"
#include "engine/core/ProcessWide.h"
#include "engine/core/Promise.h"
#include "engine/core/Routine.h"
#include "engine/input/Input.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/World.h"
#include "engine/screen/Screen.h"

namespace vexmo {

void RunFrame() {
  Screen::PumpEvents();
  Clock::Advance();
  Frame frame{CurrentFrame().number + 1, Clock::GameTime(), Clock::UnscaledTime(), Clock::WatchedTime()};
  SetCurrentFrame(frame);

  Input::Step();
  World& world = World::Get();
  world.RunStarts();
  world.RunFixedUpdates(frame.gameTime);
  world.RunUpdates();
  Tween::Step(frame);
  DelayedCall::Step(frame);
  Routines::Step(frame);
  world.RunLateUpdates();
  Scenes::Step();
  world.DestroyPending();
  Layout::Step();
  world.ReportRectChanges();
  Screen::DrawFrame();

  // Routines step a second time with isDrawn set, which tells this pass from the one before
  // drawing.
  frame.isDrawn = true;
  Routines::Step(frame);
  ReportUnhandledRejections();
}

void EndProcess() {
  // Objects go first, as their OnDestroy may still use process-wide state; Camera takes itself off
  // such a list.
  World::Get().DestroyAll();
  ResetProcess();
}

}  // namespace vexmo
