/*
 * Joins the account and the interface to the help and privacy centre: FillSeams puts an
 * implementation into each of three seams, and these pass their calls on to ZephCenter.
 * CentreForLogin sets the centre up in Init, with adapters through which it asks for the player's
 * data, and gets its events back in Tell. Init has to come before StartCmp, which needs the
 * centre's instance.
 */
#include "privacy/Seams.h"

#include "account/VexmoUserMethods.h"
#include "account/seams/PrivacyCentre.h"
#include "account/seams/TermsOfService.h"
#include "backend/Vantor.h"
#include "engine/objects/Template.h"
#include "platform/ConsentManagement.h"
#include "privacy/hub/ZephCenter.h"
#include "privacy/texts/Localisation.h"
#include "ui/overlays/LoadingIndicatorFullscreen.h"
#include "ui/seams/ConsentCentre.h"

namespace vexmo::privacy {

namespace {

using services::Seam;

// Looked up by name at each call, so the adapters keep no user of their own.
account::VexmoUserMethods& User() { return Assets::Named<account::VexmoUserMethods>("VexmoUserMethods"); }

class CorePlayerPersistedDataAdapter : public ICorePlayerPersistedDataAdapter {
 public:
  int64_t GetUserId() const override { return User().GetUserId(); }
  // The centre's interface knows no missing value, so a player without a name or mail address is
  // given as an empty string.
  std::string GetUsername() const override { return User().UserData().GetUsername().value_or(""); }
  std::string GetEmail() const override { return User().UserData().GetEmail().value_or(""); }
};

class SegmentationPersistedDataAdapter : public ISegmentationPersistedDataAdapter {
 public:
  bool ContainsTag(std::string_view tag) const override { return User().UserData().ContainsTag(tag); }
  bool AnyTagEndsWith(std::string_view text) const override { return User().UserData().AnyTagEndsWith(text); }
  void Set(const std::vector<std::string>& tags) override { User().UserData().Set(tags); }
};

// The back key is also no way round the question for consent.
class BackKeyGuard : public ui::ConsentCentre {
 public:
  bool IsOpen() const override { return ZephCenter::IsOpen() || platform::ConsentManagement::Get().IsShowing(); }
};

class CentreForLogin : public account::PrivacyCentre, public Owner {
 public:
  void Init() override {
    // A further Init finds the centre there and makes no second one.
    if (!ZephCenter::Exists()) Instantiate(Templates::Named("ZephCenter"));
    // Taken off before it is added, so that a repeated Init doesn't leave the handler in twice and
    // report each interaction double.
    ZephCenter::OnInteraction().Remove({this, &CentreForLogin::Tell});
    ZephCenter::OnInteraction().Add({this, &CentreForLogin::Tell});
    ZephCenter::Init(backend::Vantor::Instance()->QueueExecutor(), std::make_shared<SegmentationPersistedDataAdapter>(),
                     std::make_shared<CorePlayerPersistedDataAdapter>(), &User());
  }
  void StartCmp() override {
    // The language is set first, so that the consent flow starts in the one the game uses now.
    Localisation::SetLanguage(services::ToZephCenterLanguage(services::VXLanguageHelper::GetCurrentLanguage()));
    ZephCenter::Instance()->StartCmp();
  }
  void ShowQuestions(Language language) override { ZephCenter::HelpCenter().OpenWithoutLogin(language); }

 private:
  void Tell(ZephCenter*, const ZephCenterEventArgs& args) {
    // Other types of event stop here; listeners of the seam get just the element.
    if (args.Type == ZephCenterEventType::Interaction) OnInteraction(args.Element);
  }
};

// While somebody reads, nothing is on its way.
class Terms : public account::TermsOfService, public Owner {
 public:
  void Open(Language language, Action<bool> onAccepted) override {
    ui::LoadingIndicatorFullscreen::Hide();
    ZephCenter::TermsOfService().Open(language, {this, [onAccepted = std::move(onAccepted)](bool isAccepted) {
                                                   // Shown again before the caller hears the answer,
                                                   // whether yes or no. The caller can then hide it in
                                                   // onAccepted; in the opposite order it would come up
                                                   // after that and stay.
                                                   ui::LoadingIndicatorFullscreen::Show(false);
                                                   onAccepted(isAccepted);
                                                 }});
  }
  void Accept() override { ZephCenter::Instance()->Privacy().AcceptTermsOfService(); }
};

}  // namespace

// Each seam takes over the ownership of its implementation.
void FillSeams() {
  Seam<ui::ConsentCentre>::Fill(std::make_unique<BackKeyGuard>());
  Seam<account::PrivacyCentre>::Fill(std::make_unique<CentreForLogin>());
  Seam<account::TermsOfService>::Fill(std::make_unique<Terms>());
}

}  // namespace vexmo::privacy
