#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/ScrollView.h"
#include "engine/canvas/Text.h"
#include "engine/input/Key.h"

namespace vexmo {

// One of several texts. A tap opens their list below it, or above where there is more room; a choice, a tap anywhere
// else and the back key close it.
class Dropdown : public Control, public ClickHandler, public TypingHandler {
 public:
  Event<int> OnValueChanged;

  const std::vector<std::string>& Options() const { return _options; }
  void SetOptions(std::vector<std::string> options);  // the index stays where it can; no listener is told

  int Index() const { return _index; }  // held within the options; 0 without any
  void SetIndex(int index);             // tells the listeners when it is another one
  void SetIndexSilently(int index);

  bool IsOpen() const { return _overlay->Object().IsActive(); }
  void Open();
  void Close();

  void Awake() override;
  void LateUpdate() override;
  void OnDisable() override { Close(); }

  void OnPointerClick(const PointerEvent&) override { IsOpen() ? Close() : Open(); }
  bool OnKey(const KeyPress& press) override;
  void OnTyped(const std::string&) override {}
  void OnComposing(const std::string&) override {}
  void OnFocusLost() override { Close(); }

  static constexpr auto Fields() {
    using D = Dropdown;
    return ExtendFields<Control>(
        Field("options", &D::_options), Field("index", &D::_index), Field("caption", &D::_caption),
        Optional("arrow", &D::_arrow), Field("overlay", &D::_overlay), Field("panel", &D::_panel),
        Field("scroll", &D::_scroll), Field("row", &D::_row), Field("longest", &D::_longest), Field("gap", &D::_gap));
  }

 private:
  void MakeRows();
  void PlacePanel();
  void TurnArrow(float degrees);

  std::vector<std::string> _options;
  int _index = 0;
  Ref<Text> _caption;
  Ref<GameObject> _arrow;     // upside down while the list is open
  Ref<CanvasGroup> _overlay;  // all that shows while it is open: the panel, and behind it what catches other taps
  Ref<GameObject> _panel;
  Ref<ScrollView> _scroll;  // stretched within the panel; its content lays the rows out
  Ref<Toggle> _row;         // copied for each option, which its first text shows
  float _longest = 700;     // of the panel
  float _gap = 12;
  Vector2 _openedAt;
};

}  // namespace vexmo
