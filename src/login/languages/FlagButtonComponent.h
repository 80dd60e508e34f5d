#pragma once

#include "engine/canvas/Image.h"
#include "services/language/FlagsSource.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::login {

class FlagButtonComponent : public ui::VXButton {
 public:
  services::VXLanguage Language() const { return _language; }
  Image& FlagImage() const { return *_flagImage; }
  void SetCallback(Action<FlagButtonComponent&> callback) { _callback = std::move(callback); }
  // Comes up out of nothing, half as bright when the game isn't played in its language yet.
  void FadeIn(double seconds, double delay);

  void Awake() override;
  void OnDisable() override;

  static constexpr auto Fields() {
    return ExtendFields<VXButton>(Field("flag", &FlagButtonComponent::_flagImage),
                                  Field("language", &FlagButtonComponent::_language));
  }

 private:
  void OnTap() { _callback(*this); }

  Ref<Image> _flagImage;
  services::VXLanguage _language = services::VXLanguage::None;
  Action<FlagButtonComponent&> _callback;
};

}  // namespace vexmo::login
