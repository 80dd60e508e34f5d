#pragma once

#include <optional>

#include "engine/core/Enumeration.h"
#include "engine/core/Function.h"
#include "ui/views/IViewModel.h"

namespace vexmo::ui {

class TwoColorTintedColor;

// A popup of texts and buttons. One of the Set operations decides its kind, once:
//   UISystem::Instance()->ShowPopup(std::make_shared<GenericPopupData>()->SetInformation(title, message));
class GenericPopupData : public IViewModel, public std::enable_shared_from_this<GenericPopupData> {
 public:
  enum class Type { None, Information, ChoiceOptional, ChoiceCritical, ChoiceForced, ForcedAccept };
  enum class PopupResult { Dismiss, Accept, Decline };
  enum class BackgroundType { Blur, Opaque, DarkOverlay, DarkOverlayGeneric };
  using Self = std::shared_ptr<GenericPopupData>;
  using OptionalText = std::optional<std::string>;
  using Asked = Function<bool(PopupResult)>;  // false keeps the popup open
  using Told = Action<PopupResult>;

  OptionalText HeaderText;
  OptionalText BodyText;
  std::string ButtonOkText;  // left empty, each button keeps the label of the template
  std::string ButtonAcceptText;
  std::string ButtonDeclineText;
  std::string Picture;  // a name of art; left empty, the badge of the popup's kind
  Ref<TwoColorTintedColor> ButtonAcceptOverrideColor;
  BackgroundType Background = BackgroundType::Blur;
  Asked ResultCallback;
  Told OnPopupClosedCallback;  // as the popup starts to close
  Type PopupType = Type::None;

  // One button, or a tap beside the popup.
  Self SetInformation(OptionalText header, OptionalText body, Asked result = {}, Told closed = {},
                      std::string ok = {}) {
    return Set(Type::Information, header, body, result, closed, {.ok = ok});
  }
  // Two buttons, or a tap beside the popup.
  Self SetChoiceOptional(OptionalText header, OptionalText body, Asked result = {}, Told closed = {},
                         std::string accept = {}, std::string decline = {}, Ref<TwoColorTintedColor> acceptColor = {}) {
    return Set(Type::ChoiceOptional, header, body, result, closed, {{}, accept, decline}, acceptColor);
  }
  // The same for what can't be undone: the accept button is red.
  Self SetChoiceCritical(OptionalText header, OptionalText body, Asked result = {}, Told closed = {},
                         std::string accept = {}, std::string decline = {}) {
    return Set(Type::ChoiceCritical, header, body, result, closed, {{}, accept, decline});
  }
  // One of two buttons, and no way round them.
  Self SetChoiceForced(OptionalText header, OptionalText body, Asked result = {}, Told closed = {},
                       std::string accept = {}, std::string decline = {}, Ref<TwoColorTintedColor> acceptColor = {}) {
    return Set(Type::ChoiceForced, header, body, result, closed, {{}, accept, decline}, acceptColor);
  }
  // One button, and no way round it.
  Self SetForced(OptionalText header, OptionalText body, Asked result = {}, Told closed = {}, std::string ok = {}) {
    return Set(Type::ForcedAccept, header, body, result, closed, {.ok = ok});
  }

  void SetHeaderAndBody(OptionalText header, OptionalText body);
  void SetAcceptDecline(std::string accept, std::string decline);
  Self SetBackground(BackgroundType type);
  Self SetPicture(std::string art);

  bool IsValid() const { return true; }

 private:
  struct Labels {
    std::string ok, accept, decline;
  };
  Self Set(Type type, OptionalText header, OptionalText body, Asked result, Told closed, Labels labels,
           Ref<TwoColorTintedColor> acceptColor = {});
};

}  // namespace vexmo::ui
