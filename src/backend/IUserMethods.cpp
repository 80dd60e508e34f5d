/*
 * Delivers the call to register even to a late listener: a raise with nobody listening leaves the
 * flag as it is, and the next listener added clears it and is called at once.
 */
#include "backend/IUserMethods.h"

namespace vexmo::backend {

std::string LoginResult::ToString() const {
  return fmt::format("[LoginResult] userId:{} session:*** type:{}", UserId,
                     Type == LoginType::Corvel ? "Corvel" : "Facebook");
}

void IUserMethods::AddOnRegistrationRequired(const Action<>& listener) {
  _onRegistrationRequired.Add(listener);
  if (std::exchange(RegistrationRequired, false)) listener();
}

void IUserMethods::TryRaiseOnRegistrationRequired() {
  if (_onRegistrationRequired.IsEmpty()) return;
  _onRegistrationRequired();
  RegistrationRequired = false;
}

}  // namespace vexmo::backend
