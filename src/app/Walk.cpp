#include "app/Walk.h"

#include <fmt/format.h>

#include <fstream>
#include <iomanip>
#include <sstream>

#include "engine/Engine.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Text.h"
#include "engine/core/Log.h"
#include "engine/data/Folders.h"
#include "engine/input/Input.h"
#include "engine/net/HttpRequest.h"
#include "engine/objects/World.h"
#include "engine/screen/Screen.h"
#include "platform/ScreenReaderElement.h"

namespace vexmo::app {

namespace {

constexpr double frameLength = 1.0 / 30;

bool IsOnScreen(const GameObject& object) {
  const Vector2 canvas = CanvasSize();
  const Rect seen = Intersection(object.Transform.WorldBounds(), {0, 0, canvas.x, canvas.y});
  return seen.width > 0 && seen.height > 0 && Canvas::IsShown(object);
}

bool ShowsText(const GameObject& object, const std::string& wanted) {
  if (const Text* text = object.GetComponent<Text>();
      text && text->IsActiveAndEnabled() && text->PlainContent() == wanted)
    return true;
  const auto* element = object.GetComponent<platform::ScreenReaderElement>();
  return element && element->IsActiveAndEnabled() && element->SpokenText == wanted;
}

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

double Number(const std::string& word) {
  size_t end = 0;
  const double number = std::stod(word, &end);
  if (end != word.size()) throw std::invalid_argument(word + " is no number");
  return number;
}

}  // namespace

Walk::Walk(const std::filesystem::path& file, std::filesystem::path pictures, std::function<void()> start)
    : _file(file), _pictures(std::move(pictures)), _start(std::move(start)) {
  std::ifstream lines(file);
  if (!lines) throw std::runtime_error("can't read " + file.string());
  std::string text;
  for (int number = 1; std::getline(lines, text); ++number) {
    Step step{number, {}, {}};
    std::istringstream line(text);
    while (line >> std::ws && line.peek() != '#' && line.peek() != EOF) {
      step.isQuoted.push_back(line.peek() == '"');
      line >> std::quoted(step.words.emplace_back());
    }
    if (!step.words.empty()) _steps.push_back(std::move(step));
  }
  TakeClockAndLog();
}

void Walk::TakeClockAndLog() {
  Clock::Use(&_clock);
  Log::SetHandler([this](LogLevel level, std::string_view line) {
    _log.append(line) += '\n';
    if (level != LogLevel::Information) fmt::print(stderr, "{}\n", line);
  });
}

Walk::~Walk() {
  Log::SetHandler({});
  Clock::Use(nullptr);
}

void Walk::Play() {
  PassFrame();
  for (const Step& step : _steps) {
    try {
      Do(step);
    } catch (const std::exception& error) {
      Screen::SavePicture(_pictures / (_file.stem().string() + "-failed.png"));
      throw std::runtime_error(fmt::format("{}:{}: {}", _file.string(), step.line, error.what()));
    }
  }
}

void Walk::Do(const Step& step) {
  const auto& words = step.words;
  const auto word = [&](size_t index) -> const std::string& {
    if (index >= words.size()) throw std::invalid_argument(words[0] + " needs more words");
    return words[index];
  };
  const auto target = [&](size_t index) { return Target{word(index), step.isQuoted[index]}; };
  const std::string& verb = words[0];

  if (verb == "tap") {
    Tap(target(1), 0.05);
  } else if (verb == "hold") {
    Tap(target(1), 1);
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
    const float length = static_cast<float>(Number(word(3)));
    const std::string& side = word(2);
    const Vector2 way{side == "left" ? -length : side == "right" ? length : 0,
                      side == "down" ? -length : side == "up" ? length : 0};
    Drag(target(1), way, verb == "fling");
  } else if (verb == "wait" && word(1) == "for") {
    const bool isWanted = step.isQuoted[2] || word(2) != "no";
    const size_t at = isWanted ? 2 : 3;
    WaitFor(target(at), isWanted, words.size() > at + 1 ? Number(words[at + 1]) : 20);
  } else if (verb == "wait") {
    PassTime(Number(word(1)));
  } else if (verb == "expect") {
    const bool isWanted = step.isQuoted[1] || word(1) != "no";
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
    if (!_start) throw std::invalid_argument("this program can't start again");
    EndProcess();
    TakeClockAndLog();
    if (words.size() > 1) {
      const auto device = Folders::Data().parent_path() / words[1];
      Folders::UseData(device / "data");
      Folders::UseCache(device / "cache");
    }
    _start();
    PassFrame();
  } else {
    throw std::invalid_argument("unknown step " + verb);
  }
}

// Answers from the network come in real time, which the walk grants them while one is under way.
void Walk::PassFrame() {
  HttpRequest::Wait(std::chrono::milliseconds(5));
  _clock.Advance(frameLength);
  RunFrame();
}

void Walk::PassTime(double seconds) {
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

void Walk::Tap(const Target& target, double seconds) {
  const Vector2 place = PlaceOf(target);
  Input::PointerDown(place);
  PassTime(seconds);
  Input::PointerUp(place);
  PassFrame();
}

void Walk::Drag(const Target& target, Vector2 way, bool isFling) {
  const GameObject* object = Find(target.name, target.isText);
  if (!object) throw std::runtime_error(target.name + " is not on the screen");
  const Vector2 start = object->Transform.WorldBounds().Centre();
  const int frames = isFling ? 4 : 15;
  Input::PointerDown(start);
  for (int i = 1; i <= frames; ++i) {
    PassFrame();
    Input::PointerMove(start + way * (static_cast<float>(i) / frames));
  }
  if (!isFling) PassTime(0.2);
  Input::PointerUp(start + way);
  PassFrame();
}

}  // namespace vexmo::app
