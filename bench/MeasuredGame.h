#pragma once

#include <time.h>

#include "app/LocalServer.h"
#include "app/Neighbours.h"
#include "backend/VantorConfig.h"
#include "engine/Engine.h"
#include "engine/core/Random.h"
#include "engine/data/Folders.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Screen.h"
#include "platform/Device.h"
#include "walks/Walk.h"
#include "walks/WalkStart.h"

namespace vexmo::bench {

// Processor time, which other programs on the machine don't lengthen.
inline double Milliseconds(clockid_t clock = CLOCK_THREAD_CPUTIME_ID) {
  timespec used;
  clock_gettime(clock, &used);
  return double(used.tv_sec) * 1e3 + double(used.tv_nsec) / 1e6;
}

inline double Megabytes() { return double(platform::Device::Get().AllocatedMemory()) / 1e6; }

// A new device with a game server. That is another process, so its time and memory aren't taken for the game's.
class Installation {
 public:
  ~Installation() { std::filesystem::remove_all(_folder); }

  void Connect() {
    backend::VantorConfig::Instance().UseServer(Server.ApiUrl());
    app::FillSeams();
  }

 private:
  static std::filesystem::path UseNewFolder() {
    const auto folder = std::filesystem::temp_directory_path() / ("vexmo-bench-" + Random::Guid());
    setenv("VEXMO_DATA", (folder / "data").c_str(), true);
    setenv("VEXMO_CACHE", (folder / "cache").c_str(), true);
    Folders::UseData(folder / "data");
    Folders::UseCache(folder / "cache");
    return folder;
  }

  std::filesystem::path _folder = UseNewFolder();

 public:
  app::LocalServer Server;
};

// Passes the walk's time on. A frame begins by reading a new one, and what the walk does between frames isn't the
// game's.
class FrameWatch : public ClockSource {
 public:
  explicit FrameWatch(const ClockSource& time) : _time(time) {}

  DateTime UtcNow() const override { return _time.UtcNow(); }
  double SinceStart() const override {
    if (std::exchange(_read, _time.SinceStart()) != _time.SinceStart()) _frameStart = Milliseconds();
    return _read;
  }
  double MillisecondsOfFrame() const { return Milliseconds() - _frameStart; }

 private:
  const ClockSource& _time;
  mutable double _read = 0, _frameStart = 0;
};

// The whole game at 1080 x 1920, played by the steps of a walk.
class MeasuredGame {
 public:
  explicit MeasuredGame(Installation& installation) {
    installation.Server.Steer({"seed", "1"});
    Walk.Time.Set(walks::WalkStart());
    Walk.SteerServer = [&](const std::vector<std::string>& words) { installation.Server.Steer(words); };
    Walk.OnEveryStart([&] {
      Clock::Use(&_watch);
      Screen::Open({"", 1080, 1920, true});
      Screen::BeforeDrawing().Add([this] { LongestFrame = std::max(LongestFrame, _watch.MillisecondsOfFrame()); });
      Screen::AfterDrawing().Add([this] { Draw(); });
      installation.Connect();
      Scenes::Load("BaseSplashScene");
    });
    Walk.StartGame();
  }
  ~MeasuredGame() { EndProcess(); }

  // Leaves a picture of where a step failed.
  void Do(const std::string& steps) {
    try {
      Walk.Do(steps);
    } catch (const std::exception&) {
      Walk.SavePicture("vexmo-bench-failed");
      throw;
    }
  }

  walks::Walk Walk{std::filesystem::temp_directory_path()};
  int FramesPerPicture = 1;
  double LongestFrame = 0;  // milliseconds before its drawing

 private:
  // Small, to save time. It still takes every texture that the whole screen would.
  void Draw() {
    if (CurrentFrame().number % FramesPerPicture == 0) Screen::CaptureSmall(54);
  }

  FrameWatch _watch{Walk.Time};
};

}  // namespace vexmo::bench
