#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/core/ProcessWide.h"
#include "engine/motion/ClipPlayer.h"
#include "social/avatar/rig/AvatarRiggedPart.h"
#include "social/avatar/rig/AvatarStills.h"

namespace vexmo::social {

namespace {

// Stands in for the rig's layers while no clip moves them: one texture in place of a dozen and a round mask, which also
// fades as a whole. At rest every slot covers this graphic's rectangle, and the layers' canvas is the round window.
class AvatarStill : public Graphic {
 public:
  void LateUpdate() override { _layers->IsVisible = _player->IsPlaying(); }

  void Draw(Painter& painter) override {
    if (_layers->IsVisible) return;
    const Rect area = painter.Current().area;
    const int pixels = std::max(1, static_cast<int>(std::lround(area.width * _density.For(painter))));
    AvatarStills::Recipe recipe{{}, pixels, _layers->Transform().SizeDelta.x / 2 / area.width};
    for (const Image* slot : _slots)
      if (slot->IsActiveAndEnabled()) recipe.layers.push_back({slot->Sprite(), slot->Material()});
    if (recipe != _recipe) {
      _texture = ProcessWide<AvatarStills>().Get(recipe);
      _recipe = std::move(recipe);
    }
    painter.Draw(*_texture, area, _colour);
  }

  void CompleteTemplate() override {
    if (!_layers) return;
    _slots.clear();
    for (auto* part : _layers->Object().GetComponentsInChildren<AvatarRiggedPart>(true))
      _slots.push_back(part->GetComponent<Image>());
  }

  static constexpr auto Fields() {
    using S = AvatarStill;
    return ExtendFields<Graphic>(Field("layers", &S::_layers), Field("player", &S::_player),
                                 Field("slots", &S::_slots));
  }

 private:
  Ref<Canvas> _layers;
  Ref<ClipPlayer> _player;
  std::vector<Ref<Image>> _slots;
  PixelDensity _density;
  AvatarStills::Recipe _recipe;
  TextureRef _texture;
};

}  // namespace

const Register<AvatarStill> registered;

}  // namespace vexmo::social
