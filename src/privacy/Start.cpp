/*
 * Fills the three seams through which the account and the interface reach the help and privacy
 * centre. The guard for the back key is defined here, and the other two come from the adapters.
 */
#include "privacy/Start.h"

#include "platform/ConsentManagement.h"
#include "privacy/adapters/CentreForLogin.h"
#include "privacy/adapters/Terms.h"
#include "ui/seams/ConsentCentre.h"

namespace vexmo::privacy {

using services::Seam;

namespace {

// The back key is also no way round the question for consent.
class BackKeyGuard : public ui::ConsentCentre {
 public:
  bool IsOpen() const override { return ZephCenter::IsOpen() || platform::ConsentManagement::Get().IsShowing(); }
  GameObject* Page() const override {
    // An open consent question goes before the centre's own page; only without one is the centre
    // asked.
    GameObject* const question = platform::ConsentManagement::Get().Page();
    return question ? question : ZephCenter::Page();
  }
};

}  // namespace

void Start() {
  Seam<ui::ConsentCentre>::Fill(std::make_unique<BackKeyGuard>());
  Seam<account::PrivacyCentre>::Fill(std::make_unique<CentreForLogin>());
  Seam<account::TermsOfService>::Fill(std::make_unique<Terms>());
}

}  // namespace vexmo::privacy
