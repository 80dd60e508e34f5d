/*
 * Reads the canvas aloud on a desktop and lets the keyboard move through it. DesktopReader looks
 * again and again: it first keeps to the item that was read, then takes keys and typing, and
 * lastly seeks a new place when the old one has been gone for a second. Whatever it settles on
 * goes through Focus, which notes what is read and gives the words to Voice. Voice queues the
 * texts and runs one speech program at a time. Pause holds back this reading, but Speak still gets
 * through while the reader is enabled.
 */
#include "platform/ScreenReader.h"

#include <algorithm>
#include <deque>

#include "engine/canvas/Canvas.h"
#include "engine/canvas/InputField.h"
#include "engine/core/Clock.h"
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

InputField* TypedField() {
  const auto fields = World::Get().FindAll<InputField>();
  const auto found = std::ranges::find_if(fields, &InputField::IsSelected);
  return found == fields.end() ? nullptr : *found;
}

// False when that does nothing, or something lies over it.
bool Press(GameObject& object) {
  const Vector2 centre = object.Transform.WorldBounds().Centre();
  const auto hits = Canvas::HitAll(centre);
  GameObject* taker = pointer::TakerOf<ClickHandler>(&object);
  // The click below goes to whatever lies on top at the centre, so that must lead to the same
  // taker, or the press would land on something else.
  if (!taker || hits.empty() || pointer::TakerOf<ClickHandler>(&hits.front()->Object()) != taker) return false;
  if (const auto* control = taker->GetComponent<Control>(); control && !control->Reacts()) return false;
  Input::PointerDown(centre);
  Input::PointerUp(centre);
  return true;
}

// Says one text after another through a speech program, where there is one.
class Voice : public Owner {
 public:
  ~Voice() override {
    if (_speech) _speech->Stop();
  }

  void Say(const std::string& text, bool isElement) {
    Log::Information("Screen reader: {}", text);
    // The part before the hyphen: "en-US" gives "en". Without a hyphen, find answers npos and
    // substr keeps the whole name.
    const std::string language = Culture::Name().substr(0, Culture::Name().find('-'));
    // The "--" ends the options, so a text that begins with a hyphen isn't taken for one. With
    // neither program installed, the text only reaches the log.
    if (Program::IsInstalled("espeak-ng"))
      _waiting.push_back({{"espeak-ng", "-v", language, "--", text}, isElement});
    else if (Program::IsInstalled("spd-say"))
      _waiting.push_back({{"spd-say", "--wait", "--language", language, "--", text}, isElement});
    if (!_next.IsPending()) Continue();
  }

  void BeSilent() {
    // Cleared first, because StopSpeech may queue a cancel command that has to stay.
    _waiting.clear();
    StopSpeech();
  }
  void StopReading() {
    // Told texts keep their place in the queue; only what is read by the way gives way.
    std::erase_if(_waiting, &Saying::isElement);
    if (_isElement) StopSpeech();
  }

 private:
  struct Saying {
    std::vector<std::string> command;
    bool isElement;  // read by the way, and not told
  };

  void StopSpeech() {
    if (!_speech || !_speech->IsRunning()) return;
    _speech->Stop();
    // Its speech is made by a service, which goes on.
    if (!Program::IsInstalled("espeak-ng")) _waiting.push_front({{"spd-say", "--cancel"}, false});
  }

  void Continue() {
    // Looks every 0.05 seconds whether the program has ended, and then starts the next text. With
    // nothing running and nothing waiting it stops looking, until Say calls it again.
    if (!_speech || !_speech->IsRunning()) {
      if (_waiting.empty()) return;
      _speech = Program::Start(_waiting.front().command);
      _isElement = _waiting.front().isElement;
      _waiting.pop_front();
    }
    _next = DelayedCall::After(0.05, {this, &Voice::Continue});
  }

  std::deque<Saying> _waiting;
  std::optional<Program> _speech;
  bool _isElement = false;  // is being said
  DelayedCall _next;
};

// Which part of which item an element is.
struct ItemPart {
  std::string item;  // empty for what belongs to none
  std::ptrdiff_t part = 0;

  static GameObject* ItemOf(const ScreenReaderElement& element) {
    GameObject* above = &element.Object();
    while (above && !above->GetComponent<SpokenItem>()) above = above->Parent();
    return above;
  }
  static ItemPart Of(const ScreenReaderElement* element) {
    const GameObject* const item = ItemOf(*element);
    if (!item) return {};
    const auto parts = item->GetComponentsInChildren<ScreenReaderElement>(true);
    // An item's id and the element's index within it identify a part even when another object
    // comes to show the same item. The third element of item "a" gives {"a", 2}.
    return {item->GetComponent<SpokenItem>()->ItemId(), std::ranges::find(parts, element) - parts.begin()};
  }
  bool operator==(const ItemPart&) const = default;
};

struct Mode {
  bool isEnabled = false;

  static constexpr auto Fields() { return FieldTable(Field("isEnabled", &Mode::isEnabled)); }
};

class DesktopReader : public ScreenReader {
 public:
  DesktopReader() { DelayedCall::Every(0, 0, {this, &DesktopReader::Follow}); }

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
    _voice.StopReading();
  }
  void Resume() override { _isPaused = false; }

  void Speak(const std::string& text) override {
    if (!_mode.isEnabled) return;
    // A told text cuts off the reading by the way, but lines up behind other told texts.
    _voice.StopReading();
    _voice.Say(text, false);
  }

  void SetPage(GameObject* page) override {
    if (page == _page.Get()) return;
    _page = page;
    if (page) Enter(*page);
  }

  void FocusTop() override {
    if (const auto elements = Elements(); !elements.empty()) Focus(*elements.front());
  }

  void Enter(GameObject& view) override {
    if (std::exchange(_entered, view) == &view) return;  // it was only covered for a while
    // Something inside the view already has the focus, so that place is kept.
    if (_focused && IsWithin(_focused->Object(), view)) return;
    _focused = nullptr;
    _place = view;
    // With -1 here the test in Follow becomes now > 0, so a place is sought without the usual wait
    // of a second.
    _lastStood = -Change;
  }

  void Focus(ScreenReaderElement& element) override {
    if (!IsActive()) return;
    // Moving to another element ends the typing in a field; reading the field itself doesn't.
    if (InputField* typed = TypedField(); typed && &typed->Object() != &element.Object()) typed->Deselect();
    _focused = element;
    // Place, part and words are noted so that Follow can tell later what has moved, gone or
    // changed.
    _place = element.Object();
    _part = ItemPart::Of(&element);
    _words = element.Words();
    _voice.StopReading();
    _voice.Say(_words, true);
    element.Selected();
    ItemRead(element.Object());
  }

  void MoveFocus(int steps) override {
    const auto elements = Elements();
    const auto focused = std::find(elements.begin(), elements.end(), _focused.Get());
    // This also catches an empty list, for which the clamp below would have an upper bound of -1.
    if (focused == elements.end()) return FocusTop();
    const int place = int(focused - elements.begin()) + steps;
    // Stops at both ends: at index 4 of 5 elements, a step of 1 gives 5, which becomes 4, and the
    // last element is read again.
    Focus(*elements[std::clamp(place, 0, int(elements.size()) - 1)]);
  }

  ScreenReaderElement* Focused() override { return _focused; }

 private:
  static constexpr std::string_view File = "screen-reader.json";
  static constexpr double Change = 1;  // so long something else may take to come

  // Those below an object, or all.
  static std::vector<ScreenReaderElement*> ElementsOf(const GameObject* whole) {
    auto elements =
        whole ? whole->GetComponentsInChildren<ScreenReaderElement>() : World::Get().FindAll<ScreenReaderElement>();
    std::erase_if(elements, [](const ScreenReaderElement* element) { return !IsRead(*element); });
    return elements;
  }
  static bool IsRead(const ScreenReaderElement& element) {
    return element.IsActiveAndEnabled() && Canvas::IsShown(element.Object()) && !element.Words().empty();
  }
  std::vector<ScreenReaderElement*> Elements() const { return ElementsOf(_page); }

  static bool IsWithin(const GameObject& object, const GameObject& whole) {
    const GameObject* above = &object;
    while (above && above != &whole) above = above->Parent();
    return above;
  }
  bool IsOnPage(const GameObject& object) const { return !_page || IsWithin(object, *_page); }

  void Follow() {
    if (!_mode.isEnabled && Input::WentDown(Key::Tab)) InputField::EnterFirst();  // else that key moves the reader on
    if (!IsActive()) return;
    FollowItem();
    FollowKeys();
    FollowTyping();
    const double now = Clock::UnscaledTime();
    // While this holds, the last time moves along with the clock. Only more than a second without
    // it leads to FindPlace, which bridges short gaps while a view changes.
    if (_typed || (_focused && IsOnPage(_focused->Object()) && IsRead(*_focused))) {
      _lastStood = now;
      // New words are read if they come within a second of a press, but later changes stay silent,
      // so a running countdown isn't repeated all the time. Without typing, the test above has
      // made sure that something is focused.
      if (now < _pressed + 1 && !_typed && _focused->Words() != _words) Focus(*_focused);
    } else if (now > _lastStood + Change) {
      FindPlace();
      _pressed = now;
    }
  }

  // What it stood on has gone, or is covered: it reads what has come there, or the new page.
  void FindPlace() {
    // Climbs from the old place towards the page and takes the first level that still has
    // something to read, so the reader stays as near as it can.
    for (const GameObject* part = _place.Get(); part && IsOnPage(*part); part = part->Parent())
      if (const auto elements = ElementsOf(part); !elements.empty()) return Focus(*elements.front());
    FocusTop();
  }

  void FollowItem() {
    // What belongs to no item has no id to search for and is left to the timed search in Follow.
    if (!_focused || _part.item.empty()) return;
    const bool isRead = IsRead(*_focused);
    if (isRead && ItemPart::Of(_focused) == _part) return;
    const auto elements = Elements();
    // The same item may now be shown by another object, for instance after a list was sorted, and
    // the reader moves along with it.
    if (const auto now = std::ranges::find(elements, _part, &ItemPart::Of); now != elements.end()) return Focus(**now);
    // Neither the item nor the old element can be read now, so the wait in Follow decides.
    if (!isRead) return;
    _place = ItemPart::ItemOf(*_focused);  // it has gone, and another one stands there
    FindPlace();
  }

  void FollowKeys() {
    const bool goesOn = Input::WentDown(Key::Tab) || Input::WentDown(Key::Down), goesBack = Input::WentDown(Key::Up);
    const bool presses = Input::WentDown(Key::Return) && !_typed;
    // A key silences told texts too, so that its own result is heard at once.
    if (goesOn || goesBack || presses) _voice.BeSilent();
    if (goesOn) MoveFocus(1);
    if (goesBack) MoveFocus(-1);
    if (!presses || !_focused) return;
    // A press that goes through opens the second in which changed words are read; one that doesn't
    // has the element read again.
    if (Press(_focused->Object()))
      _pressed = Clock::UnscaledTime();
    else
      Focus(*_focused);
  }

  // A field is read as its typing begins and ends.
  void FollowTyping() {
    InputField* const typed = TypedField();
    const Ref<InputField> before = std::exchange(_typed, typed);
    if (before == typed) return;
    const InputField* const changed = typed ? typed : before.Get();
    auto* const element = changed ? changed->GetComponent<ScreenReaderElement>() : nullptr;
    // At the end of typing, the field is read only if it still has the focus. Otherwise the
    // Deselect in Focus would pull the reader back from the element it has just moved to.
    if (element && (typed || _focused == element)) Focus(*element);
  }

  Mode _mode = Recall<Mode>(File);
  Voice _voice;
  Ref<GameObject> _page, _entered;
  Ref<ScreenReaderElement> _focused;
  Ref<GameObject> _place;  // where it stands, or shall
  ItemPart _part;          // that was read there
  std::string _words;      // that were read there
  double _pressed = -1;    // when it was, or took another's place: either may give it other words
  double _lastStood = 0;
  Ref<InputField> _typed;  // in the frame before: the key that ends the typing presses nothing
  bool _isPaused = false;
};
}  // namespace

std::unique_ptr<ScreenReader> ScreenReader::Make() { return std::make_unique<DesktopReader>(); }

}  // namespace vexmo::platform
