/*
 * Declares the badge and name with a canvas group for each, so that the two can fade at different
 * times. Showing, moving to the other position and hiding are separate calls, and their order is
 * up to the owner.
 */
#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "ui/widgets/effects/MorphableTransform.h"

namespace vexmo::questions {
class CategorySpriteMap;
}

namespace vexmo::party {

class PartyEventData;

// A party's badge and name: the template "PartyEventLogo".
class PartyEventLogoComponent : public Component {
 public:
  // Sets the alphas but doesn't activate the object, as ShowAnimated does.
  void Show(const PartyEventData& event);
  float ShowAnimated(const PartyEventData& event);  // answers when it has been seen for long enough
  float ShowAnimated(const questions::CategorySpriteMap* category, const std::string& name);
  // Needs a template that fills the optional "morph" field, as the move is made through it.
  void AnimateToTopPosition(Action<> completed);
  void HideAndReset();

  static constexpr auto Fields() {
    using L = PartyEventLogoComponent;
    return FieldTable(Field("badge", &L::_categoryImage), Field("name", &L::_eventNameText),
                      Optional("morph", &L::_morphableTransform), Field("logoGroup", &L::_canvasGroupLogo),
                      Field("nameGroup", &L::_nameCanvasGroup), Field("logoDuration", &L::_logoAnimDuration),
                      Field("nameDuration", &L::_nameAnimDuration), Field("nameDelay", &L::_nameDelay),
                      Field("displayDuration", &L::_displayDuration));
  }

 private:
  Ref<Image> _categoryImage;
  Ref<Text> _eventNameText;
  Ref<ui::MorphableTransform> _morphableTransform;  // only the intro's moves
  Ref<CanvasGroup> _canvasGroupLogo, _nameCanvasGroup;
  // In seconds. PartyIntroViewComponent waits for the sum that ShowAnimated makes of them.
  float _logoAnimDuration = 0.5f, _nameAnimDuration = 0.4f, _nameDelay = 0.25f, _displayDuration = 0.4f;
};

}  // namespace vexmo::party
