/*
 * Schedules and fills the popup that follows a special quiz. ShowAfter() copies the card and its
 * pictures into a model, so the popup doesn't depend on the quiz, and SetModel() later turns that
 * model into texts, a picture and a button. The button's address is kept until a click decides
 * between a page of the game, an outside address and just closing.
 */
#include "quizzes/results/SpecialQuizEndCardPopup.h"

#include "engine/core/DelayedCall.h"
#include "platform/AddressOpener.h"
#include "platform/ScreenReader.h"
#include "quizzes/special/UnlockableQuizDataModel.h"
#include "services/images/CloudImageCache.h"
#include "services/images/TextureDownloadUtils.h"
#include "services/texts/Localisation.h"
#include "ui/system/UISystem.h"
#include "ui/widgets/RemotePicture.h"

namespace vexmo::quizzes {

using services::TextureDownloadUtils;

void SpecialQuizEndCardPopup::ShowAfter(const SpecialQuizDataModel& quiz, const Owner& gameView) {
  // Unlockable quizzes get no card, and neither does a player with a screen reader on.
  if (!quiz.quizEndCard || !quiz.quizEndCard->hasEndCard || dynamic_cast<const UnlockableQuizDataModel*>(&quiz) ||
      platform::ScreenReader::Get().IsEnabled())
    return;
  const auto model = std::make_shared<SpecialQuizEndCardViewModel>();
  model->EndCardData = quiz.quizEndCard;
  model->QuizEndCardImage = quiz.quizEndCardImage;
  // Requested early and the result ignored: SetModel() wants the same address a second later.
  if (const std::string url = TextureDownloadUtils::GetUriForResolution(quiz.quizEndCardImage); !url.empty())
    services::CloudImageCache::Instance().Get(url, [](const SpriteRef&) {});
  DelayedCall::After(
      1, {&gameView, [model] { ui::UISystem::Instance()->ShowPopup<SpecialQuizEndCardPopup>(model, false); }});
}

void SpecialQuizEndCardPopup::SetModel(const ui::ViewModelRef& viewModel) {
  const auto model = ui::ModelAs<SpecialQuizEndCardViewModel>(viewModel);
  if (!model)  // the displayer discards a view that throws
    throw std::invalid_argument("The SpecialQuizEndCardPopup accepts only a model of type SpecialQuizEndCardViewModel");
  // Closing is put off by a delayed call instead of being done inside SetModel().
  if (!model->EndCardData) return void(DelayedCall::After(0, {this, [this] { Navigateback(); }}));
  const auto& card = *model->EndCardData;
  _title->Content = card.headline;
  _body->Content = card.content;
  _button->Text->Content = card.buttonText.empty() ? services::Localisation::Text("general_close") : card.buttonText;
  _buttonUrl = card.buttonURL;
  ui::ShowRemotePicture(*_picture, TextureDownloadUtils::GetUriForResolution(model->QuizEndCardImage));
}

void SpecialQuizEndCardPopup::OnButtonClick() {
  const std::string url = _buttonUrl;
  // The tag is what follows the last colon: "goto_tag:shop" goes to "shop". This way out skips the
  // Navigateback() below.
  if (url.starts_with("goto_tag:")) return void(ui::UISystem::Instance()->GoToTag(url.substr(url.rfind(':') + 1)));
  if (!url.empty()) platform::AddressOpener::Get().Open(url);
  Navigateback();
}

const Register<SpecialQuizEndCardPopup> registered;

}  // namespace vexmo::quizzes
