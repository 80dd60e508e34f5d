/*
 * Plays steps on the running game. Do looks up the deed taught for a step's first words, carries
 * it out and lets a frame pass, and the waits are loops of such frames. PassFrame joins the two
 * kinds of time: it waits in real time for the network, then moves the game's clock on and runs a
 * frame. Steps objects put their teachers in a common list, from which each new Walk learns its
 * steps.
 */
#include "walks/Walk.h"

#include "engine/Engine.h"
#include "engine/canvas/Canvas.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/input/Input.h"
#include "engine/input/Taps.h"
#include "engine/net/AwaitsAnswer.h"
#include "engine/net/HttpRequest.h"
#include "engine/net/SlowLine.h"
#include "engine/screen/Screen.h"

namespace vexmo::walks {

using namespace std::chrono_literals;

namespace {

constexpr int FramesThatAwaitPushes = 5;

// Made at the first call, so Steps objects can register in whatever order their files are
// initialised, and never deleted, so it lasts until the program ends.
std::vector<void (*)(Walk&)>& Teachers() {
  static auto* teachers = new std::vector<void (*)(Walk&)>;
  return *teachers;
}

Vector2 CentreOf(const GameObject& object) { return object.Transform.WorldBounds().Centre(); }

// Why a finger wouldn't reach it; empty when it would.
std::string Obstacle(GameObject* object) {
  if (!object) return "is not on the screen";
  const auto hits = Canvas::HitAll(CentreOf(*object));
  GameObject* front = hits.empty() ? nullptr : &hits.front()->Object();
  // What counts is that both lead to the same taker of clicks, not that the object itself lies in
  // front.
  if (pointer::TakerOf<ClickHandler>(front) == pointer::TakerOf<ClickHandler>(object)) return "";
  return fmt::format("can't be touched: {} lies there", front ? front->Path() : "nothing");
}

}  // namespace

Steps::Steps(void (*teach)(Walk&)) { Teachers().push_back(teach); }

void Expect(const std::string& found, const std::string& wanted) {
  if (found != wanted) throw std::runtime_error(fmt::format("it is \"{}\", not \"{}\"", found, wanted));
}

// Steps that register after this are unknown to the walk.
Walk::Walk(std::filesystem::path pictures) : _pictures(std::move(pictures)) {
  for (const auto teach : Teachers()) teach(*this);
}

// The handler holds this walk and must not outlive it.
Walk::~Walk() { Log::SetHandler({}); }

void Walk::Play(const std::filesystem::path& file) {
  // Read before the start, so a mistake in the file shows before the game runs.
  const std::vector<Step> steps = ReadSteps(file);
  StartGame();
  Play(steps, file.stem());
}

void Walk::Play(const std::vector<Step>& steps, const std::string& name) {
  for (const Step& step : steps) {
    try {
      Do(step);
      // An allow isn't followed by the check, so several in a row can stand at the beginning
      // before an error from the start is judged.
      if (!step.Has(0, "allow")) RefuseUnexpectedErrors();
    } catch (const std::exception& error) {
      // Taken before the error travels on, while the screen still shows what went wrong.
      SavePicture(name + "-failed");
      throw std::runtime_error(step.place + error.what());
    }
  }
}

void Walk::StartGame() {
  // Clock, chance, log and line are in place before the starts run, so these already use them.
  // Each start takes the next seed: a second one differs from the first, but alike in each run.
  Clock::Use(&Time);
  Random::Seed(_seed++);
  Log::SetHandler([this](LogLevel level, std::string_view line) {
    _log.append(line) += '\n';
    if (level == LogLevel::Error) _errors.emplace_back(line);
    if (level != LogLevel::Information) fmt::print(stderr, "{}\n", line);
  });
  SlowDownLine(_secondsOfLine);
  for (const auto& start : _starts) start();
  Screen::DrawOnlyCaptures();
  PassFrame();
}

void Walk::SlowDownLine(double seconds) {
  _secondsOfLine = seconds;
  SlowLine::Use([this](const std::string& url) {
    // With 2 seconds an answer takes 1 to 3. The delays come from a generator of their own and so
    // don't use up the game's chance.
    if (_secondsOfLine == 0 || url.ends_with("/steer")) return 0.0;
    return _secondsOfLine * std::uniform_real_distribution(0.5, 1.5)(_chanceOfLine);
  });
}

void Walk::Seed(uint64_t seed) {
  Random::Seed(seed);
  // After Seed(7) the running game has 7, and the next start gets 8.
  _seed = seed + 1;
}

std::vector<std::string> Walk::TakeUnexpectedErrors() {
  // An error is excused when it contains one of the allowed texts. The list is emptied on return,
  // so no error is reported twice.
  std::erase_if(_errors, [&](const std::string& error) {
    return std::ranges::any_of(_allowedErrors, [&](const std::string& text) { return error.find(text) != error.npos; });
  });
  return std::exchange(_errors, {});
}

void Walk::RefuseUnexpectedErrors() {
  if (const auto errors = TakeUnexpectedErrors(); !errors.empty())
    throw std::runtime_error("the game logged an error: " + errors.front());
}

void Walk::Teach(const std::string& beginning, std::function<void(const Step&)> deed) {
  if (!_taught.emplace(beginning, std::move(deed)).second) throw std::logic_error("two steps begin with " + beginning);
}

void Walk::Amend(const std::string& beginning,
                 std::function<void(const Step&, const std::function<void(const Step&)>&)> deed) {
  // The added spaces make whole words match: "wait" covers "wait for" but not "waiting".
  // Amendments stack up: the latest runs first and is handed the one before it.
  for (auto& [words, taught] : _taught)
    if ((words + " ").starts_with(beginning + " "))
      taught = [deed, former = taught](const Step& step) { deed(step, former); };
}

void Walk::Do(const std::string& lines) {
  for (const Step& step : ParseSteps(lines)) {
    try {
      Do(step);
    } catch (const std::exception& error) {
      // When a step of a file gets here, Play puts that step's place in front, so the message
      // names both lines.
      throw std::runtime_error(step.place + error.what());
    }
  }
}

void Walk::Do(const Step& step) {
  const bool hasSecondWord = step.words.size() > 1 && !step.isQuoted[1];
  // Two words are tried before one, so "wait for" wins over "wait". A quoted second word is never
  // part of the name.
  auto taught = _taught.find(hasSecondWord ? step.words[0] + " " + step.words[1] : step.words[0]);
  if (taught == _taught.end()) taught = _taught.find(step.words[0]);
  if (taught == _taught.end()) throw std::invalid_argument("unknown step " + step.words[0]);
  _framesSinceTraffic = 0;  // it may steer the server
  const bool isPatient = step.Has(0, "expect") && _secondsOfLine > 0;
  // If patience was in vain, the deed is done once more outside the catch, so that its own message
  // comes through.
  if (!isPatient || !AwaitSuccess([&] { taught->second(step); })) taught->second(step);
  PassFrame();
}

// On a fast line every answer has come by now.
bool Walk::AwaitSuccess(const std::function<void()>& deed) {
  constexpr double momentToShowAnswer = 0.2;
  // Only a runtime_error means "not yet". A badly written step throws invalid_argument, which is a
  // logic_error and ends the wait at once.
  const auto succeeds = [&] {
    try {
      deed();
      return true;
    } catch (const std::runtime_error&) {
      return false;
    }
  };
  return WaitUntil(succeeds, momentToShowAnswer);
}

// Nobody knows whether a push is coming, so it gets a moment of real time after whatever may have caused one.
void Walk::AwaitNetwork() {
  for (; !IsServerFrozen && AwaitsAnswer(); _framesSinceTraffic = 0) HttpRequest::Wait(5ms);
  // Each wait for an answer and each step sets the count back to 0, so the next five frames wait 2
  // ms each and later ones not at all.
  if (_framesSinceTraffic++ < FramesThatAwaitPushes) HttpRequest::Wait(2ms);
}

void Walk::PassFrame(double seconds) {
  AwaitNetwork();
  Time.Advance(seconds);
  RunFrame();
}

void Walk::PassTime(double seconds) {
  // Half a frame is taken off so that rounding can't add one: 0.1 seconds end at 0.083, which the
  // third frame passes.
  for (const double end = Time.SinceStart() + seconds - FrameLength / 2; Time.SinceStart() < end;) PassFrame();
}

void Walk::PassQuietTime(double seconds) {
  if (_secondsOfLine == 0) return PassTime(seconds);
  // A wait for what never comes uses up its seconds, and WaitUntil adds the frames in which an
  // answer was held back.
  WaitUntil([] { return false; }, seconds);
}

bool Walk::WaitUntil(const std::function<bool()>& isSo, double seconds) {
  constexpr int mostAnswersInARow = 15;
  // The end moves on by a frame for each frame in which an answer is held back, but not beyond
  // this: 20 seconds on a line of 2 end after 50 at the latest.
  const double last = Time.SinceStart() + seconds + mostAnswersInARow * _secondsOfLine;
  // The question comes before the look at the clock, so it is asked at least once, even with 0
  // seconds.
  for (double end = Time.SinceStart() + seconds; !isSo(); PassFrame()) {
    if (Time.SinceStart() >= std::min(end, last)) return false;
    if (SlowLine::HoldsAnswer()) end += FrameLength;
  }
  return true;
}

bool Walk::CanTouch(GameObject* object) { return Obstacle(object).empty(); }

void Walk::Tap(const Target& target, double heldSeconds) {
  TapWhenReady(
      target.name, [&] { return target.Find(); }, heldSeconds);
}

void Walk::Tap(GameObject& object) {
  TapWhenReady(
      object.Path(), [held = Ref<GameObject>(object)] { return held.Get(); }, 0.05);
}

void Walk::TapWhenReady(const std::string& name, const std::function<GameObject*()>& find, double heldSeconds) {
  // The object is looked up anew at each check, as it may change between frames.
  const auto isReachable = [&] { return Obstacle(find()).empty() && Taps::WouldCount(CentreOf(*find())); };
  std::optional<Vector2> last;
  const auto rests = [&] {
    if (!isReachable()) return false;
    const Vector2 place = CentreOf(*find());
    // At rest means the same place at two checks in a row. The first has nothing to compare with
    // and fails.
    return std::exchange(last, place) == place;
  };
  if (WaitUntil(isReachable)) WaitUntil(rests, 1);  // some things never rest
  // Asked again, because frames have passed since it was last reachable and something may have
  // moved in front.
  if (const std::string obstacle = Obstacle(find()); !obstacle.empty()) throw std::runtime_error(name + " " + obstacle);
  TapAt(CentreOf(*find()), heldSeconds);
}

void Walk::TapAt(Vector2 place, double heldSeconds) {
  Input::PointerDown(place);
  // Frames run between press and release, so the game sees the finger held. The release is left to
  // the next frame, which after a step is the one in Do.
  PassTime(heldSeconds);
  Input::PointerUp(place);
}

void Walk::SavePicture(const std::string& name) const { Screen::SavePicture(_pictures / (name + ".png")); }

}  // namespace vexmo::walks
