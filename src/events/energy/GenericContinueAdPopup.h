#pragma once

#include "ads/VideoButton.h"
#include "ui/views/UIViewController.h"

namespace vexmo::events {

struct GenericContinueAdPopupModel : ui::IViewModel {
  Action<> OnWatched, OnDeclined;  // exactly one of them comes
  std::string PlacementName;
  Function<bool()> IsOffered;  // none: until it is answered

  bool IsStillTrue() const override { return !IsOffered || IsOffered(); }
};

// Offers to go on with a lost game for a video.
class GenericContinueAdPopup : public ui::UIViewController {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;
  void Navigateback(bool triggeredByAndroidBack = false) override;  // declines
  bool IsStillTrue() const override;  // the day's last video may have been closed too early

  static constexpr auto Fields() {
    return ExtendFields<UIViewController>(Field("adButton", &GenericContinueAdPopup::_adButton));
  }

 private:
  void OnVideoWatched();

  Ref<ads::VideoButton> _adButton;
  std::shared_ptr<GenericContinueAdPopupModel> _model;  // until it is answered
};

}  // namespace vexmo::events
