/*
 * Gives the elements of the centre a common start, visibility and colouring. Start calls OnStart
 * and then applies the theme, unless the autoTheme field turns that off.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "privacy/hub/ZephCenterTheme.h"

namespace vexmo::privacy {

// A part of the centre's screens, painted in the colours of its theme.
class BaseElement : public Component {
 public:
  void Init() {
    if (_autoApplyTheme) ApplyTheme();
  }
  virtual void OnStart() {}
  virtual void ApplyTheme() = 0;
  virtual void Show() { Object().SetActive(true); }
  virtual void Hide() { Object().SetActive(false); }

  void SetBackgroundColor(const vexmo::Colour& colour) {
    // The background is optional; an element without one ignores the colour.
    if (_background) _background->SetColour(colour);
  }

  // Final, so that derived classes put their set-up in OnStart, which runs before the theme is
  // applied.
  void Start() final {
    OnStart();
    Init();
  }

  static constexpr auto Fields() {
    return FieldTable(Field("autoTheme", &BaseElement::_autoApplyTheme),
                      Optional("background", &BaseElement::_background));
  }

 protected:
  static const ZephCenterTheme& Theme();
  static void Paint(const Ref<Image>& image, const vexmo::Colour& colour) {
    if (image) image->SetColour(colour);
  }

 private:
  bool _autoApplyTheme = true;
  Ref<Image> _background;
};

// Room between two others.
class SpaceElement : public BaseElement {
 public:
  void ApplyTheme() override { SetBackgroundColor(Theme().GenericElementBackgroundColor); }
};

}  // namespace vexmo::privacy
