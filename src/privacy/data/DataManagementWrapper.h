/*
 * Declares a page that keeps its texts, buttons and two cards as references listed by name in the
 * field table, and overrides the wrapper's steps for opening, closing and the late update.
 */
#pragma once

#include "privacy/data/AbstractDataManagementView.h"
#include "privacy/hub/AbstractViewWrapper.h"

namespace vexmo::privacy {

// The page from which the player gets a copy of their data, has it removed, or changes their consent.
class DataManagementWrapper : public AbstractViewWrapper {
 public:
  void Open(privacy::Language language) override;
  void Close() override;
  void Awake() override;
  void LateUpdate() override;
  // Gives the open card if there is one, otherwise the page itself. The request card is looked at
  // first, in the same order as for the escape key.
  GameObject& Page() override {
    for (const auto& card : {_requestView, _removeView})
      if (card->IsOpen()) return card->Object();
    return Object();
  }

  static constexpr auto Fields() {
    using D = DataManagementWrapper;
    return FieldTable(Field("title", &D::_title), Field("description", &D::_description),
                      Field("request", &D::_requestButton), Field("remove", &D::_removeButton),
                      Field("privacySettings", &D::_privacySettingsButton), Field("close", &D::_closeButton),
                      Field("requestView", &D::_requestView), Field("removeView", &D::_removeView));
  }

 private:
  Ref<TextElement> _title, _description;
  Ref<ButtonElement> _requestButton, _removeButton, _privacySettingsButton, _closeButton;
  // Held by the base type, as the page needs no more than to open, close and dismiss them.
  Ref<AbstractDataManagementView> _requestView, _removeView;
};

}  // namespace vexmo::privacy
