#pragma once

#include "economy/counters/CurrencyCounter.h"
#include "solo/map/bar/HudController.h"
#include "solo/widgets/EnergyBar.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::solo {

// The bar below a map: the ways into the next level, the free tries, the coins, the music and the way back.
class HudView : public Component {
 public:
  void Init(HudModel& model, HudController& controller, MapMode& mode, ui::UIViewController& map);
  void Update() override;

  static constexpr auto Fields() {
    using V = HudView;
    return FieldTable(Field("play", &V::_playButton), Field("pay", &V::_payButton), Field("video", &V::_videoButton),
                      Field("back", &V::_backButton), Field("music", &V::_musicButton),
                      Field("coins", &V::_currencyCounter), Field("price", &V::_priceText),
                      Field("energy", &V::_energyContainer), Field("energyBar", &V::_energyBar),
                      Field("nextTry", &V::_nextTry), Field("nextLife", &V::_nextLifeText),
                      Field("musicImage", &V::_musicButtonImage), Field("musicOn", &V::_musicButtonOnSprite),
                      Field("musicOff", &V::_musicButtonOffSprite), Field("finished", &V::_finishedNote));
  }

 private:
  void OnPlay() { _controller->PlayGame(false); }
  void ShowEntries();
  void FreeRetriesChanged(int freeTries);
  void RetryCostChanged(int cost) { _priceText->Content = std::to_string(cost); }
  void CurrentlevelChanged(int level);
  void MusicOffChanged(bool isOff) {
    _musicButtonImage->SetSprite(isOff ? _musicButtonOffSprite : _musicButtonOnSprite);
  }
  void UpdateVideoButton();
  bool HasLevel() const;
  void SetInteractable(bool isInteractable);

  Ref<ui::VXButton> _playButton, _payButton, _videoButton, _backButton, _musicButton;
  Ref<ui::VXButton> _nextTry;  // rests in the free button's place, so that no price comes up there
  Ref<economy::CurrencyCounter> _currencyCounter;
  Ref<GameObject> _energyContainer, _finishedNote;
  Ref<Text> _priceText, _nextLifeText;
  Ref<EnergyBar> _energyBar;
  Ref<Image> _musicButtonImage;
  SpriteRef _musicButtonOnSprite, _musicButtonOffSprite;

  Ref<HudController> _controller;
  HudModel* _model = nullptr;  // both outlive the controller
  MapMode* _mode = nullptr;
};

}  // namespace vexmo::solo
