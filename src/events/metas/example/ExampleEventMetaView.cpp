/*
 * Shows the example meta's one level and its wins, and starts the level when the button is
 * pressed. Awake connects the button once; SetModel fills the texts and keeps the level for
 * PlayLevel.
 */
#include "engine/objects/ComponentClass.h"
#include "events/metas/example/ExampleMetaController.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::events {

class ExampleEventMetaView : public MetaComponentView {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override {
    const auto model = ui::ModelAs<ExampleEventMetaViewModel>(viewModel);
    if (!model) return;
    // Kept as a copy, since the model isn't held. A press before the first SetModel would start a
    // default LevelConfig.
    _level = model->Level.levelConfig;
    _playButton->Text->Content = model->Level.name;
    _progressText->Content = fmt::format("Wins: {}", model->Progress.NrWins);
  }

  void Awake() override { _playButton->OnClick.Add({this, &ExampleEventMetaView::PlayLevel}); }

  static constexpr auto Fields() {
    return ExtendFields<UIViewController>(Field("playButton", &ExampleEventMetaView::_playButton),
                                          Field("progress", &ExampleEventMetaView::_progressText));
  }

 private:
  void PlayLevel() { Controller->StartGameSession(_level, {}); }

  Ref<ui::VXButton> _playButton;
  Ref<Text> _progressText;
  LevelConfig _level;
};

const Register<ExampleEventMetaView> registered;

}  // namespace vexmo::events
