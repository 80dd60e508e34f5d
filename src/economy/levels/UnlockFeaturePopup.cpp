#include "economy/levels/UnlockFeaturePopup.h"

#include "account/state/PersistedState.h"
#include "services/texts/ScriptLocalization.h"
#include "social/avatar/UserAvatar.h"
#include "social/avatar/catalogue/AvatarSource.h"

namespace vexmo::economy {

using services::ScriptLocalization;

const RegisterComponent<UnlockFeaturePopup> unlockFeaturePopup("UnlockFeaturePopup");

void UnlockFeaturePopup::Start() {
  UIViewController::Start();
  _button->OnClick.Add({this, &UnlockFeaturePopup::OnButtonClick});
  if (!_model) return;
  const UnlockableFeature& feature = _model->UnlockableFeature;
  _productLayout->SetActive(feature.type == UnlockableFeature::Product);
  _quizLayout->SetActive(feature.type == UnlockableFeature::Quiz);
  if (_productLayout->IsActive()) ShowProduct(feature.name);
  if (_quizLayout->IsActive()) ShowQuiz(feature.name);
}

void UnlockFeaturePopup::ShowProduct(const std::string& itemId) {
  _unlockedText->Content = ScriptLocalization::progression_unlocked_frame_text();
  const social::AvatarSource& catalogue = social::AvatarSource::Instance();
  const auto item = catalogue.GetComponentFromId(itemId);
  if (!item) return;
  auto& publicState = Assets::Named<account::VexmoPersistedPublicUserState>("PublicState");
  auto& avatar = publicState.CosmeticsPublicData().AvatarData;
  if (!avatar) avatar = catalogue.CreateDefaultAvatarData();
  social::Add(*avatar, *item);
  publicState.Save(true);
  _productLayout->GetComponentInChildren<social::UserAvatar>()->SetLocalUserAvatar();
}

void UnlockFeaturePopup::ShowQuiz(const std::string&) {
  _unlockedText->Content = ScriptLocalization::progression_unlocked_quiz_text();
}

}  // namespace vexmo::economy
