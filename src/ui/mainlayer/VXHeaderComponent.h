#pragma once

#include "ui/pages/UIPageDisplayer.h"
#include "ui/seams/CurrencyCounter.h"
#include "ui/views/BaseViewControllerHeader.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::ui {

// A header with a balance, which may be another one on each page, and a way to the settings.
class VXHeaderComponent : public BaseViewControllerHeader {
 public:
  struct PageCurrencyData {
    int PageIndex = 0;
    services::CurrencyType CurrencyType = services::CurrencyType::Undefined;

    static constexpr auto Fields() {
      using D = PageCurrencyData;
      return FieldTable(Field("page", &D::PageIndex), Field("currency", &D::CurrencyType));
    }
  };

  void OnWillShow() override;

  void Start() override;
  void OnDestroy() override;

  static constexpr auto Fields() {
    using H = VXHeaderComponent;
    return ExtendFields<BaseViewControllerHeader>(
        Field("currency", &H::_currencyType), Field("showSettingsButton", &H::_showSettingsButton),
        Optional("currencyCounter", &H::_currencyCounter), Optional("settingsButton", &H::_settingsBtn),
        Optional("settingsView", &H::_settingsViewTemplate), Optional("pages", &H::_pageDisplayer),
        Field("pageData", &H::_pageData));
  }

 private:
  void PageChanged(int index);
  void OnCurrencyPressed(services::CurrencyType type);
  void OnSettingsClicked();

  services::CurrencyType _currencyType = services::CurrencyType::Undefined;  // then there is no balance
  bool _showSettingsButton = false;
  Ref<CurrencyCounter> _currencyCounter;
  Ref<VXButton> _settingsBtn;
  Ref<UIViewController> _settingsViewTemplate;
  Ref<UIPageDisplayer> _pageDisplayer;
  std::vector<PageCurrencyData> _pageData;  // the others keep what was shown before
};

}  // namespace vexmo::ui
