#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/core/Clock.h"
#include "engine/objects/GameObject.h"

namespace vexmo::app {

// Plays the program as a person does, from a text file with one step a line:
//
//   tap "New game"         a text, a spoken label or an object's name or path; `hold` presses for a second
//   tap beside             near the screen's upper edge, where no popup reaches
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
//   expect quit            the game has asked to be closed
//   do log-in Ada secret   the steps of steps/log-in.steps beside the walk, with these words for $1 and $2
//
// A # starts a remark. Time is the walk's own, so that nothing depends on how fast the machine is.
class Walk {
 public:
  struct Step {
    std::string place;  // file and line
    std::vector<std::string> words;
    std::vector<bool> isQuoted;

    const std::string& Word(size_t index) const;
    double Number(size_t index) const;
  };

  Walk(const std::filesystem::path& file, std::filesystem::path pictures);
  ~Walk();

  // What starts the game, in this order.
  void OnEveryStart(std::function<void()> start) { _starts.push_back(std::move(start)); }
  // A further step, known by its first word or two. It throws when it fails, and a frame passes after it.
  void Teach(const std::string& beginning, std::function<void(const Step&)> deed) {
    _taught[beginning] = std::move(deed);
  }
  // The network takes real time, of which the game notices nothing while it waits like this.
  void HoldClockWhile(std::function<bool()> awaitsAnswer) { _awaitsAnswer = std::move(awaitsAnswer); }

  // Throws an error that names the line at which the game did something else.
  void Play();

 private:
  struct Target {
    std::string name;
    bool isText;
  };

  void Read(const std::filesystem::path& file, const Step& caller);
  bool DoTaught(const Step& step);
  void Do(const Step& step);
  void StartGame();
  void PassFrame();
  void PassTime(double seconds);
  void WaitFor(const Target& target, bool isWanted, double seconds);
  Vector2 PlaceOf(const Target& target);
  void Tap(Vector2 place, double seconds);
  void Drag(const Target& target, Vector2 way, bool isFling);

  std::filesystem::path _file;
  std::filesystem::path _pictures;
  std::vector<std::function<void()>> _starts;
  std::map<std::string, std::function<void(const Step&)>> _taught;
  std::function<bool()> _awaitsAnswer = [] { return false; };
  std::vector<Step> _steps;
  ManualClock _clock{Clock::UtcNow()};  // a game server would refuse another day
  std::string _log;
};

}  // namespace vexmo::app
