/*
 * Runs the game with its devices, either for a person or for a walk. Both ways share one start
 * function, which opens the devices, prepares, opens the link and loads the first scene: a
 * person's game calls it once, a walk at each start. An exception from either is printed and makes
 * the result 1, and EndProcess follows in both cases.
 */
#include "app/Program.h"

#include <fmt/core.h>

#include <csignal>
#include <cstdio>
#include <filesystem>
#include <thread>

#include "engine/Engine.h"
#include "engine/canvas/TextLayout.h"
#include "engine/core/Clock.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Screen.h"
#include "engine/sound/SoundDevice.h"
#include "platform/AppLinks.h"
#include "walks/OtherPhone.h"
#include "walks/Walk.h"
#include "walks/proofs/Proofs.h"

namespace vexmo::app {

namespace {

void OpenDevices(const Options& options) {
  TextLayout::LoadFonts();
  const std::string title = options.player.empty() ? "Vexmo" : "Vexmo (" + options.player + ")";
  Screen::Open({title, options.width, options.height, !options.walk.empty(), options.seat});
  if (!options.walk.empty()) return;
  if (!Screen::HasWindow()) throw std::runtime_error("The game can't open a window: there is no display.");
  SoundDevice::Open();
}

// What comes right after a long frame doesn't wait, as on a display with its own beat.
void PlayUntilLeft() {
  for (double due = Clock::SinceStart(); !Screen::IsQuitting();) {
    RunFrame();
    const double length = 1.0 / Screen::FrameRate(), now = Clock::SinceStart();
    // At 60 frames a second, a stall of 100 ms sets the due time one frame before now. Two quick
    // frames then follow without a sleep, rather than a burst for all six that were missed.
    due = std::max(due, now - 2 * length) + length;
    if (due > now) std::this_thread::sleep_for(std::chrono::duration<double>(due - now));
  }
}

}  // namespace

int Run(const Options& options, const std::string& firstScene, const std::function<void()>& prepare,
        const std::function<void(walks::Walk&)>& teach) {
  std::signal(SIGXFSZ, SIG_IGN);  // a file that may not grow is a failed write, not the end
  int result = 0;
  try {
    std::string link = options.link;
    const auto start = [&] {
      OpenDevices(options);
      if (prepare) prepare();
      // The exchange empties the link, so a walk that restarts the game doesn't open it again.
      if (!link.empty()) platform::AppLinks::Get().Open(std::exchange(link, {}));
      Scenes::Load(firstScene);
    };
    if (options.walk.empty()) {
      start();
      PlayUntilLeft();
    } else {
      walks::Walk walk(options.pictures);
      walk.OnEveryStart(start);
      walk.SlowDownLine(options.line);
      if (teach) teach(walk);
      // Declared after the walk, so that it is destroyed before it, and outside the condition, so
      // that it lasts while the walk plays.
      std::optional<walks::Proofs> proofs;
      if (!options.proofs.empty()) proofs.emplace(walk, options.proofs);
      options.walk == walks::OtherPhone::StepsFromInput ? walks::OtherPhone::Serve(walk) : walk.Play(options.walk);
    }
  } catch (const std::exception& error) {
    fmt::print(stderr, "{}\n", error.what());
    result = 1;
  }
  EndProcess();
  return result;
}

}  // namespace vexmo::app
