/*
 * Fills the popup with a boss's icon and message, and lets a tap close it once the intro has
 * played.
 */
#include "solo/popups/BossInfoPopup.h"

#include "services/texts/Localisation.h"
#include "solo/single/SingleModeService.h"

namespace vexmo::solo {

using services::Localisation;

bool BossInfoPopupModel::IsStillTrue() const { return !SingleModeService::Instance().IsOpenEventOver(); }

void BossInfoPopup::SetModel(const ui::ViewModelRef& viewModel) {
  const auto model = ui::ModelAs<BossInfoPopupModel>(viewModel);
  // Without a fitting model the icon stays as it is and just the message is set.
  if (model) SetBossIcon(model->bossID);
  SetBossMessage(model ? model->bossMessageKey : "");
}

void BossInfoPopup::SetBossMessage(const std::string& bossMessageKey) {
  // A key that has no text gives way to the popup's own fallback.
  _message->Content = Localisation::Text(Localisation::HasText(bossMessageKey) ? bossMessageKey : _fallbackMessageKey);
}

void BossInfoPopup::OnTap() {
  if (_states->CurrentState() != "Intro") PlayOutro();
}

const Register<BossInfoPopup> registered;

}  // namespace vexmo::solo
