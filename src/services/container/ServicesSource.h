#pragma once

#include "services/container/AbstractService.h"

namespace vexmo::services {

// The catalogue of all services, through which features find one another's.
//   if (auto* rooms = ServicesSource::GetService<RoomService>()) …
class ServicesSource : public DataAsset {
 public:
  // The first listed one that is a T, whether it is ready or not; none when there is none.
  template <class T>
  static T* GetService() {
    const ServicesSource* source = Instance();
    if (!source) return nullptr;
    for (const auto& service : source->_services)
      if (T* found = dynamic_cast<T*>(service.Get())) return found;
    return nullptr;
  }

  static constexpr auto Fields() { return FieldTable(Field("services", &ServicesSource::_services)); }

 private:
  static const ServicesSource* Instance();

  std::vector<Ref<AbstractService>> _services;
};

}  // namespace vexmo::services
