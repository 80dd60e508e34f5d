#pragma once

#include "privacy/elements/ContactButtonElement.h"
#include "privacy/elements/SocialBarElement.h"

namespace vexmo::privacy {

// Below the answers: how to reach somebody who knows more.
class FooterBarElement : public BaseElement {
 public:
  const Ref<TitleElement>& TitleText() const { return _titleText; }
  const Ref<TextElement>& BodyText() const { return _bodyText; }
  void SetTitleText(const std::string& html);
  void SetBodyText(const std::string& html);
  const Ref<privacy::SocialBarElement>& SocialBarElement() const { return _socialBar; }
  const Ref<privacy::ContactButtonElement>& ContactButtonElement() const { return _contactButton; }

  void Show() override { Show(false); }
  void Show(bool isAlwaysVisible);  // for every footer, until one is shown otherwise
  void Hide() override;

  void OnEnable() override;
  void ApplyTheme() override { SetBackgroundColor(Theme().GenericElementBackgroundColor); }

  static constexpr auto Fields() {
    using F = FooterBarElement;
    return ExtendFields<BaseElement>(Field("title", &F::_titleText), Field("body", &F::_bodyText),
                                     Optional("socialBar", &F::_socialBar), Optional("contact", &F::_contactButton));
  }

 private:
  Ref<TitleElement> _titleText;
  Ref<TextElement> _bodyText;
  Ref<privacy::SocialBarElement> _socialBar;
  Ref<privacy::ContactButtonElement> _contactButton;
};

}  // namespace vexmo::privacy
