/*
 * Shows the chosen text and, while open, a list of toggles copied from one row. Opening switches
 * the overlay on, makes the rows and then places the panel, which is measured from the rows just
 * laid out. Being open is read off the overlay's active state. A tapped row goes through SetIndex,
 * which closes the list before it tells the listeners.
 */
#include "engine/canvas/Dropdown.h"

#include "engine/canvas/Layout.h"
#include "engine/input/Input.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Register.h"
#include "engine/objects/Template.h"

namespace vexmo {

namespace {
constexpr double Unfolding = 0.18;
constexpr float ScreenMargin = 40;
constexpr float CarriedAway = 60;  // so far it may move with its list open
}  // namespace

void Dropdown::Awake() {
  _overlay->Object().SetActive(false);
  SetIndexSilently(_index);
}

void Dropdown::SetOptions(std::vector<std::string> options) {
  Close();
  _options = std::move(options);
  SetIndexSilently(_index);
}

void Dropdown::SetIndex(int index) {
  const int before = _index;
  SetIndexSilently(index);
  if (_index != before) OnValueChanged(_index);
}

void Dropdown::SetIndexSilently(int index) {
  Close();
  // Without options the upper bound is -1 and the outer max lifts the result to 0; of three
  // options, 7 becomes 2.
  _index = std::max(0, std::min(index, static_cast<int>(_options.size()) - 1));
  _caption->Content = _options.empty() ? "" : _options[static_cast<size_t>(_index)];
}

void Dropdown::Open() {
  if (IsOpen() || !Reacts() || _options.empty()) return;
  Input::Focus(*this);
  _openedAt = Transform().Position();
  _overlay->Object().SetActive(true);
  MakeRows();
  PlacePanel();
  Tween::Alpha(*_overlay, 1, Unfolding / 2).From(0).Unscaled();
  Tween::Scale(*_panel, 1, Unfolding).From(Vector3{1, 0.8f, 1}).Ease(Ease::OutBack).Unscaled();
  TurnArrow(180);
}

void Dropdown::Close() {
  if (!_overlay || !IsOpen()) return;
  // Switched off first, so that a Close called again from OnFocusLost finds the list shut and
  // returns.
  _overlay->Object().SetActive(false);
  if (Input::HasFocus(*this)) Input::DropFocus();
  TurnArrow(0);
}

void Dropdown::MakeRows() {
  GameObject& content = _scroll->Content();
  for (GameObject* row : content.Children()) row->DestroyAtOnce();
  for (int index = 0; const std::string& option : _options) {
    Toggle& row = Instantiate(*_row, &content);
    if (Text* text = row.Object().GetComponentInChildren<Text>()) text->Content = option;
    row.SetOnSilently(index == _index);
    // Whichever way the toggle turned, its row is chosen; for the row already chosen this closes
    // the list and tells nobody.
    row.OnValueChanged.Add({this, [this, index](bool) { SetIndex(index); }});
    ++index;
  }
  Layout::Now(content);
}

void Dropdown::PlacePanel() {
  const RectTransform& own = Transform();
  const float below = own.Rect().y - own.ToLocal({0, ScreenMargin}).y - _gap;
  const float above = own.ToLocal({0, CanvasSize().y - ScreenMargin}).y - own.Rect().Max().y - _gap;
  GameObject& content = _scroll->Content();
  const float frame = _panel->Transform.Size().y - _scroll->ViewSize().y;
  const float wanted = std::min(content.Transform.Size().y + frame, _longest);
  // With 600 wanted, 488 below and 520 above, it opens upwards and is cut to 520.
  const bool isAbove = wanted > below && above > below;

  RectTransform& panel = _panel->Transform;
  panel.AnchorMin.y = panel.AnchorMax.y = isAbove ? 1 : 0;
  panel.Pivot.y = isAbove ? 0 : 1;
  panel.AnchoredPosition.y = isAbove ? _gap : -_gap;
  panel.SetHeight(std::min(wanted, isAbove ? above : below));

  const float chosen = content.Transform.Rect().Max().y -
                       content.Child(static_cast<size_t>(_index)).Transform.TreeBoundsIn(content.Transform).Centre().y;
  // Brings the chosen row to the middle of the view: its centre 500 below the content's top in a
  // view of 400 scrolls to 300, within the scroll's range.
  _scroll->SetPosition({0, std::clamp(chosen - _scroll->ViewSize().y / 2, 0.f, _scroll->ScrollSize().y)});
}

void Dropdown::TurnArrow(float degrees) {
  if (!_arrow) return;
  Tween::StopAllOf(*_arrow);
  // Turns by what is left from the angle where the stopped tween stood: closing at 70 degrees
  // turns by -70.
  Tween::Turn(*_arrow, degrees - _arrow->Transform.Rotation.z, Unfolding).Unscaled();
}

// The list floats over everything: it must not stay behind, or go along with a page that is scrolled away.
void Dropdown::LateUpdate() {
  if (!IsOpen()) return;
  const Vector2 way = Vector2(Transform().Position()) - _openedAt;
  if (!Reacts() || !Canvas::IsShown(Object()) || way.Length() > CarriedAway) Close();
}

bool Dropdown::OnKey(const KeyPress& press) {
  if (press.key != Key::Escape) return false;
  Close();
  return true;
}

const Register<Dropdown> registered;

}  // namespace vexmo
