#pragma once

#include "privacy/elements/ElementFactory.h"
#include "privacy/hub/AbstractViewWrapper.h"
#include "privacy/support/ISupportChatApi.h"

namespace vexmo::privacy {

class NavigationController;

class IHelpCenter {
 public:
  virtual ~IHelpCenter() = default;
  virtual void Open(Language language, const ISupportChatApi::IssueFields& fields) = 0;
};

// Help comes from the support chat's own screens. Where that has none, this one browses the articles.
class HelpCenterWrapper : public AbstractViewWrapper, public IHelpCenter {
 public:
  using AbstractViewWrapper::Open;
  void Open(privacy::Language language, const ISupportChatApi::IssueFields& fields) override;
  void OpenWithoutLogin(privacy::Language language);
  void ContactSupport();
  void Close() override;
  void OpenBrowser();  // at the categories, in the language of the last opening

  NavigationController* Navigation() const { return _navigation; }
  const privacy::ElementSource& ElementSource() const { return _elementSource; }

  static constexpr auto Fields() {
    return FieldTable(Field("navigation", &HelpCenterWrapper::_navigation),
                      Field("elements", &HelpCenterWrapper::_elementSource),
                      Field("userId", &HelpCenterWrapper::_userId));
  }

 private:
  Ref<NavigationController> _navigation;
  privacy::ElementSource _elementSource;
  Ref<GameObject> _userId;
  bool _isWithoutLogin = false;
};

}  // namespace vexmo::privacy
