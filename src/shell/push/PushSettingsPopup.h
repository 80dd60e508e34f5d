#pragma once

#include "shell/push/PushTopic.h"
#include "ui/views/UIViewController.h"

namespace vexmo::shell {

struct PushSettingsViewModel : ui::IViewModel {
  struct PushSection {
    std::shared_ptr<TopicPushHandler> Handler;
    std::vector<std::string> Topics;
    std::string LocalizationString;  // the header, as shown
  };
  std::vector<PushSection> PushSections;
};

// Lets the player choose what the game may write about.
class PushSettingsPopup : public ui::UIViewController {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;

  static constexpr auto Fields() {
    using P = PushSettingsPopup;
    return ExtendFields<UIViewController>(Field("row", &P::_rowTemplate), Field("rows", &P::_rowContainer));
  }

 private:
  Ref<PushTopic> _rowTemplate;
  Ref<GameObject> _rowContainer;
};

}  // namespace vexmo::shell
