/*
 * Sets a currency counter up as a shop tab. InitSection runs the base Init with the section's
 * currency, then dresses the tab and connects its button; OnClicked moves the marker and reports
 * the section's id.
 */
#include "economy/counters/SectionButton.h"

#include "economy/currency/CurrencyManager.h"
#include "economy/store/StoreConfig.h"

namespace vexmo::economy {

void SectionButton::InitSection(bool selected, const SectionData& data, ui::UIViewController* shopView,
                                Selected selectCallback, ui::SectionMarker* marker) {
  Init(CurrencyManager::GetCurrencyTypeFromCurrencyId(data.CurrencyId), shopView);
  _selectCallback = std::move(selectCallback);
  _marker = marker;
  _sectionId = data.Id;
  if (_animator) _animator->SetEnabled(data.UseShineEffect);
  if (_icon->Material()) _icon->SetMaterial(_icon->Material()->Copy());
  if (Sprite::Exists(data.IconPath)) _icon->SetSprite(data.IconPath);
  // Removed before it is added, so a repeated InitSection leaves one listener.
  _button->OnClick.Remove({this, &SectionButton::OnClicked});
  _button->OnClick.Add({this, &SectionButton::OnClicked});
  _background->SetSprite(selected ? _selectedSprite : _unselectedSprite);
}

void SectionButton::OnClicked() {
  if (_marker) _marker->MoveTo(Transform().Position().x);
  _selectCallback(_sectionId);
  // Set after the callback, so this tab ends up selected even if the callback unselects every tab.
  _background->SetSprite(_selectedSprite);
}

const Register<SectionButton> registered;

}  // namespace vexmo::economy
