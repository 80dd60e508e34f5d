/*
 * Declares the three bars that frame the help centre's screens. Each binds its parts through
 * Fields and takes its colours from the theme. The footer can hold a social bar and a contact
 * button, but works without them.
 */
#pragma once

#include "privacy/elements/ButtonElements.h"

namespace vexmo::privacy {

// The head of the help centre's screens.
class NavBarElement : public TitleElement {
 public:
  void ShowBackButton() { EnableBackButton(true); }
  // Hides only the way back; the done button stays as it is.
  void HideBackButton() { EnableBackButton(false); }

  void OnStart() override;
  void OnEnable() override;
  void ApplyTheme() override;

  static constexpr auto Fields() {
    return ExtendFields<TitleElement>(Field("back", &NavBarElement::_backButton),
                                      Field("done", &NavBarElement::_doneButton));
  }

 private:
  void EnableBackButton(bool isEnabled);
  void Back();
  void Close();

  Ref<GenericButton> _backButton;
  Ref<GenericButton> _doneButton;
};

// Leads to where the game's makers talk with players.
class SocialBarElement : public BaseElement {
 public:
  void OnStart() override;
  void ApplyTheme() override { SetBackgroundColor(Theme().GenericElementBackgroundColor); }

  static constexpr auto Fields() {
    using S = SocialBarElement;
    // All three buttons are required, and OnStart uses them without a check.
    return ExtendFields<BaseElement>(Field("twitter", &S::_twitterButton), Field("facebook", &S::_facebookButton),
                                     Field("website", &S::_websiteButton));
  }

 private:
  Ref<GenericButton> _twitterButton;
  Ref<GenericButton> _facebookButton;
  Ref<GenericButton> _websiteButton;
};

// Below the answers: how to reach somebody who knows more.
class FooterBarElement : public BaseElement {
 public:
  const Ref<TitleElement>& TitleText() const { return _titleText; }
  const Ref<TextElement>& BodyText() const { return _bodyText; }
  void SetTitleText(const std::string& html);
  void SetBodyText(const std::string& html);
  // The class name is qualified because this method has the same name and hides it inside the
  // class. The reference may be null, as the social bar is optional.
  const Ref<privacy::SocialBarElement>& SocialBarElement() const { return _socialBar; }
  // Qualified for the same reason, and may also be null.
  const Ref<privacy::ContactButtonElement>& ContactButtonElement() const { return _contactButton; }

  // A plain Show also clears the process-wide flag, so footers can be hidden again.
  void Show() override { Show(false); }
  void Show(bool isAlwaysVisible);  // for every footer, until one is shown otherwise
  // Does nothing while the footers are set to be always visible.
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
