#pragma once

#include "privacy/elements/ButtonElement.h"

namespace vexmo::privacy {

// Asks whether an article has helped.
class RatingElement : public BaseElement {
 public:
  std::string ArticleTitleText;

  void Like() { Rate(true); }
  void Dislike() { Rate(false); }
  void Rate(bool wasUseful);

  void OnStart() override;
  void ApplyTheme() override;

  static constexpr auto Fields() {
    using R = RatingElement;
    return ExtendFields<BaseElement>(Field("question", &R::_textElement), Field("like", &R::_likeButton),
                                     Field("dislike", &R::_dislikeButton));
  }

 private:
  Ref<TextElement> _textElement;
  Ref<LikeButton> _likeButton;
  Ref<LikeButton> _dislikeButton;
};

}  // namespace vexmo::privacy
