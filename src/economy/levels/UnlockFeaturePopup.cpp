/*
 * Fills a popup about one unlocked feature once it has both its model and its start, in whichever
 * order they come. The feature's type picks the layout, and a type that is neither product nor
 * quiz leaves both hidden. A product is previewed on a copy of the player's avatar, and reaches
 * the stored avatar in the callback given to WhenInFront. A quiz shows its cached name and, if it
 * expires, a countdown.
 */
#include "economy/levels/UnlockFeaturePopup.h"

#include "account/LocalPlayer.h"
#include "account/state/FirstAvatar.h"
#include "backend/HubModules.h"
#include "economy/levels/ProgressionManager.h"
#include "quizzes/special/UnlockableQuizDataModel.h"
#include "quizzes/special/VexmoSpecialQuizzesMethods.h"
#include "services/texts/ScriptLocalization.h"
#include "social/avatar/UserAvatar.h"
#include "social/avatar/catalogue/AvatarSource.h"

namespace vexmo::economy {

// A popup that waits for its turn starts before it has its model.
void UnlockFeaturePopup::SetModel(const ui::ViewModelRef& viewModel) {
  _model = ui::ModelAs<UnlockFeaturePopupData>(viewModel);
  SetUp();
}

void UnlockFeaturePopup::Start() {
  UIViewController::Start();
  _isStarted = true;
  SetUp();
}

void UnlockFeaturePopup::SetUp() {
  // SetModel and Start both end here: the first of them returns at this line and the second does
  // the work.
  if (!_isStarted || !_model) return;
  const UnlockableFeature& feature = _model->UnlockableFeature;
  _productLayout->SetActive(feature.type == UnlockableFeature::Product);
  _quizLayout->SetActive(feature.type == UnlockableFeature::Quiz);
  if (_productLayout->IsActive()) ShowProduct(feature.name);
  if (_quizLayout->IsActive()) ShowQuiz(feature.name);
}

void UnlockFeaturePopup::ShowProduct(const std::string& itemId) {
  // The frame wording stands unless the catalogue knows the item as another type. An unknown id
  // keeps it and gets no preview.
  _unlockedText->Content = Terms::progression_unlocked_frame_text();
  const social::AvatarSource& catalogue = social::AvatarSource::Instance();
  const auto item = catalogue.GetComponentFromId(itemId);
  if (!item) return;
  if (item->ComponentType->Name() != social::AvatarComponentType::Frame)
    _unlockedText->Content = services::Localisation::Text("progression_unlocked_item_text");
  auto& publicState = account::PublicState();
  const auto& worn = publicState.CosmeticsPublicData().AvatarData;
  // AvatarData is dereferenced below, so a player with none, or an empty one, first gets the
  // catalogue's default.
  if (!worn || worn->Components.empty()) account::BeginWithAvatar(publicState, catalogue.CreateDefaultAvatarData());
  auto look = *publicState.CosmeticsPublicData().AvatarData;
  social::Add(look, *item);
  _productLayout->GetComponentInChildren<social::UserAvatar>()->SetAvatar(look, {});
  // The item is captured by value, since the callback can outlive this call's locals.
  WhenInFront([&publicState, itemId, item = *item] {
    social::Add(*publicState.CosmeticsPublicData().AvatarData, item);
    ProgressionManager::Instance().IsFeatureUnlocked(itemId);  // from now on it is known
    ProgressionManager::Instance().SetHasCheckedFramesUnlocked();
    publicState.Save(true);
  });
}

void UnlockFeaturePopup::ShowQuiz(const std::string& quizId) {
  _unlockedText->Content = Terms::progression_unlocked_quiz_text();
  const auto quiz = backend::FindModule<quizzes::VexmoSpecialQuizzesMethods>()->TryGetQuizFromCache(quizId);
  _quizName->Content = quiz ? quiz->name : "";
  // The cast gives null for a missing quiz as well as for one of another kind, so one test covers
  // both.
  const auto* unlockable = dynamic_cast<const quizzes::UnlockableQuizDataModel*>(quiz.get());
  if (!unlockable || unlockable->GetExpireTime() == DateTime()) return;
  _quizCountdown->Init(unlockable->GetExpireTime(), Terms::GENERAL_ENDS_IN());
  _quizCountdown->StartCountdown();
}

const Register<UnlockFeaturePopup> registered;

}  // namespace vexmo::economy
