/*
 * Plays a text file of steps against the game by feeding it input and looking for objects on the
 * screen. Read first flattens the file, and those it names by `do`, into one list. Play then
 * starts the game and offers each step to the taught deeds before the built-in ones in Do.
 * Whatever takes time goes through PassFrame, the one place where the walk's clock advances.
 */
#include "app/Walk.h"

#include <fmt/format.h>

#include <fstream>
#include <iomanip>
#include <sstream>

#include "engine/Engine.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Text.h"
#include "engine/core/Log.h"
#include "engine/core/Strings.h"
#include "engine/data/Folders.h"
#include "engine/input/Input.h"
#include "engine/net/HttpRequest.h"
#include "engine/objects/World.h"
#include "engine/screen/Screen.h"
#include "platform/ScreenReaderElement.h"

namespace vexmo::app {

namespace {

constexpr double frameLength = 1.0 / 30;

// A part within the canvas is enough, but an object without area never counts.
bool IsOnScreen(const GameObject& object) {
  const Vector2 canvas = CanvasSize();
  const Rect seen = Intersection(object.Transform.WorldBounds(), {0, 0, canvas.x, canvas.y});
  return seen.width > 0 && seen.height > 0 && Canvas::IsShown(object);
}

// The whole text has to match: "Play" doesn't find "Play again".
bool ShowsText(const GameObject& object, const std::string& wanted) {
  if (const Text* text = object.GetComponent<Text>();
      text && text->IsActiveAndEnabled() && text->PlainContent() == wanted)
    return true;
  const auto* element = object.GetComponent<platform::ScreenReaderElement>();
  return element && element->IsActiveAndEnabled() && element->SpokenText == wanted;
}

// A name with a slash is compared with the end of the path, from a whole name on: Row/Button fits
// List/Row/Button but not List/BigRow/Button.
bool IsNamed(const GameObject& object, const std::string& name) {
  if (name.find('/') == name.npos) return object.Name == name;
  return object.Path().ends_with("/" + name);
}

GameObject* Find(const std::string& name, bool isText) {
  GameObject* found = nullptr;
  for (GameObject* root : World::Get().Roots()) {
    if (!root->IsActive()) continue;
    root->ForEachBelow(
        [&](GameObject& object) {
          const bool isMeant = isText ? ShowsText(object, name) : IsNamed(object, name);
          if (isMeant && IsOnScreen(object)) found = &object;  // the last one drawn lies in front
        },
        false);
  }
  return found;
}

}  // namespace

// The message can use words[0] because Read drops lines without words.
const std::string& Walk::Step::Word(size_t index) const {
  if (index >= words.size()) throw std::invalid_argument(words[0] + " needs more words");
  return words[index];
}

double Walk::Step::Number(size_t index) const {
  size_t end = 0;
  // stod stops at the first character that doesn't fit, so for "2s" end is 1 while the word has 2
  // characters, and the word is refused.
  const double number = std::stod(Word(index), &end);
  if (end != words[index].size()) throw std::invalid_argument(words[index] + " is no number");
  return number;
}

Walk::Walk(const std::filesystem::path& file, std::filesystem::path pictures)
    : _file(file), _pictures(std::move(pictures)) {
  Read(file, {});
}

void Walk::Read(const std::filesystem::path& file, const Step& caller) {
  std::ifstream lines(file);
  if (!lines) throw std::runtime_error("can't read " + file.string());
  std::string text;
  for (int number = 1; std::getline(lines, text); ++number) {
    // The caller's place comes first, so an error inside a steps file names the whole chain of
    // lines that led there.
    Step step{fmt::format("{}{}:{}: ", caller.place, file.string(), number), {}, {}};
    std::istringstream line(text);
    while (line >> std::ws && line.peek() != '#' && line.peek() != EOF) {
      step.isQuoted.push_back(line.peek() == '"');
      std::string& word = step.words.emplace_back();
      line >> std::quoted(word);
      // In `do log-in Ada secret` the words from index 2 on are arguments, so Ada replaces $1 and
      // secret $2. This happens after the line is split, so an argument with spaces stays one
      // word.
      for (size_t i = 2; i < caller.words.size(); ++i) word = Replace(word, fmt::format("${}", i - 1), caller.words[i]);
    }
    if (step.words.empty()) continue;
    // Steps files are looked for beside the walk itself, also when one of them calls another.
    if (step.words[0] == "do")
      Read(_file.parent_path() / "steps" / (step.Word(1) + ".steps"), step);
    else
      _steps.push_back(std::move(step));
  }
}

// Clock and log are set before the starts run, so that these already use them. `restart` comes
// here again, and the log keeps its earlier lines.
void Walk::StartGame() {
  Clock::Use(&_clock);
  Log::SetHandler([this](LogLevel level, std::string_view line) {
    _log.append(line) += '\n';
    if (level != LogLevel::Information) fmt::print(stderr, "{}\n", line);
  });
  for (const auto& start : _starts) start();
  PassFrame();
}

// The clock in use and the log handler both point into this object, so they have to be let go
// before its members are.
Walk::~Walk() {
  Log::SetHandler({});
  Clock::Use(nullptr);
}

void Walk::Play() {
  StartGame();
  for (const Step& step : _steps) {
    try {
      if (!DoTaught(step)) Do(step);
    } catch (const std::exception& error) {
      std::filesystem::create_directories(_pictures);
      Screen::SavePicture(_pictures / (_file.stem().string() + "-failed.png"));
      throw std::runtime_error(step.place + error.what());
    }
  }
}

bool Walk::DoTaught(const Step& step) {
  // Two words are tried before one: `type mail` can be taught while `type "mail"` stays the
  // built-in step, and `earn 5 stars` falls back from "earn 5" to "earn".
  const bool hasSecondWord = step.words.size() > 1 && !step.isQuoted[1];
  auto taught = _taught.find(hasSecondWord ? step.words[0] + " " + step.words[1] : step.words[0]);
  if (taught == _taught.end()) taught = _taught.find(step.words[0]);
  if (taught == _taught.end()) return false;
  taught->second(step);
  PassFrame();
  return true;
}

void Walk::Do(const Step& step) {
  const auto& words = step.words;
  const auto word = [&](size_t index) -> const std::string& { return step.Word(index); };
  // Quotes decide what is looked for: a quoted word is a text or spoken label, a bare one an
  // object's name or path.
  const auto target = [&](size_t index) { return Target{word(index), step.isQuoted[index]}; };
  const std::string& verb = words[0];

  if (verb == "tap" && word(1) == "beside" && !step.isQuoted[1]) {
    Tap({CanvasSize().x / 2, CanvasSize().y - 100}, 0.05);
  } else if (verb == "tap") {
    Tap(PlaceOf(target(1)), 0.05);
  } else if (verb == "hold") {
    Tap(PlaceOf(target(1)), 1);
  } else if (verb == "type") {
    Input::Typed(word(1));
    PassFrame();
  } else if (verb == "erase") {
    Input::KeyDown(KeyPress{Key::A, false, true});
    Input::KeyDown(Key::Backspace);
    PassFrame();
  } else if (verb == "press") {
    if (word(1) != "back" && word(1) != "enter") throw std::invalid_argument("no key is named " + word(1));
    Input::KeyDown(word(1) == "back" ? Key::Escape : Key::Return);
    PassFrame();
  } else if (verb == "drag" || verb == "fling") {
    const float length = static_cast<float>(step.Number(3));
    const std::string& side = word(2);
    // Upwards is positive: `drag List up 800` gives (0, 800), and `left 300` gives (-300, 0).
    const auto towards = [&](const char* name) { return side == name ? length : 0; };
    const Vector2 way{towards("right") - towards("left"), towards("up") - towards("down")};
    Drag(target(1), way, verb == "fling");
  } else if (verb == "wait" && word(1) == "for") {
    // In `wait for no "Your move" 5` the target is word 3 and the time word 4; without the bare
    // `no` each stands one earlier.
    const bool isWanted = step.isQuoted[2] || word(2) != "no";
    const size_t at = isWanted ? 2 : 3;
    WaitFor(target(at), isWanted, words.size() > at + 1 ? step.Number(at + 1) : 20);
  } else if (verb == "wait") {
    PassTime(step.Number(1));
  } else if (verb == "expect" && word(1) == "quit" && !step.isQuoted[1]) {
    if (!Screen::IsQuitting()) throw std::runtime_error("the game goes on");
  } else if (verb == "expect") {
    const bool isWanted = step.isQuoted[1] || word(1) != "no";
    // With 0 seconds WaitFor looks once and lets no frame pass.
    WaitFor(target(isWanted ? 1 : 2), isWanted, 0);
  } else if (verb == "picture") {
    std::filesystem::create_directories(_pictures);
    Screen::SavePicture(_pictures / (word(1) + ".png"));
  } else if (verb == "size") {
    int width = 0, height = 0;
    if (std::sscanf(word(1).c_str(), "%dx%d", &width, &height) != 2) throw std::invalid_argument("no size: " + word(1));
    Screen::Resize(width, height);
    PassFrame();
  } else if (verb == "log") {
    if (_log.find(word(1)) == _log.npos) throw std::runtime_error("never logged: " + word(1));
  } else if (verb == "restart") {
    // The old game ends before the folders change, so that its end still belongs to the old
    // device.
    EndProcess();
    if (words.size() > 1) {
      const auto device = Folders::Data().parent_path() / words[1];
      Folders::UseData(device / "data");
      Folders::UseCache(device / "cache");
    }
    StartGame();
  } else {
    throw std::invalid_argument("unknown step " + verb);
  }
}

// Transfers that the program doesn't wait for get a moment of real time all the same.
void Walk::PassFrame() {
  do HttpRequest::Wait(std::chrono::milliseconds(5));
  while (_awaitsAnswer());
  _clock.Advance(frameLength);
  RunFrame();
}

void Walk::PassTime(double seconds) {
  // Half a frame is taken off because sums of 1/30 aren't exact. For 2 seconds the loop ends after
  // 60 frames, even if their sum falls a hair short of 2.
  for (const double end = _clock.SinceStart() + seconds - frameLength / 2; _clock.SinceStart() < end;) PassFrame();
}

void Walk::WaitFor(const Target& target, bool isWanted, double seconds) {
  const double end = _clock.SinceStart() + seconds;
  while ((Find(target.name, target.isText) != nullptr) != isWanted) {
    if (_clock.SinceStart() >= end)
      throw std::runtime_error(target.name + (isWanted ? " is not on the screen" : " is still on the screen"));
    PassFrame();
  }
}

// Gives the target's centre, but only if a touch there would reach it. The object in front may be
// another one, such as a label on a button, as long as the same ClickHandler takes the touch for
// both.
Vector2 Walk::PlaceOf(const Target& target) {
  GameObject* object = Find(target.name, target.isText);
  if (!object) throw std::runtime_error(target.name + " is not on the screen");
  const Vector2 place = object->Transform.WorldBounds().Centre();
  const auto hits = Canvas::HitAll(place);
  GameObject* front = hits.empty() ? nullptr : &hits.front()->Object();
  if (pointer::TakerOf<ClickHandler>(front) != pointer::TakerOf<ClickHandler>(object))
    throw std::runtime_error(
        fmt::format("{} can't be touched: {} lies there", target.name, front ? front->Path() : "nothing"));
  return place;
}

void Walk::Tap(Vector2 place, double seconds) {
  Input::PointerDown(place);
  PassTime(seconds);
  Input::PointerUp(place);
  PassFrame();
}

void Walk::Drag(const Target& target, Vector2 way, bool isFling) {
  const GameObject* object = Find(target.name, target.isText);
  if (!object) throw std::runtime_error(target.name + " is not on the screen");
  const Vector2 start = object->Transform.WorldBounds().Centre();
  // A drag takes 15 frames, half a second, and a fling 4. The last move lands exactly on the end:
  // a fling over 800 goes 200 a frame.
  const int frames = isFling ? 4 : 15;
  Input::PointerDown(start);
  for (int i = 1; i <= frames; ++i) {
    PassFrame();
    Input::PointerMove(start + way * (static_cast<float>(i) / frames));
  }
  // Resting before the release lets the speed die down, so that a drag doesn't end as a fling.
  if (!isFling) PassTime(0.2);
  Input::PointerUp(start + way);
  PassFrame();
}

}  // namespace vexmo::app
