/*
 * Ties the services to the account: a successful login loads them, a completed logout resets them.
 * The list is read once, in Start. LoadServices resets what is still ready from an earlier login,
 * asks each service for its promise and, when all have resolved, announces it on the bus. Until
 * then rejections that nobody handled are logged.
 */
#include "services/container/ServicesLoader.h"

#include <set>
#include <typeindex>

#include "engine/core/Guarded.h"
#include "engine/core/Log.h"
#include "services/bus/Broadcaster.h"
#include "services/bus/Messages.h"
#include "services/container/ServicesSource.h"
#include "services/seams/Account.h"

namespace vexmo::services {

void ServicesLoader::Start() {
  _services = ServicesSource::All();
  auto* account = Seam<Account>::Get();
  // Without an account no login is heard, so nothing is loaded from here.
  if (!account) return;
  account->OnLoginSuccess().Add({this, &ServicesLoader::LoadServices});
  account->OnLogoutCompleted().Add({this, &ServicesLoader::ResetAndDispose});
}

void ServicesLoader::LoadServices() {
  UnhandledRejection().Add({this, &ServicesLoader::Promise_UnhandledException});
  // Types already reset in this run; of several services of one type, only the first ready one is
  // reset.
  std::set<std::type_index> disposed;
  std::vector<AbstractService::Readiness> promises;
  for (const auto& service : _services) {
    const AbstractService& loaded = *service;
    const std::type_index type = typeid(loaded);
    if (service->IsInitialized() && !service->IsDisposed() && !disposed.contains(type)) {
      Log::Information("[ServiceLoader] <color=#ff0000>Disposing:</color> <color=white>{}</color>",
                       TypeName(typeid(loaded)));
      service->ResetAndDispose();
      disposed.insert(type);
    }
    promises.push_back(service->Get());
  }
  // Runs only if all resolve: one failed service keeps the message from being published and the
  // rejection listener attached.
  AllOf(promises).Then(this, [this] { AllServicesLoaded(); });
}

void ServicesLoader::AllServicesLoaded() {
  Log::Information("[ServicesLoader] <color=#00ff00>All services ready</color>");
  Broadcaster::PublishAndDispose(ServicesWarmUpCompleteMessage{});
  UnhandledRejection().Remove({this, &ServicesLoader::Promise_UnhandledException});
}

void ServicesLoader::Promise_UnhandledException(const std::string& sender, const std::exception_ptr& error) {
  Log::Error("Unhandled exception captured:{} sender:{}", MessageOf(error), sender);
}

void ServicesLoader::ResetAndDispose() {
  for (const auto& service : _services)
    if (service) service->ResetAndDispose();
}

void ServicesLoader::OnDestroy() {
  // A surplus copy of the singleton must not reset the services that the remaining one runs.
  if (!IsCopy()) ResetAndDispose();
  PersistentSingleton::OnDestroy();
}

const Register<ServicesLoader> registered;

}  // namespace vexmo::services
