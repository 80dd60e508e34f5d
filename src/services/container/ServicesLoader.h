#pragma once

#include "services/container/AbstractService.h"
#include "services/singletons/PersistentSingleton.h"

namespace vexmo::services {

// Sets the services of every ServicesSource up after each login and resets them at logout.
class ServicesLoader : public PersistentSingleton<ServicesLoader> {
 public:
  void Start() override;
  void OnDestroy() override;

 private:
  void LoadServices();
  void AllServicesLoaded();
  void ResetAndDispose();
  void Promise_UnhandledException(const std::string& sender, const std::exception_ptr& error);

  std::vector<Ref<AbstractService>> _services;
};

}  // namespace vexmo::services
