#pragma once

#include "engine/core/DateTime.h"
#include "engine/core/Owner.h"
#include "social/avatar/catalogue/Requirement.h"

namespace vexmo::social {

// What avatar items, their colours and themes have in common: who may use one, and from when.
class Cosmetic {
 public:
  const std::vector<Requirement>& Requirements() const { return _requirements; }
  bool IsAvailable() const;  // by the server's clock

  static constexpr auto Fields() {
    return FieldTable(Field("requirements", &Cosmetic::_requirements),
                      Field("availableFrom", &Cosmetic::_availabilityDate));
  }

 private:
  std::vector<Requirement> _requirements;
  DateTime _availabilityDate;  // UTC
};

// The entries of a catalogue's list, without empty places.
template <class T>
std::vector<T*> CosmeticsOf(const std::vector<Ref<T>>& list, bool includeNotAvailable) {
  std::vector<T*> found;
  for (T* each : list)
    if (each && (includeNotAvailable || each->IsAvailable())) found.push_back(each);
  return found;
}

}  // namespace vexmo::social
