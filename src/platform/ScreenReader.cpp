#include "platform/ScreenReader.h"

#include <algorithm>
#include <deque>

#include "engine/canvas/Canvas.h"
#include "engine/canvas/InputField.h"
#include "engine/core/Culture.h"
#include "engine/core/DelayedCall.h"
#include "engine/core/Log.h"
#include "engine/input/Input.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/World.h"
#include "platform/Desktop.h"
#include "platform/DeviceFiles.h"
#include "platform/ScreenReaderElement.h"

namespace vexmo::platform {

namespace {

bool IsTyping() { return std::ranges::any_of(World::Get().FindAll<InputField>(), &InputField::IsSelected); }

// Unless something lies over it.
void Press(GameObject& object) {
  const Vector2 centre = object.Transform.WorldBounds().Centre();
  const auto hits = Canvas::HitAll(centre);
  GameObject* taker = pointer::TakerOf<ClickHandler>(&object);
  if (!taker || hits.empty() || pointer::TakerOf<ClickHandler>(&hits.front()->Object()) != taker) return;
  Input::PointerDown(centre);
  Input::PointerUp(centre);
}

// Says one text after another through a speech program, where there is one.
class Voice : public Owner {
 public:
  ~Voice() override {
    if (_speech) _speech->Stop();
  }

  void Say(const std::string& text) {
    Log::Information("Screen reader: {}", text);
    const std::string language = Culture::Name().substr(0, Culture::Name().find('-'));
    if (Program::IsInstalled("espeak-ng"))
      _waiting.push_back({"espeak-ng", "-v", language, "--", text});
    else if (Program::IsInstalled("spd-say"))
      _waiting.push_back({"spd-say", "--wait", "--language", language, "--", text});
    if (!_next.IsPending()) Continue();
  }

  void BeSilent() {
    _waiting.clear();
    if (!_speech || !_speech->IsRunning()) return;
    _speech->Stop();
    // Its speech is made by a service, which goes on.
    if (!Program::IsInstalled("espeak-ng")) _waiting.push_back({"spd-say", "--cancel"});
  }

 private:
  void Continue() {
    if (!_speech || !_speech->IsRunning()) {
      if (_waiting.empty()) return;
      _speech = Program::Start(_waiting.front());
      _waiting.pop_front();
    }
    _next = DelayedCall::After(0.05, {this, &Voice::Continue});
  }

  std::deque<std::vector<std::string>> _waiting;
  std::optional<Program> _speech;
  DelayedCall _next;
};

struct Mode {
  bool isEnabled = false;

  static constexpr auto Fields() { return FieldTable(Field("isEnabled", &Mode::isEnabled)); }
};

class DesktopReader : public ScreenReader {
 public:
  DesktopReader() { DelayedCall::Every(0, 0, {this, &DesktopReader::FollowKeys}); }

  bool IsEnabled() override { return _mode.isEnabled; }
  void SetEnabled(bool isEnabled) override {
    if (isEnabled == _mode.isEnabled) return;
    _mode.isEnabled = isEnabled;
    Remember(File, _mode);
    if (!isEnabled) _voice.BeSilent();
    ModeChanged(isEnabled);
  }

  bool IsActive() override { return _mode.isEnabled && !_isPaused; }
  void Pause() override {
    _isPaused = true;
    StopReading();
  }
  void Resume() override { _isPaused = false; }

  void Speak(const std::string& text) override {
    if (!_mode.isEnabled) return;
    StopReading();
    _voice.Say(text);
  }

  void SetPage(GameObject* page) override { _page = page; }

  void FocusTop() override {
    if (const auto elements = Elements(); !elements.empty()) Focus(*elements.front());
  }

  void Focus(ScreenReaderElement& element) override {
    if (!IsActive()) return;
    _focused = element;
    _voice.BeSilent();
    _voice.Say(element.Words());
    _isReading = true;
    element.Selected();
    ItemRead(element.Object());
  }

  void MoveFocus(int steps) override {
    const auto elements = Elements();
    const auto focused = std::find(elements.begin(), elements.end(), _focused.Get());
    if (focused == elements.end()) return FocusTop();
    const int place = int(focused - elements.begin()) + steps;
    Focus(*elements[std::clamp(place, 0, int(elements.size()) - 1)]);
  }

  ScreenReaderElement* Focused() override { return _focused; }

 private:
  static constexpr std::string_view File = "screen-reader.json";

  std::vector<ScreenReaderElement*> Elements() const {
    auto elements =
        _page ? _page->GetComponentsInChildren<ScreenReaderElement>() : World::Get().FindAll<ScreenReaderElement>();
    std::erase_if(elements, [](const ScreenReaderElement* element) {
      return !element->IsActiveAndEnabled() || !Canvas::IsShown(element->Object()) || element->Words().empty();
    });
    return elements;
  }

  void FollowKeys() {
    if (!IsActive()) return;
    if (Input::WentDown(Key::Tab) || Input::WentDown(Key::Down)) MoveFocus(1);
    if (Input::WentDown(Key::Up)) MoveFocus(-1);
    if (Input::WentDown(Key::Return) && _focused && !_wasTyping) Press(_focused->Object());
    _wasTyping = IsTyping();
  }

  void StopReading() {
    if (std::exchange(_isReading, false)) _voice.BeSilent();
  }

  Mode _mode = Recall<Mode>(File);
  Voice _voice;
  Ref<GameObject> _page;
  Ref<ScreenReaderElement> _focused;
  bool _isPaused = false;
  bool _wasTyping = false;  // in the frame before: the key that ends the typing presses nothing
  bool _isReading = false;  // what is said last is the text of an element
};
}  // namespace

std::unique_ptr<ScreenReader> ScreenReader::Make() { return std::make_unique<DesktopReader>(); }

}  // namespace vexmo::platform
