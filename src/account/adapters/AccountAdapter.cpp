/*
 * Hooks the adapter's login event to the user methods; removing Tell first prevents a double
 * subscription.
 */
#include "account/adapters/AccountAdapter.h"

namespace vexmo::account {

Event<>& AccountAdapter::OnLoginSuccess() {
  _methods.OnLoginSuccess.Remove({this, &AccountAdapter::Tell});
  _methods.OnLoginSuccess.Add({this, &AccountAdapter::Tell});
  return _onLoginSuccess;
}

}  // namespace vexmo::account
