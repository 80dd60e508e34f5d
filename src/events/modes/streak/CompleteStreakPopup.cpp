/*
 * Fills the popup of a completed streak from its model and plays two sounds; the callback goes to
 * the base class, which runs it on closing.
 */
#include "events/modes/streak/CompleteStreakPopup.h"

#include "engine/objects/ComponentClass.h"
#include "services/audio/AudioManager.h"
#include "services/texts/Localisation.h"

namespace vexmo::events {

void CompleteStreakPopup::SetModel(const ui::ViewModelRef& viewModel) {
  const auto model = std::dynamic_pointer_cast<CompleteStreakModel>(viewModel);
  // A model of another type changes nothing, so the callback isn't replaced either.
  if (!model) return;
  _continueCallback = model->ContinueCallback;
  // Without an icon the image keeps the sprite it has.
  if (model->Icon) _icon->SetSprite(model->Icon);
  _categoryName->Content = model->CategoryName;
  ShowScore(services::Localisation::Text("GAME_SCORE") + " ", model->Score, model->MaxScore);
  if (auto* audio = services::AudioManager::Instance()) {
    audio->PlayAudio(services::AudioEnum::MusicStreakComplete, 0.4f);
    audio->PlayAudio(services::AudioEnum::StreakComplete, 0.75f);
  }
}

const Register<CompleteStreakPopup> registered;

}  // namespace vexmo::events
