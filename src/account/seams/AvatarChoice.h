#pragma once

#include "account/seams/Neighbour.h"
#include "engine/canvas/Image.h"
#include "services/bus/CosmeticsPublicData.h"
#include "ui/displayers/UIStackDisplayer.h"

namespace vexmo::account {

// The face of a player who has no account yet.
class AvatarChoice {
 public:
  virtual ~AvatarChoice() = default;

  virtual services::CosmeticsAvatarPublicData CreateDefaultAvatarData() { return {}; }
  virtual void Show(Image& /*place*/, const services::CosmeticsAvatarPublicData&) {}
  // Its changes come as UserCosmeticsDataUpdatedMessage.
  virtual bool HasEditor() const { return false; }
  virtual void OpenEditor(ui::UIStackDisplayer&, const services::CosmeticsAvatarPublicData&) {}
};

}  // namespace vexmo::account
