#pragma once

#include "privacy/consent/PrivacyManager.h"
#include "privacy/elements/ButtonElement.h"
#include "privacy/elements/TextElement.h"

namespace vexmo::privacy {

// A card over the page of the player's data.
class AbstractDataManagementView : public Component {
 public:
  virtual void Open();
  virtual void Dismiss() { Close(); }  // by its close button or the back key
  bool IsOpen() const { return Object().IsActive(); }
  void Awake() override;

  static constexpr auto Fields() {
    using V = AbstractDataManagementView;
    return FieldTable(Field("title", &V::_title), Field("description", &V::_description),
                      Field("close", &V::_closeButton));
  }

 protected:
  void Close() { Object().SetActive(false); }
  static PrivacyManager& Privacy();
  static void Report(std::string_view interaction);

  Ref<TextElement> _title, _description;

 private:
  Ref<ButtonElement> _closeButton;
};

}  // namespace vexmo::privacy
