/*
 * Declares a list's edge shades: two images, the mode that picks between them, and a flag for each
 * that remembers which way it last faded.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/ListView.h"

namespace vexmo::ui {

// Top and Bottom each leave the other image inactive; TopAndBottom uses both.
enum class ScrollFadeMode { Top, Bottom, TopAndBottom };
constexpr auto Enumerators(ScrollFadeMode) {
  return std::to_array<std::pair<std::string_view, ScrollFadeMode>>({{"top", ScrollFadeMode::Top},
                                                                     {"bottom", ScrollFadeMode::Bottom},
                                                                     {"topAndBottom", ScrollFadeMode::TopAndBottom}});
}

// While the player scrolls, shades the edges behind which there is more.
class ScrollFade : public Component {
 public:
  // Neither fade stops a tween that is already running on the image; HandleEdge does so before it
  // calls them.
  void FadeIn(Image& image) const { Tween::Alpha(image, 1, _fadeDuration); }
  void FadeOut(Image& image) const { Tween::Alpha(image, 0, _fadeDuration); }

  void Start() override;
  void LateUpdate() override;
  void OnDestroy() override;

  static constexpr auto Fields() {
    using S = ScrollFade;
    return FieldTable(Field("scroller", &S::_scroller), Field("topImage", &S::_topImage),
                      Field("bottomImage", &S::_bottomImage), Field("fadeDuration", &S::_fadeDuration),
                      Field("mode", &S::_scrollFadeMode), Field("forceChildPriority", &S::forceChildPriority));
  }

 private:
  // The y of the position is 1 at the top of the list and 0 at its bottom.
  void ValueChanged(Vector2 position);
  // Takes the edge's flag by reference and stores the new state in it.
  void HandleEdge(Image& image, bool& isShowing, bool isMoreBehind);

  Ref<ListView> _scroller;
  // Both are needed in every mode, since Start sets the alpha and the active state of each.
  Ref<Image> _topImage, _bottomImage;
  float _fadeDuration = 0.4f;
  ScrollFadeMode _scrollFadeMode = ScrollFadeMode::Top;
  bool forceChildPriority = false;  // keeps the shades above what is added later
  // These hold the state last asked for, not the current alpha: they flip when a fade starts, not
  // when it ends.
  bool _showingTopImage = false;
  bool _showingBottomImage = false;
};

}  // namespace vexmo::ui
