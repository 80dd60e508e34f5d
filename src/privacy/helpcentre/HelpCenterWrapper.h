#pragma once

#include "privacy/elements/ElementFactory.h"
#include "privacy/hub/AbstractViewWrapper.h"
#include "privacy/hub/SupportChatApi.h"

namespace vexmo::privacy {

// The screens of the help centre's own browser, one above the other.
class Navigation : public Component {
 public:
  virtual void Pop() = 0;
};

class IHelpCenter {
 public:
  virtual ~IHelpCenter() = default;
  virtual void Open(Language language, const ISupportChatApi::IssueFields& fields) = 0;
};

// Help comes from the support chat's own screens. This one shows only when it is opened like any other.
class HelpCenterWrapper : public AbstractViewWrapper, public IHelpCenter {
 public:
  using AbstractViewWrapper::Open;
  void Open(privacy::Language language, const ISupportChatApi::IssueFields& fields) override;

  privacy::Navigation* Navigation() const { return _navigation; }
  const privacy::ElementSource& ElementSource() const { return _elementSource; }

  static constexpr auto Fields() {
    return FieldTable(Optional("navigation", &HelpCenterWrapper::_navigation),
                      Field("elements", &HelpCenterWrapper::_elementSource));
  }

 private:
  Ref<privacy::Navigation> _navigation;
  privacy::ElementSource _elementSource;
};

}  // namespace vexmo::privacy
