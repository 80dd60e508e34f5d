/*
 * Runs a header whose balance can change with the page. Start sets up the counter, the settings
 * button and the page subscription, and OnDestroy takes that subscription back. Each part is
 * optional and is left out when it is missing.
 */
#include "ui/mainlayer/VXHeaderComponent.h"

#include "ui/seams/Shop.h"
#include "ui/system/UISystem.h"

namespace vexmo::ui {

void VXHeaderComponent::Start() {
  BaseViewControllerHeader::Start();
  // With an Undefined currency the counter is never initialised, and PageChanged leaves it alone
  // for the same reason.
  if (_currencyCounter && _currencyType != services::CurrencyType::Undefined)
    _currencyCounter->Init(_currencyType, nullptr, true, {this, &VXHeaderComponent::OnCurrencyPressed});
  if (_showSettingsButton && _settingsBtn) {
    _settingsBtn->OnClick.Add({this, &VXHeaderComponent::OnSettingsClicked});
    _settingsBtn->Show();
  }
  if (_pageDisplayer) _pageDisplayer->OnPageChanged.Add({this, &VXHeaderComponent::PageChanged});
}

void VXHeaderComponent::OnDestroy() {
  // Removes the same object and method pair that Start added, so the displayer can't call a header
  // that is gone.
  if (_pageDisplayer) _pageDisplayer->OnPageChanged.Remove({this, &VXHeaderComponent::PageChanged});
  BaseViewControllerHeader::OnDestroy();
}

void VXHeaderComponent::OnWillShow() {
  BaseViewControllerHeader::OnWillShow();
  if (_currencyCounter) _currencyCounter->TryUpdateCounter(false, 0, false);
}

void VXHeaderComponent::PageChanged(int index) {
  const auto found = std::find_if(_pageData.begin(), _pageData.end(),
                                  [&](const PageCurrencyData& data) { return data.PageIndex == index; });
  // A page without an entry keeps the balance of the page before: with entries for 0 and 2 only,
  // going from 0 to 1 changes nothing.
  if (found == _pageData.end() || _currencyType == services::CurrencyType::Undefined || !_currencyCounter) return;
  _currencyCounter->SwitchCurrency(found->CurrencyType, nullptr, true, {this, &VXHeaderComponent::OnCurrencyPressed});
}

void VXHeaderComponent::OnCurrencyPressed(services::CurrencyType type) {
  if (auto* shop = services::Seam<Shop>::Get()) shop->OpenShopPopup(type);
}

void VXHeaderComponent::OnSettingsClicked() { UISystem::Instance()->ShowFullScreen(_settingsViewTemplate); }

const Register<VXHeaderComponent> registered;

}  // namespace vexmo::ui
