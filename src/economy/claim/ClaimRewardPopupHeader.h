/*
 * Declares the claim popup's header and the data that Init fills it from; the icon at hand and the
 * fetched one both go through OnIconLoaded.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::economy {

struct ClaimRewardPopupHeaderData {
  std::string EventName;
  // May be empty: the image then keeps its picture until one is loaded.
  SpriteRef Icon;
  std::string IconURL;  // takes the icon's place when it has come
  bool HideWreath = false;
};

class ClaimRewardPopupHeader : public Component {
 public:
  void Init(const ClaimRewardPopupHeaderData& data);

  static constexpr auto Fields() {
    using H = ClaimRewardPopupHeader;
    return FieldTable(Field("eventName", &H::_eventName), Field("icon", &H::_eventIcon), Field("wreath", &H::_wreath));
  }

 private:
  void OnIconLoaded(const SpriteRef& sprite);

  Ref<Text> _eventName;
  Ref<Image> _eventIcon;
  Ref<GameObject> _wreath;
};

}  // namespace vexmo::economy
