#include "app/Program.h"

#include <fmt/core.h>

#include <csignal>
#include <cstdio>
#include <filesystem>
#include <thread>

#include "app/walk/Walk.h"
#include "engine/Engine.h"
#include "engine/core/Clock.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Screen.h"
#include "engine/sound/SoundDevice.h"
#include "platform/AppLinks.h"

namespace vexmo::app {

namespace {

struct Options {
  std::filesystem::path walk;
  std::filesystem::path pictures = ".";
  std::string link;
  Screen::Settings screen{.title = "Vexmo"};
};

Options ReadOptions(int count, char** arguments) {
  Options options;
  for (int i = 1; i < count; ++i) {
    const std::string name = arguments[i];
    if (i + 1 == count) throw std::invalid_argument(name + " needs a value");
    const std::string value = arguments[++i];
    if (name == "--walk")
      options.walk = value;
    else if (name == "--link")
      options.link = value;
    else if (name == "--pictures")
      options.pictures = value;
    else if (name != "--size" ||
             std::sscanf(value.c_str(), "%dx%d", &options.screen.width, &options.screen.height) != 2)
      throw std::invalid_argument("unknown option " + name + " " + value);
  }
  return options;
}

void PlayUntilLeft() {
  while (!Screen::IsQuitting()) {
    const double start = Clock::SinceStart();
    RunFrame();
    const double left = 1.0 / Screen::FrameRate() - (Clock::SinceStart() - start);
    if (left > 0) std::this_thread::sleep_for(std::chrono::duration<double>(left));
  }
}

}  // namespace

int Run(int count, char** arguments, const std::string& firstScene, const std::function<void()>& prepare,
        const std::function<void(Walk&)>& teach) {
  std::signal(SIGXFSZ, SIG_IGN);  // a file that may not grow is a failed write, not the end
  int result = 0;
  try {
    Options options = ReadOptions(count, arguments);
    options.screen.isInMemory = !options.walk.empty();
    const auto start = [&] {
      Screen::Open(options.screen);
      if (options.walk.empty()) SoundDevice::Open();
      if (prepare) prepare();
      if (!options.link.empty()) platform::AppLinks::Get().Open(std::exchange(options.link, {}));
      Scenes::Load(firstScene);
    };
    if (options.walk.empty()) {
      start();
      PlayUntilLeft();
    } else {
      Walk walk(options.pictures);
      walk.OnEveryStart(start);
      if (teach) teach(walk);
      walk.Play(options.walk);
    }
  } catch (const std::exception& error) {
    fmt::print(stderr, "{}\n", error.what());
    result = 1;
  }
  EndProcess();
  return result;
}

}  // namespace vexmo::app
