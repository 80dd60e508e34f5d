#pragma once

#include "engine/canvas/Control.h"
#include "engine/canvas/Text.h"
#include "engine/canvas/TextEditor.h"
#include "engine/core/Event.h"
#include "engine/input/Input.h"

namespace vexmo {

enum class ContentType { Standard, Alphanumeric, EmailAddress, Password };
constexpr auto Enumerators(ContentType) {
  return std::to_array<std::pair<std::string_view, ContentType>>({{"standard", ContentType::Standard},
                                                                  {"alphanumeric", ContentType::Alphanumeric},
                                                                  {"emailAddress", ContentType::EmailAddress},
                                                                  {"password", ContentType::Password}});
}

// How typing began and ended: by Return, by the back key, or because the finger went elsewhere.
enum class KeyboardStatus { Visible, Done, Cancelled, LostFocus };

// A text that the player writes. It is shown by a text below, which lies in a part with a mask: a text that is longer
// than its place moves within it.
class InputField : public Control,
                   public PointerDownHandler,
                   public ClickHandler,
                   public DragHandler,
                   public TypingHandler {
 public:
  Event<std::string> OnValueChanged;
  Event<std::string> OnSubmit;   // with Return
  Event<std::string> OnEndEdit;  // the field has lost the focus
  Event<> OnSelected;
  Event<KeyboardStatus> OnKeyboardStatusChanged;  // before OnSelected and OnEndEdit

  vexmo::ContentType ContentType = ContentType::Standard;
  bool IsMultiLine = false;
  int CharacterLimit = 0;              // in UTF-16 units; 0: none
  bool ShowsTextAboveKeyboard = true;  // on phones whose keyboard covers the field
  // Asked for every character that is typed or pasted, with the text before it.
  TextEditor::Filter AcceptsCharacter;

  const std::string& Value() const { return _editor.Value(); }
  void SetValue(std::string value);  // tells the listeners when it is another text
  void SetValueSilently(std::string value);

  vexmo::Text& TextComponent() const { return *_text; }
  const Ref<Graphic>& Placeholder() const { return _placeholder; }

  void Select();  // takes the focus and opens the keyboard
  void Deselect();
  bool IsSelected() const { return Input::HasFocus(*this); }
  static void EnterFirst();  // the first field on the screen, unless one is selected

  void Awake() override;
  void OnDisable() override { Deselect(); }
  void LateUpdate() override;

  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerClick(const PointerEvent& event) override;
  bool TakesDrag(const PointerEvent& event) override { return IsSelected() && (IsMultiLine || event.IsAcross()); }
  void OnDrag(const PointerEvent& event) override;
  bool OnKey(const KeyPress& press) override;
  void OnTyped(const std::string& text) override;
  void OnComposing(const std::string& text) override;
  void OnFocusLost() override;

  static constexpr auto Fields() {
    using I = InputField;
    return ExtendFields<Control>(Field("text", &I::_text), Optional("placeholder", &I::_placeholder),
                                 Field("contentType", &I::ContentType), Field("multiLine", &I::IsMultiLine),
                                 Field("limit", &I::CharacterLimit));
  }

 private:
  friend class InputMarks;

  template <class Change>
  void Edit(const Change& change);
  bool Accepts(const std::string& before, char32_t character) const;
  void Insert(const std::string& text);
  static bool EnterFieldAfter(const InputField* field, bool isBackwards);
  void CopySelection(bool cuts);
  void Submit();
  void Cancel();
  void Show();
  void KeepCaretInSight();
  size_t PlaceAt(Vector2 point) const;
  size_t InShown(size_t place) const;  // from the value to what is shown

  Ref<vexmo::Text> _text;
  Ref<Graphic> _placeholder;
  TextEditor _editor;
  std::string _composing;  // shown at the caret, not yet part of the value
  Vector2 _restingPlace;   // of the text
  double _lastEdit = 0;
  KeyboardStatus _ending = KeyboardStatus::LostFocus;  // told when the focus goes
};

}  // namespace vexmo
