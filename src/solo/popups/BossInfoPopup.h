/*
 * Declares the popup in which a boss speaks, and the model that carries the boss's id and message
 * key to it. SetModel passes both on to the two setters, which can also be called directly.
 */
#pragma once

#include "engine/canvas/Text.h"
#include "solo/popups/AnimatedPopup.h"
#include "solo/widgets/BossIcon.h"
#include "ui/popups/GenericPopupData.h"

namespace vexmo::solo {

struct BossInfoPopupModel : ui::GenericPopupData {
  BossInfoPopupModel(int id, std::string messageKey) : bossID(id), bossMessageKey(std::move(messageKey)) {
    Background = BackgroundType::DarkOverlay;
  }
  bool IsStillTrue() const override;  // the map closes with the month's event

  int bossID;
  // A key for Localisation, not the text itself.
  std::string bossMessageKey;
};

// A boss challenges the player.
class BossInfoPopup : public AnimatedPopup {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;
  void SetBossIcon(int bossId) { _bossIcon->SetBossIcon(bossId); }
  void SetBossMessage(const std::string& bossMessageKey);

  static constexpr auto Fields() {
    using P = BossInfoPopup;
    return ExtendFields<AnimatedPopup>(Field("boss", &P::_bossIcon), Field("message", &P::_message),
                                       Field("fallbackTerm", &P::_fallbackMessageKey));
  }

 private:
  void OnTap() override;

  Ref<BossIcon> _bossIcon;
  Ref<Text> _message;
  // Also a key, used when the model's key has no text.
  std::string _fallbackMessageKey;
};

}  // namespace vexmo::solo
