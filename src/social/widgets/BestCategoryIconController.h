#pragma once

#include "engine/canvas/Image.h"
#include "platform/ScreenReaderElement.h"
#include "social/statistics/VexmoUserStatisticsClassic.h"
#include "ui/widgets/effects/LoaderSmall.h"

namespace vexmo::social {

// The badges of a player's best categories; placeholders until there are enough to fill every place.
class BestCategoryIconController : public Component {
 public:
  void Init(const VexmoUserStatisticsClassic& statistics);

  void Start() override;

  static constexpr auto Fields() {
    using C = BestCategoryIconController;
    return FieldTable(Field("icons", &C::_categoryIcons), Field("noCategorySprite", &C::_noCategorySprite),
                      Field("loader", &C::_loader), Field("duration", &C::_animDur), Field("spoken", &C::_spoken));
  }

 private:
  void SetIcon(size_t index, const SpriteRef& sprite, bool isEmpty);

  std::vector<Ref<Image>> _categoryIcons;
  SpriteRef _noCategorySprite;
  Ref<ui::LoaderSmall> _loader;
  Ref<platform::ScreenReaderElement> _spoken;  // the heading's, which then names the categories too
  double _animDur = 0.2;
  bool _hasStatistics = false;
};

}  // namespace vexmo::social
