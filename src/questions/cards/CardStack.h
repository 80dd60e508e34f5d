#pragma once

#include "engine/motion/Animator.h"
#include "questions/cards/CardFlipper3D.h"
#include "questions/cards/CategoryCard.h"
#include "questions/cards/QuestionCard.h"
#include "questions/pictures/ImageQuestionTextureDownloadHelper.h"

namespace vexmo::questions {

using CategoryList = std::vector<BaseCategoryDataModel>;

// The card of a question view with its two faces, its shadow and its pictures: the template "CardStack". It drops in
// showing the category, turns over to the question, and flies off the next card.
class CardStack : public Component {
 public:
  // The only category, or the question's own. None when that isn't among them.
  static const BaseCategoryDataModel* FindCategory(const CategoryList& categories, const QuestionDataModel& question);
  // The same, but a missing one is reported with this message, and the first stands in.
  static const BaseCategoryDataModel& CategoryOrFirst(const CategoryList& categories, const QuestionDataModel& question,
                                                      const std::string& message);
  static std::string GetStatusText(TextureDownloadData::Status status);

  CategoryCard& Front() const { return *_categoryCard; }
  QuestionCard& Back() const { return *_questionCard; }
  CategoryHeader& Header() const { return *_header; }
  ImageQuestionTextureDownloadHelper& Downloads() const { return *_textureDownloadHelper; }
  GameObject& CategoryImageDownloadingText() const { return *_categoryImageDownloadingText; }

  void Clear();                            // no question and no shadow
  void SetTapAction(const Action<>& tap);  // on both faces, in place of the last one
  void ShowHeader(const BaseCategoryDataModel& category);
  void SetLoadingText(bool isShown, const std::string& text);

  void ShowCategoryCard(Action<> shown);
  // Ends at once for a text question. `showWaiting` hears when a wait begins, with its text, and when none is needed.
  Routine WaitForPicture(bool isImageQuestion, int questionIndex, Action<bool, const std::string&> showWaiting);
  void Flip(Action<> started, Action<> landed);
  // The next category, where one is given, comes up from behind.
  void HideQuestion(const BaseCategoryDataModel* next, Action<> hidden);

  void ResetQuestionCardTransform();
  void FadeShadow(float alpha, float duration, float delay = 0);
  void SetShadowActive(bool active);
  void SetCardFrontActive(bool active) { _categoryCard->Object().SetActive(active); }
  void SetCardBackActive(bool active);

  static constexpr auto Fields() {
    using S = CardStack;
    return FieldTable(
        Field("header", &S::_header), Optional("badge", &S::_badge), Field("categoryCard", &S::_categoryCard),
        Field("questionCard", &S::_questionCard), Field("shadow", &S::_cardShadow), Field("flipper", &S::_flipper),
        Field("downloads", &S::_textureDownloadHelper), Field("loading", &S::_loadingContent),
        Field("loadingText", &S::_loadingContentText), Field("categoryLoading", &S::_categoryImageDownloadingText),
        Optional("animator", &S::_animator), Field("animation", &S::_animation),
        Field("hideClip", &S::_animClipHideQuestionCard), Field("questionCardTop", &S::_questionCardTop),
        Field("questionCardBottom", &S::_questionCardBottom), Field("flipDuration", &S::_flipCardDuration),
        Field("shadowFadeDuration", &S::_shadowFadeDuration));
  }

 private:
  Routine FlyOff(Action<> hidden);

  Ref<CategoryHeader> _header;
  Ref<Image> _badge;
  Ref<CategoryCard> _categoryCard;
  Ref<QuestionCard> _questionCard;
  Ref<Graphic> _cardShadow;
  Ref<CardFlipper3D> _flipper;
  Ref<ImageQuestionTextureDownloadHelper> _textureDownloadHelper;
  Ref<GameObject> _loadingContent;
  Ref<Text> _loadingContentText;
  Ref<GameObject> _categoryImageDownloadingText;
  Ref<Animator> _animator;  // with the state "HideQuestionWithCategoryCard", in place of the clip
  Ref<ClipPlayer> _animation;
  ClipRef _animClipHideQuestionCard;
  float _questionCardTop = 0;
  float _questionCardBottom = 0;
  float _flipCardDuration = 0.7f;
  float _shadowFadeDuration = 0.25f;
};

}  // namespace vexmo::questions
