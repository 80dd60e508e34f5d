#pragma once

#include "services/container/AbstractService.h"
#include "services/singletons/PersistentSingleton.h"

namespace vexmo::services {

// Sets all services up after each login and resets them at logout.
class ServicesLoader : public PersistentSingleton<ServicesLoader> {
 public:
  void Start() override;
  void OnDestroy() override;

  static constexpr auto Fields() { return FieldTable(Field("services", &ServicesLoader::_services)); }

 private:
  void LoadServices();
  void AllServicesLoaded();
  void ResetAndDispose();
  void Promise_UnhandledException(const std::string& sender, const std::exception_ptr& error);

  std::vector<Ref<AbstractService>> _services;
};

}  // namespace vexmo::services
