/*
 * Puts an adapter for the account and one for the settings into their seams, which then own them.
 */
#include "account/Start.h"

#include "account/adapters/AccountAdapter.h"
#include "account/adapters/SettingsAdapter.h"

namespace vexmo::account {

void Start() {
  services::Seam<services::Account>::Fill(std::make_unique<AccountAdapter>());
  services::Seam<services::GameSettings>::Fill(std::make_unique<SettingsAdapter>());
}

}  // namespace vexmo::account
