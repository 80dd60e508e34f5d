#pragma once

#include <set>

#include "engine/objects/GameObject.h"
#include "platform/AdNetwork.h"

namespace vexmo::platform {

class HouseAdView;

// The desktop's advertisements: the game praises itself. They earn nothing and tell nobody about the player.
class HouseAds : public AdNetwork {
 public:
  // What goes wrong with a real network, for tests and walks.
  bool HasFill = true;
  bool FailsToShow = false;

  void Initialize(const std::string& sdkKey, const std::string& userId) override;
  void SetHasUserConsent(bool) override {}
  void SetMuted(bool) override {}  // they are silent
  void ShowDebugger() override;

  void Load(AdFormat format, const std::string& unitId) override;
  bool IsReady(AdFormat, const std::string& unitId) const override { return _loaded.contains(unitId); }
  void Show(AdFormat format, const std::string& unitId, const std::string& placement) override;
  bool CoversTheGame() const override;

  void CreateBanner(const std::string& unitId, const Colour& background, const std::string& placement) override;
  void SetBannerShown(const std::string& unitId, bool isShown) override;

 private:
  void Present(AdFormat format, const AdInfo& info);

  std::set<std::string> _loaded;
  size_t _shownCount = 0;
  Ref<HouseAdView> _view;
  Ref<GameObject> _banner;
};

}  // namespace vexmo::platform
