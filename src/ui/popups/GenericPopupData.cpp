/*
 * Fills in what a generic popup shows and whom it tells. The named setters of the header all go
 * through Set, and the calls return the object itself for chaining, so it must already be owned by
 * a shared_ptr, or shared_from_this throws.
 */
#include "ui/popups/GenericPopupData.h"

#include "engine/core/Log.h"

namespace vexmo::ui {

GenericPopupData::Self GenericPopupData::Set(Type type, OptionalText header, OptionalText body, Asked result,
                                             Told closed, Labels labels, Ref<TwoColorTintedColor> acceptColor) {
  // A second call logs an error and keeps everything from the first, but still returns the object
  // so that the chain goes on.
  if (PopupType != Type::None) {
    Log::Error("Can not change Type of GenericPopupData.");
    return shared_from_this();
  }
  PopupType = type;
  ResultCallback = std::move(result);
  OnPopupClosedCallback = std::move(closed);
  ButtonOkText = std::move(labels.ok);
  ButtonAcceptOverrideColor = acceptColor;
  SetHeaderAndBody(std::move(header), std::move(body));
  SetAcceptDecline(std::move(labels.accept), std::move(labels.decline));
  return shared_from_this();
}

// Can also replace the texts once the type is fixed.
void GenericPopupData::SetHeaderAndBody(OptionalText header, OptionalText body) {
  HeaderText = std::move(header);
  BodyText = std::move(body);
}

void GenericPopupData::SetAcceptDecline(std::string accept, std::string decline) {
  ButtonAcceptText = std::move(accept);
  ButtonDeclineText = std::move(decline);
}

GenericPopupData::Self GenericPopupData::SetBackground(BackgroundType type) {
  Background = type;
  return shared_from_this();
}

GenericPopupData::Self GenericPopupData::SetPicture(std::string art) {
  Picture = std::move(art);
  return shared_from_this();
}

}  // namespace vexmo::ui
