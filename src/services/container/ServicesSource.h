#pragma once

#include "services/container/AbstractService.h"

namespace vexmo::services {

// The services of one feature. All data files of this type together are the catalogue.
class ServicesSource : public DataAsset {
 public:
  // The first listed one that is a T, whether it is ready or not; none when there is none.
  template <class T>
  static T* GetService() {
    for (const auto& service : All())
      if (T* found = dynamic_cast<T*>(service.Get())) return found;
    return nullptr;
  }
  // By the names of the sources, then as listed.
  static std::vector<Ref<AbstractService>> All();

  static constexpr auto Fields() { return FieldTable(Field("services", &ServicesSource::_services)); }

 private:
  std::vector<Ref<AbstractService>> _services;
};

}  // namespace vexmo::services
