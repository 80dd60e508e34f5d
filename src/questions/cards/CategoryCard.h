#pragma once

#include "engine/canvas/Button.h"
#include "engine/motion/ClipPlayer.h"
#include "questions/cards/CategoryHeader.h"
#include "questions/categories/CategorySpriteMapper.h"
#include "questions/models/CategoryDataModel.h"
#include "questions/pictures/TextureDownloadData.h"
#include "ui/widgets/looks/UIGradient.h"

namespace vexmo::questions {

// The face that a card shows before its question: the template "CategoryCard".
class CategoryCard : public Component {
 public:
  static constexpr float GrowSeconds = 0.6f;

  // With the downloaded picture, where there is one.
  void SetContent(const BaseCategoryDataModel& category, const TextureDownloadData* download = nullptr);
  // The first category, with the badge of the given entry or of its own.
  void SetContentForParty(const std::vector<BaseCategoryDataModel>& categories, const CategorySpriteMap* map = nullptr);

  void Show(Action<> shown = {});
  float ShowFromBehind(const std::string& name, Colour colour, const std::string& categoryId, Action<> shown = {});
  void Hide() { Object().SetActive(false); }
  Button& Background() const { return *_background; }

  static constexpr auto Fields() {
    using C = CategoryCard;
    return FieldTable(Field("header", &C::_header), Field("animation", &C::_animation),
                      Field("showClip", &C::_animClipShowCategoryCard), Field("container", &C::_container),
                      Field("picture", &C::catImage), Field("downloadedPicture", &C::catDownloadedImage),
                      Field("catalogue", &C::catMapper), Field("background", &C::_background), Field("logo", &C::_logo),
                      Optional("gradient", &C::_backgroundGradientImage),
                      Field("useOfflineTexture", &C::_useOfflineTexture));
  }

 private:
  void ShowLook(const CategorySpriteMap& map);
  void ShowDownloaded(const SpriteRef& picture);  // none for the catalogue's

  Ref<CategoryHeader> _header;
  Ref<ClipPlayer> _animation;
  ClipRef _animClipShowCategoryCard;
  Ref<GameObject> _container;
  Ref<Image> catImage;
  Ref<Image> catDownloadedImage;  // its parent frames it
  Ref<CategorySpriteMapper> catMapper;
  Ref<Button> _background;
  Ref<GameObject> _logo;
  Ref<ui::UIGradient> _backgroundGradientImage;
  bool _useOfflineTexture = false;  // it keeps the picture of its view file
};

}  // namespace vexmo::questions
