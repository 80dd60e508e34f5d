/*
 * Opens the platform's share sheet in two ways: SharingHelper waits for the outcome and passes it
 * on, while Sharing answers at once. The registered Sharing object enters itself in the helper
 * asset when it wakes.
 */
#include "services/device/SharingHelper.h"

#include "engine/core/Log.h"
#include "engine/objects/World.h"
#include "platform/ShareSheet.h"

namespace vexmo::services {

void SharingHelper::ShareText(const std::string& subject, const std::string& text, const std::string& url,
                              Action<bool, const std::string&> callback) {
  const auto sheet = platform::ShareSheet::Get().Share({.subject = subject, .text = text, .link = url});
  sheet.Then([callback](const platform::ShareResult& result) {
    Log::Information("[Share] {} {}", NameOf(result.outcome), result.target);
    // An outcome other than Shared gives false; the target is passed on either way.
    callback(result.outcome == platform::ShareOutcome::Shared, result.target);
  });
}

Sharing* SharingHelper::Get() {
  // Searches the world only while no Sharing is set.
  if (!_sharing) _sharing = World::Get().Find<Sharing>();
  return _sharing;
}

void Sharing::Awake() {
  PersistentSingleton::Awake();
  if (IsRegistered()) _helper->Set(this);
}

void Sharing::ShareText(const std::string& title, const std::string& message, Action<bool> callback) {
  // The outcome isn't awaited, so the callback hears true even if the player then closes the
  // sheet.
  platform::ShareSheet::Get().Share({.subject = title, .text = message});
  Log::Information("Result of sharing was: true");
  callback(true);
}

const Register<SharingHelper, Sharing> registered;

}  // namespace vexmo::services
