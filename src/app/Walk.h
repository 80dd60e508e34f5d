#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

#include "engine/core/Clock.h"
#include "engine/objects/GameObject.h"

namespace vexmo::app {

// Plays the program as a person does, from a text file with one step a line:
//
//   tap "New game"         a text, a spoken label or an object's name or path; `hold` presses for a second
//   type "Marlene"         into the field that has the focus; `erase` empties it
//   press back             or `enter`
//   drag List up 800       in units of the canvas; `fling` lets go while moving
//   wait 2                 seconds of the game's own time
//   wait for "Your move"   up to 20 seconds, or as many as stand behind it
//   expect "12 – 9"        visible now; `expect no …` is the opposite
//   picture home           home.png in the folder for pictures
//   size 1536x2048         of the window
//   log "text"             a line that the game must have logged by now
//   restart [tablet]       the game is closed and started again, perhaps on another device
//
// A # starts a remark. Time is the walk's own, so that nothing depends on how fast the machine is.
class Walk {
 public:
  // `start` is what the program did to start the game.
  Walk(const std::filesystem::path& file, std::filesystem::path pictures, std::function<void()> start = {});
  ~Walk();

  // Throws an error that names the line at which the game did something else.
  void Play();

 private:
  struct Step {
    int line;
    std::vector<std::string> words;
    std::vector<bool> isQuoted;
  };
  struct Target {
    std::string name;
    bool isText;
  };

  void Do(const Step& step);
  void TakeClockAndLog();
  void PassFrame();
  void PassTime(double seconds);
  void WaitFor(const Target& target, bool isWanted, double seconds);
  Vector2 PlaceOf(const Target& target);
  void Tap(const Target& target, double seconds);
  void Drag(const Target& target, Vector2 way, bool isFling);

  std::filesystem::path _file;
  std::filesystem::path _pictures;
  std::function<void()> _start;
  std::vector<Step> _steps;
  ManualClock _clock{Clock::UtcNow()};  // a game server would refuse another day
  std::string _log;
};

}  // namespace vexmo::app
