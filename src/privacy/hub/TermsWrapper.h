#pragma once

#include "privacy/consent/PrivacyManager.h"
#include "privacy/elements/ButtonElements.h"
#include "privacy/hub/AbstractViewWrapper.h"

namespace vexmo::privacy {

// The terms of service. Nobody plays without accepting them, so there is no other way out.
class TermsWrapper : public AbstractViewWrapper {
 public:
  using AbstractViewWrapper::Open;
  void Open(privacy::Language language, Action<bool> accepted);

  bool HasBeenAccepted() const { return _privacyManager->HasAcceptedTermsOfService(); }
  void OpenTermsPageUrl();
  Event<>& OnNeedsAccepting() { return _privacyManager->OnTermsOfServiceNeedsAccepting; }
  void UpdateUi();

  void Awake() override;
  void OnEnable() override { UpdateUi(); }

  static constexpr auto Fields() {
    using T = TermsWrapper;
    return FieldTable(Field("title", &T::_title), Field("description", &T::_termsDescription),
                      Field("openTerms", &T::_openTermsButton), Field("accept", &T::_acceptTermsButton),
                      Field("privacyManager", &T::_privacyManager));
  }

 private:
  void Accept();

  Ref<TitleElement> _title;
  Ref<TextElement> _termsDescription;
  Ref<ButtonElement> _openTermsButton;
  Ref<ButtonElement> _acceptTermsButton;
  Ref<PrivacyManager> _privacyManager;
  Action<bool> _acceptCallback;
};

}  // namespace vexmo::privacy
