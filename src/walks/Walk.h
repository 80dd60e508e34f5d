#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <random>
#include <string>
#include <vector>

#include "engine/core/Clock.h"
#include "walks/Step.h"
#include "walks/Target.h"

namespace vexmo::walks {

// Plays the program as a person does, a step a line. The steps stand in app/steps, and docs/adding.md lists them.
// Time is the walk's own and stands still while the network works, so nothing depends on how fast the machine is.
class Walk {
 public:
  static constexpr double FrameLength = 1.0 / 30;

  explicit Walk(std::filesystem::path pictures);
  Walk(const Walk&) = delete;
  Walk& operator=(const Walk&) = delete;
  ~Walk();

  // Starts the game and throws an error that names the line at which it did something else, or logged an error.
  void Play(const std::filesystem::path& file);
  void Play(const std::vector<Step>& steps, const std::string& name);  // in the game that runs

  // What starts the game, in this order.
  void OnEveryStart(std::function<void()> start) { _starts.push_back(std::move(start)); }
  void StartGame();

  // A step, known by its first word or two. It throws when it fails.
  void Teach(const std::string& beginning, std::function<void(const Step&)> deed);
  // Puts another deed in the place of each known step's that begins so, and hands it that one.
  void Amend(const std::string& beginning,
             std::function<void(const Step&, const std::function<void(const Step&)>&)> deed);
  void Do(const std::string& lines);

  void AwaitNetwork();
  void PassFrame(double seconds = FrameLength);
  void PassTime(double seconds);
  void PassQuietTime(double seconds);  // as far as no answer is held back by a slow line
  // False when so many seconds have passed in vain; those in which a slow line holds an answer back don't count, unless
  // that goes on for ever.
  bool WaitUntil(const std::function<bool()>& isSo, double seconds = 20);
  static bool CanTouch(GameObject* object);
  // Once it can be touched and has come to rest.
  void Tap(const Target& target, double heldSeconds = 0.05);
  void Tap(GameObject& object);
  void TapAt(Vector2 place, double heldSeconds = 0.05);

  const std::filesystem::path& Pictures() const { return _pictures; }
  void SavePicture(const std::string& name) const;
  bool HasLogged(std::string_view text) const { return _log.find(text) != _log.npos; }
  void AllowError(std::string text) { _allowedErrors.push_back(std::move(text)); }
  // For a step that judges them itself.
  std::vector<std::string> TakeUnexpectedErrors();
  // From now on each answer takes about so many seconds of the game's time, and some overtake each other.
  void SlowDownLine(double seconds);
  // The game's chance from now on, and at each start.
  void Seed(uint64_t seed);

  ManualClock Time{Clock::UtcNow()};  // a game server would refuse another day
  // As server::Server::Steer. None where the walk has no server of its own.
  std::function<void(const std::vector<std::string>& words)> SteerServer;
  bool IsServerFrozen = false;  // then time doesn't wait for its answers

 private:
  void Do(const Step& step);
  bool AwaitSuccess(const std::function<void()>& deed);
  void TapWhenReady(const std::string& name, const std::function<GameObject*()>& find, double heldSeconds);
  void RefuseUnexpectedErrors();

  std::filesystem::path _pictures;
  std::vector<std::function<void()>> _starts;
  std::map<std::string, std::function<void(const Step&)>> _taught;
  std::string _log;
  std::vector<std::string> _errors, _allowedErrors;
  uint64_t _seed = 1;
  double _secondsOfLine = 0;
  std::mt19937_64 _chanceOfLine;
  int _framesSinceTraffic = 0;
};

// The steps of a feature. Stands in its own file in app/steps and is known to every walk:
//   const Steps registered([](Walk& walk) { walk.Teach("earn", [](const Step& step) { … }); });
struct Steps {
  explicit Steps(void (*teach)(Walk&));
};

// For steps that expect something: throws when the two differ.
void Expect(const std::string& found, const std::string& wanted);

}  // namespace vexmo::walks
