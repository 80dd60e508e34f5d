/*
 * Shows the terms and passes questions about their acceptance on to the centre's PrivacyManager,
 * so this class keeps no such state itself. It holds only the callback of an opening, which Accept
 * uses up.
 */
#pragma once

#include "privacy/consent/PrivacyManager.h"
#include "privacy/elements/ButtonElement.h"
#include "privacy/hub/AbstractViewWrapper.h"

namespace vexmo::privacy {

// The terms of service. Nobody plays without accepting them, so there is no other way out.
class TermsWrapper : public AbstractViewWrapper {
 public:
  using AbstractViewWrapper::Open;
  // Without the using line above, this overload would hide the inherited one-argument Open.
  void Open(privacy::Language language, Action<bool> accepted);

  // Needs a ZephCenter, since Privacy() dereferences its instance.
  bool HasBeenAccepted() const { return Privacy().HasAcceptedTermsOfService(); }
  void OpenTermsPageUrl();
  Event<>& OnNeedsAccepting() { return Privacy().OnTermsOfServiceNeedsAccepting; }
  void UpdateUi();

  void Awake() override;
  void OnEnable() override { UpdateUi(); }

  static constexpr auto Fields() {
    using T = TermsWrapper;
    return FieldTable(Field("title", &T::_title), Field("description", &T::_termsDescription),
                      Field("openTerms", &T::_openTermsButton), Field("accept", &T::_acceptTermsButton));
  }

 private:
  static PrivacyManager& Privacy();  // the centre's
  void Accept();

  Ref<TitleElement> _title;
  Ref<TextElement> _termsDescription;
  Ref<ButtonElement> _openTermsButton;
  Ref<ButtonElement> _acceptTermsButton;
  // Empty unless an Open passed one that Accept has not yet called.
  Action<bool> _acceptCallback;
};

}  // namespace vexmo::privacy
