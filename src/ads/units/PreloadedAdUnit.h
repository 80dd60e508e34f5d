#pragma once

#include "ads/units/IAdUnit.h"

namespace vexmo::ads {

// A format that covers the game, and is loaded before its placement is known.
class PreloadedAdUnit : public IAdUnit {
 public:
  bool IsReady() const final;
  void Load() override;
  bool TryShow(const std::string& placement) final;

 protected:
  using IAdUnit::IAdUnit;

  virtual bool IsAvailable() const = 0;
  virtual void Request() = 0;
  virtual void Show() = 0;
};

}  // namespace vexmo::ads
