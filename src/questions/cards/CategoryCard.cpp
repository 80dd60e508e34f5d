/*
 * Fills and shows the category face: colours and picture come from the catalogue, and a downloaded
 * picture takes the place of the catalogue's where there is one. In SetContent and ShowFromBehind
 * a card with _useOfflineTexture keeps its own art, and only the header follows the category.
 * Content goes in first, then Show plays the entry; ShowFromBehind does both in one call.
 */
#include "questions/cards/CategoryCard.h"

#include "engine/motion/Tween.h"
#include "questions/PlayClip.h"
#include "questions/pictures/FitPicture.h"

namespace vexmo::questions {

void CategoryCard::SetContent(const BaseCategoryDataModel& category, const TextureDownloadData* download) {
  _header->Show(category.name, category.GetColor());
  _logo->SetActive(!_useOfflineTexture);
  if (_useOfflineTexture) return;
  ShowLook(*catMapper->GetMap(category.id));
  // This has to follow ShowLook, which may switch the catalogue's picture on; a downloaded one
  // switches it off again.
  ShowDownloaded(download ? download->Texture : nullptr);
}

void CategoryCard::SetContentForParty(const std::vector<BaseCategoryDataModel>& categories,
                                      const CategorySpriteMap* map) {
  const BaseCategoryDataModel& first = categories.at(0);
  _header->Show(first.name, first.GetColor());
  _logo->SetActive(false);
  if (!map) map = catMapper->GetMap(first.id, false);
  if (!map) return;
  if (_backgroundGradientImage) _backgroundGradientImage->SetGradientColors(map->GetLeftColor(), map->GetRightColor());
  // The badge is set from what GetBadge returns and again when it calls back, so a badge that
  // comes later replaces the first.
  catImage->SetSprite(map->GetBadge({this, [this](const SpriteRef& badge) { catImage->SetSprite(badge); }}));
}

void CategoryCard::ShowLook(const CategorySpriteMap& map) {
  if (_backgroundGradientImage) _backgroundGradientImage->SetGradientColors(map.GetLeftColor(), map.GetRightColor());
  catImage->SetSprite(map.GetSprite());
  catImage->Object().SetActive(catImage->Sprite() != nullptr);
}

void CategoryCard::ShowDownloaded(const SpriteRef& picture) {
  GameObject& frame = *catDownloadedImage->Object().Parent();
  frame.SetActive(picture != nullptr);
  if (!picture) return;
  catImage->Object().SetActive(false);
  FitPicture(*catDownloadedImage, picture, frame, services::AlignmentRule::BottomRight);
}

void CategoryCard::Show(Action<> shown) {
  Object().SetActive(true);
  // The player may turn the card before it has landed, which ends its routines.
  Replay(*_animation, _animClipShowCategoryCard);
  // `shown` waits for the clip's length and then for one more deferred call.
  CallAfter(
      _animClipShowCategoryCard->length, [this, shown] { CallAfter(0, shown); }, TimeKind::Game);
}

float CategoryCard::ShowFromBehind(const std::string& name, Colour colour, const std::string& categoryId,
                                   Action<> shown) {
  _header->Show(name, colour);
  if (!_useOfflineTexture) ShowLook(*catMapper->GetMap(categoryId));
  Object().SetActive(true);
  Tween::Scale(*_container, 1, GrowSeconds).From(0.92f).Ease(Ease::OutQuad).OnComplete(std::move(shown));
  return GrowSeconds;
}

const Register<CategoryCard> registered;

}  // namespace vexmo::questions
