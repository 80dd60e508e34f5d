/*
 * Turns presses, keys and an input method's text into edits of a TextEditor, which holds the
 * value, caret and selection. Typing, keys and dragging change it within Edit, which then calls
 * Show to rewrite the text below and tells the listeners if the value differs. What is shown
 * differs from the value by dots for a password and by the text being composed, so InShown and
 * PlaceAt convert places between the two. While the field has the focus, LateUpdate slides the
 * text so that the caret stays in its window. OnFocusLost ends the typing and reports the reason
 * kept in _ending.
 */
#include "engine/canvas/InputField.h"

#include <SDL_keyboard.h>
#include <unicode/uchar.h>

#include "engine/core/Clock.h"
#include "engine/core/Strings.h"
#include "engine/input/Clipboard.h"
#include "engine/objects/Register.h"
#include "engine/objects/World.h"
#include "engine/screen/Screen.h"

namespace vexmo {

namespace {
constexpr std::string_view Dot = "•";

// What ends with a line, such as a copied password, gets no blank there.
std::string InOneLine(const std::string& text) {
  // With nothing but line breaks, the search gives npos, and npos + 1 wraps to 0, so the result is
  // empty.
  return Replace(text.substr(0, text.find_last_not_of("\r\n") + 1), "\n", " ");
}

// In the order of the tree, round and round, among those that a finger could reach.
InputField* FieldAfter(const InputField* field, bool isBackwards) {
  auto fields = World::Get().FindAll<InputField>();
  if (isBackwards) std::ranges::reverse(fields);
  // Puts the given field first and its neighbour second. Backwards from B among A, B, C: reversed
  // C B A, rotated B A C, so A is tried next.
  if (field) std::ranges::rotate(fields, std::ranges::find(fields, field));
  for (InputField* each : fields) {
    const GameObject* hit = Input::HitAt(each->Transform().WorldBounds().Centre());
    // What lies on top at the field's centre must belong to the field, so one that is covered
    // there is passed over.
    if (each != field && each->IsInteractable && hit && hit->GetComponentInParents<InputField>() == each) return each;
  }
  return nullptr;
}
}  // namespace

// Caret, selection and the line below what is being composed, in the space of the field's text.
class InputMarks : public Graphic {
 public:
  Ref<InputField> Field;

  Rect DrawnArea() const override { return Field ? Field->TextComponent().DrawnArea() : Graphic::DrawnArea(); }

  void Draw(Painter& painter) override {
    if (!Field || !Field->IsSelected()) return;
    const Text& text = Field->TextComponent();
    const TextEditor& editor = Field->_editor;
    const vexmo::Colour ink = text.Colour();
    for (const Rect& area :
         text.AreasOf(Field->InShown(editor.SelectionStart()), Field->InShown(editor.SelectionEnd())))
      painter.Fill(area, ink.WithAlpha(0.25f));
    // InShown gives the caret's place before the composed text, so its length is added to get
    // behind it.
    const size_t caret = Field->InShown(editor.Caret());
    for (const Rect& area : text.AreasOf(caret, caret + Field->_composing.size()))
      painter.Fill({area.x, area.y, area.width, 3}, ink);
    const double shown = Clock::UnscaledTime() - Field->_lastEdit;
    // On for the first half of each second since the last edit: 2.3 s draws the caret, 2.7 s
    // doesn't. Edit resets the time, so the caret stays visible while someone types.
    if (std::fmod(shown, 1.0) > 0.5) return;
    const Rect place = text.CaretAt(caret + Field->_composing.size());
    painter.Fill({place.x - 1.5f, place.y, 3, place.height}, ink);
  }
};

void InputField::Awake() {
  _text->HasMarkup = false;
  _text->Wraps = IsMultiLine;
  _restingPlace = _text->Transform().AnchoredPosition;
  _editor.Accepts = {this,
                     [this](const std::string& before, char32_t character) { return Accepts(before, character); }};
  // A value that was set before Awake wins over the content the text came with.
  if (_editor.Value().empty()) _editor.SetValue(_text->Content);
  GameObject& marks = GameObject::Make("Marks", &_text->Object());
  // With the same pivot and extent as the text, the marks can draw the text's own coordinates
  // unchanged.
  marks.Transform.Pivot = _text->Transform().Pivot;
  marks.Transform.StretchOverParent();
  auto& drawn = marks.AddComponent<InputMarks>();
  drawn.Field = this;
  drawn.SetTakesTouches(false);
  Show();
}

bool InputField::Accepts(const std::string& before, char32_t character) const {
  const auto point = static_cast<UChar32>(character);
  // A line break is a control character too, so it is decided apart from the others.
  if (character == '\n' ? !IsMultiLine : u_charType(point) == U_CONTROL_CHAR) return false;
  if (ContentType == ContentType::Alphanumeric && !u_isalnum(point)) return false;
  if (ContentType == ContentType::EmailAddress) {
    constexpr std::string_view marks = "@.!#$%&'*+-/=?^_`{|}~";
    // The cast keeps only the low byte: without the check for ASCII, U+0140 would become 0x40 and
    // pass as '@'.
    const bool isMark = character < 128 && marks.find(static_cast<char>(character)) != marks.npos;
    if (!isMark && !u_isalnum(point)) return false;
    // Leaves out the selection, which the new character replaces: in "a@b" with the '@' selected,
    // another '@' may be typed.
    const bool isSecond = (before + Value().substr(_editor.SelectionEnd())).find('@') != std::string::npos;
    if (character == '@' && isSecond) return false;
  }
  return !AcceptsCharacter || AcceptsCharacter(before, character);
}

void InputField::SetValueSilently(std::string value) {
  _editor.SetValue(std::move(value));
  _composing.clear();
  Show();
}

void InputField::SetValue(std::string value) {
  if (value == Value()) return;
  SetValueSilently(std::move(value));
  OnValueChanged(Value());
}

// The copy is needed because Value() refers to the editor's own string. The limit is set anew each
// time since CharacterLimit may change at any moment; a negative one counts as none. Listeners are
// told last, once for the whole change, when value and shown text already agree.
template <class Change>
void InputField::Edit(const Change& change) {
  const std::string before = Value();
  _editor.Limit = static_cast<size_t>(std::max(0, CharacterLimit));
  change();
  _lastEdit = Clock::UnscaledTime();
  Show();
  if (Value() != before) OnValueChanged(Value());
}

void InputField::Show() {
  if (!_text) return;
  const std::string& value = Value();
  std::string shown = value;
  if (ContentType == ContentType::Password) {
    shown.clear();
    // One dot for each character, not for each byte: "é1" has three bytes and gets two dots.
    for (size_t i = CharacterCount(value); i > 0; --i) shown += Dot;
  }
  _text->Content = shown.insert(InShown(_editor.Caret()), _composing);
  // Looks at the shown text rather than the value, so composing alone already hides the
  // placeholder.
  if (_placeholder) _placeholder->SetEnabled(_text->Content.empty());
}

// Places are byte offsets. In a password "ab12" with the caret at 2 and "xy" being composed, place
// 3 becomes three dots of 3 bytes plus 2, which is 11. The caret itself stays before the composed
// text, at 6.
size_t InputField::InShown(size_t place) const {
  const size_t shown =
      ContentType == ContentType::Password ? CharacterCount(Value().substr(0, place)) * Dot.size() : place;
  return place > _editor.Caret() ? shown + _composing.size() : shown;
}

size_t InputField::PlaceAt(Vector2 point) const {
  const size_t shown = _text->IndexAt(_text->Transform().ToLocal(point));
  if (ContentType != ContentType::Password) return shown;
  size_t place = 0;
  // Steps over one character of the value for each whole dot; bytes of the form 10xxxxxx continue
  // a character. In "é1", offset 3 is one dot and gives place 2, behind both bytes of the é.
  for (size_t dots = shown / Dot.size(); dots > 0 && place < Value().size(); --dots) do
      ++place;
    while (place < Value().size() && (Value()[place] & 0xC0) == 0x80);
  return place;
}

void InputField::Select() {
  if (!Reacts() || IsSelected()) return;
  // Comes before the keyboard is opened: should another field lose the focus by this, its
  // OnFocusLost stops text input, which is then started again below.
  Input::Focus(*this);
  _lastEdit = Clock::UnscaledTime();
  SDL_StartTextInput();
  // Forgets how the last typing ended. Submit and Cancel overwrite this; any other loss of the
  // focus leaves it.
  _ending = KeyboardStatus::LostFocus;
  OnKeyboardStatusChanged(KeyboardStatus::Visible);
  OnSelected();
}

void InputField::Deselect() {
  if (IsSelected()) Input::DropFocus();
}

void InputField::OnFocusLost() {
  SDL_StopTextInput();
  // Text still being composed is dropped and never reaches the value.
  _composing.clear();
  // Moving to where the caret is, without extending, dissolves the selection.
  _editor.MoveTo(_editor.Caret());
  if (_text) _text->Transform().AnchoredPosition = _restingPlace;
  Show();
  OnKeyboardStatusChanged(_ending);
  OnEndEdit(Value());
}

void InputField::OnPointerDown(const PointerEvent& event) {
  if (IsSelected()) Edit([&] { _editor.MoveTo(PlaceAt(event.position)); });
}

// Not before the finger leaves: it may be about to scroll.
void InputField::OnPointerClick(const PointerEvent& event) {
  // In a selected field OnPointerDown has already placed the caret.
  if (IsSelected()) return;
  Select();
  // Asked again because Select does nothing in a field that doesn't react, and its listeners may
  // take the focus away.
  if (IsSelected()) Edit([&] { _editor.MoveTo(PlaceAt(event.position)); });
}

void InputField::OnDrag(const PointerEvent& event) {
  if (IsSelected()) Edit([&] { _editor.MoveTo(PlaceAt(event.position), true); });
}

// Doesn't redraw or tell anyone by itself, so it has to be called within Edit.
void InputField::Insert(const std::string& text) { _editor.Insert(IsMultiLine ? text : InOneLine(text)); }

void InputField::OnTyped(const std::string& text) {
  Edit([&] {
    // The finished text takes the place of the composed one, which would otherwise be shown beside
    // it.
    _composing.clear();
    Insert(text);
  });
}

void InputField::OnComposing(const std::string& text) {
  Edit([&] {
    // Composing replaces the selection at once, so listeners may hear of a new value before
    // anything is typed. An empty text erases nothing.
    if (!text.empty() && _editor.SelectionStart() != _editor.SelectionEnd()) _editor.EraseBack(false);
    _composing = text;
  });
}

void InputField::CopySelection(bool cuts) {
  // A password can be neither copied nor cut. Without a selection the clipboard keeps what it has,
  // and EraseBack isn't reached, which would take the character before the caret.
  if (ContentType == ContentType::Password || _editor.SelectionStart() == _editor.SelectionEnd()) return;
  Clipboard::SetText(_editor.Selection());
  if (cuts) _editor.EraseBack(false);
}

void InputField::Submit() {
  _ending = KeyboardStatus::Done;  // a listener may take the focus away
  OnSubmit(Value());
  Deselect();
}

// Only the status tells this from other endings: the value keeps what was typed, and OnEndEdit
// still follows.
void InputField::Cancel() {
  _ending = KeyboardStatus::Cancelled;
  Deselect();
}

bool InputField::EnterFieldAfter(const InputField* field, bool isBackwards) {
  InputField* const next = FieldAfter(field, isBackwards);
  if (!next) return false;
  next->Select();
  // With everything selected, the next thing typed replaces the old value.
  next->Edit([next] { next->_editor.SelectAll(); });
  return true;
}

void InputField::EnterFirst() {
  const auto fields = World::Get().FindAll<InputField>();
  if (std::ranges::none_of(fields, &InputField::IsSelected)) EnterFieldAfter(nullptr, false);
}

bool InputField::OnKey(const KeyPress& press) {
  if (!_composing.empty()) return true;  // they are the input method's
  const bool shift = press.hasShift, control = press.hasControl;
  switch (press.key) {
    case Key::Escape:
      Cancel();
      return true;  // as the back button closes the keyboard first
    case Key::Return:
    case Key::KeypadEnter:
      // Return moves on only to an empty field. With a name filled in and the password after it
      // empty, it goes to the password; once both are filled, it submits. Moving on calls no
      // OnSubmit.
      if (InputField* next = IsMultiLine ? nullptr : FieldAfter(this, false); next && next->Value().empty()) {
        next->Select();
        return true;
      }
      IsMultiLine ? OnTyped("\n") : Submit();
      return false;
    case Key::Tab:
      return EnterFieldAfter(this, shift);
    default:
      break;
  }
  // Goes by the line breaks in the value, not by wrapping. In "ab\ncd" with the caret at 4, the
  // start is 3 and the end is 5. The search back begins before the caret, since a break right at
  // the caret ends this line; at 0 there is nothing before it.
  const auto lineEnd = [&](bool isForward) {
    const std::string& value = Value();
    if (isForward) return std::min(value.find('\n', _editor.Caret()), value.size());
    const size_t caret = _editor.Caret(), found = caret == 0 ? value.npos : value.rfind('\n', caret - 1);
    return found == value.npos ? 0 : found + 1;
  };
  // Aims one caret height above or below the caret's middle, y growing upwards, so it follows
  // wrapped lines as well.
  const auto lineAt = [&](float side) {
    const Rect caret = _text->CaretAt(InShown(_editor.Caret()));
    return PlaceAt(_text->Transform().ToWorld({caret.x, caret.Centre().y + side * caret.height}));
  };
  Edit([&] {
    switch (press.key) {
      case Key::Left:
        _editor.MoveBack(control, shift);
        break;
      case Key::Right:
        _editor.MoveOn(control, shift);
        break;
      case Key::Up:
        // A single line has nothing above or below, so up goes to its start and down to its end.
        _editor.MoveTo(IsMultiLine ? lineAt(1) : 0, shift);
        break;
      case Key::Down:
        _editor.MoveTo(IsMultiLine ? lineAt(-1) : Value().size(), shift);
        break;
      case Key::Home:
        _editor.MoveTo(lineEnd(false), shift);
        break;
      case Key::End:
        _editor.MoveTo(lineEnd(true), shift);
        break;
      case Key::Backspace:
        _editor.EraseBack(control);
        break;
      case Key::Delete:
        _editor.EraseOn(control);
        break;
      case Key::A:
        if (control) _editor.SelectAll();
        break;
      case Key::C:
        if (control) CopySelection(false);
        break;
      case Key::X:
        if (control) CopySelection(true);
        break;
      case Key::V:
        if (control) Insert(Clipboard::Text());
        break;
      default:
        break;
    }
  });
  return false;
}

// Moves the text within the part around it, and tells the window where its list of characters may open.
void InputField::KeepCaretInSight() {
  RectTransform& text = _text->Transform();
  const Rect window = text.ParentRect();
  // The caret is behind the composed text here, as it is drawn.
  const Rect caret = _text->CaretAt(InShown(_editor.Caret()) + _composing.size());
  const Rect first = _text->CaretAt(0), last = _text->CaretAt(_text->Content.size());
  const Vector2 at = text.LocalPosition();
  // By as little as brings the caret between low and high, and never so far that room is left behind an end of the
  // text.
  const auto move = [](float& place, float resting, float low, float high, Vector2 caretSpan, Vector2 textSpan) {
    // Spans are low and high ends as they lie now; taking away what was moved gives them at rest.
    // Between 4 and 96, with a text from 4 to 204 and the caret at 150, -54 is wanted and allowed,
    // the limits being -108 and 0. A text that fits has both limits at 0 and rests.
    const float moved = place - resting;
    const float wanted = moved + std::min(0.f, high - caretSpan.y) + std::max(0.f, low - caretSpan.x);
    place = resting +
            std::clamp(wanted, std::min(0.f, high - (textSpan.y - moved)), std::max(0.f, low - (textSpan.x - moved)));
  };
  // As y grows upwards, the last line's bottom is the low end and the first line's top the high
  // one.
  if (IsMultiLine)
    move(text.AnchoredPosition.y, _restingPlace.y, window.y, window.Max().y, {at.y + caret.y, at.y + caret.Max().y},
         {at.y + last.y, at.y + first.Max().y});
  else
    move(text.AnchoredPosition.x, _restingPlace.x, window.x + 4, window.Max().x - 4, {at.x + caret.x, at.x + caret.x},
         {at.x + first.x, at.x + last.x});

  const Vector2 place = text.ToWorld(caret.Min());
  // SDL counts y from the top and in pixels, so the height is turned round before scaling.
  const Vector2 pixels = Vector2{place.x, CanvasSize().y - place.y} * Screen::Scale();
  const SDL_Rect area{static_cast<int>(pixels.x), static_cast<int>(pixels.y), 1, 1};
  SDL_SetTextInputRect(&area);
}

void InputField::LateUpdate() {
  if (IsSelected()) KeepCaretInSight();
}

const Register<InputField> registered;

}  // namespace vexmo
