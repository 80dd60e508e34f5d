/*
 * Sets up the help and privacy centre for the login and starts its consent flow. Init makes the
 * centre if need be, listens to it and gives it two adapters, which keep nothing and ask the
 * account at each call. StartCmp relies on the instance that Init provides.
 */
#include "privacy/adapters/CentreForLogin.h"

#include "account/LocalPlayer.h"
#include "backend/Vantor.h"
#include "engine/objects/Template.h"
#include "privacy/texts/Localisation.h"

namespace vexmo::privacy {

namespace {

class CorePlayerPersistedDataAdapter : public ICorePlayerPersistedDataAdapter {
 public:
  int64_t GetUserId() const override { return account::UserMethods().GetUserId(); }
  // A missing name becomes an empty string, as does a missing mail address below.
  std::string GetUsername() const override { return account::UserData().GetUsername().value_or(""); }
  std::string GetEmail() const override { return account::UserData().GetEmail().value_or(""); }
};

class SegmentationPersistedDataAdapter : public ISegmentationPersistedDataAdapter {
 public:
  bool ContainsTag(std::string_view tag) const override { return account::UserData().ContainsTag(tag); }
  bool AnyTagEndsWith(std::string_view text) const override { return account::UserData().AnyTagEndsWith(text); }
  void Set(const std::vector<std::string>& tags) override { account::UserData().Set(tags); }
};

}  // namespace

void CentreForLogin::Init() {
  if (!ZephCenter::Exists()) Instantiate(Templates::Named("ZephCenter"));
  // Init may run again: without this removal Tell would be called twice for one interaction.
  ZephCenter::OnInteraction().Remove({this, &CentreForLogin::Tell});
  ZephCenter::OnInteraction().Add({this, &CentreForLogin::Tell});
  ZephCenter::Init(backend::Vantor::Instance()->QueueExecutor(), std::make_shared<SegmentationPersistedDataAdapter>(),
                   std::make_shared<CorePlayerPersistedDataAdapter>(), &account::UserMethods());
}

void CentreForLogin::StartCmp() {
  // Has to precede the start, or the flow would begin in the language set before.
  Localisation::SetLanguage(services::CurrentCentreLanguage());
  ZephCenter::Instance()->StartCmp();
}

void CentreForLogin::Tell(ZephCenter*, const ZephCenterEventArgs& args) {
  // Passes on interactions only, and of these just the element.
  if (args.Type == ZephCenterEventType::Interaction) OnInteraction(args.Element);
}

}  // namespace vexmo::privacy
