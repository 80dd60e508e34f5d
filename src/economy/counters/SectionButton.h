/*
 * Declares a counter that doubles as a shop tab. InitSection stores the callback, the marker and
 * the id that a later click uses, and Unselectable takes back the selected look.
 */
#pragma once

#include "economy/counters/CurrencyCounter.h"
#include "ui/fitting/SectionMarker.h"

namespace vexmo::economy {

struct SectionData;

// A counter that is the tab of a section of the shop.
class SectionButton : public CurrencyCounter {
 public:
  using Selected = Action<const std::string&>;  // with the section's id

  // Calls the base Init itself. Without a marker, a click still reports the section and changes
  // the background.
  void InitSection(bool selected, const SectionData& data, ui::UIViewController* shopView, Selected selectCallback = {},
                   ui::SectionMarker* marker = nullptr);
  void OnClicked();
  // Changes the background only; the marker stays where it is.
  void Unselectable() { _background->SetSprite(_unselectedSprite); }

  // Narrower than in the base class, which gives the whole object.
  GameObject& GetCurrencyHighlightedTransform() const override { return *_content; }

  static constexpr auto Fields() {
    using S = SectionButton;
    return ExtendFields<CurrencyCounter>(
        Field("button", &S::_button), Field("sectionIcon", &S::_icon), Optional("shine", &S::_animator),
        Field("content", &S::_content), Field("background", &S::_background),
        Field("selectedSprite", &S::_selectedSprite), Field("unselectedSprite", &S::_unselectedSprite));
  }

 private:
  Ref<Button> _button;
  Ref<Image> _icon;
  Ref<vexmo::Animator> _animator;
  Ref<GameObject> _content;
  Ref<Image> _background;
  SpriteRef _selectedSprite, _unselectedSprite;

  Ref<ui::SectionMarker> _marker;
  Selected _selectCallback;
  std::string _sectionId;
};

}  // namespace vexmo::economy
