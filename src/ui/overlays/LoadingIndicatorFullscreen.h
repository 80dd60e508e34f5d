#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/motion/Tween.h"
#include "services/singletons/PersistentSingleton.h"
#include "ui/overlays/Cover.h"

namespace vexmo::ui {

constexpr double LongestUnlessTold = 5;  // seconds

enum class LoadingTextPosition { None, Top, Bottom };
enum class LoadingTextPrefix { Default, Celebration };
constexpr auto Enumerators(LoadingTextPrefix) {
  return std::to_array<std::pair<std::string_view, LoadingTextPrefix>>(
      {{"default", LoadingTextPrefix::Default}, {"celebration", LoadingTextPrefix::Celebration}});
}

// Covers the whole screen while the game waits for its server. Anybody may show and hide it; where there is none,
// nothing happens. Whoever waits for something of their own holds a LoadingOverlay.
class LoadingIndicatorFullscreen : public services::PersistentSingleton<LoadingIndicatorFullscreen> {
 public:
  // Hides itself after a while, unless told otherwise. While it shows, another call changes its text alone.
  static void Show(bool autoHide = true, LoadingTextPosition textPosition = LoadingTextPosition::None);
  static void Hide();
  static bool IsVisible();

  void OnDestroy() override;

  static constexpr auto Fields() {
    using L = LoadingIndicatorFullscreen;
    return FieldTable(Field("container", &L::_container), Field("text", &L::_text),
                      Field("containerTop", &L::_containerTop), Field("containerBottom", &L::_containerBottomImage),
                      Field("textCount", &L::_loadingTextsCount), Field("prefix", &L::_prefix));
  }

 private:
  friend class LoadingOverlay;

  void AddHolder(LoadingTextPosition textPosition);
  void RemoveHolder();
  void FadeIn(bool autoHide);
  void FadeOut();
  void OnFadedOut();
  void PlaceText(LoadingTextPosition position);
  void FitText();
  Routine CycleTexts();
  std::optional<std::string> PickText();

  Ref<CanvasGroup> _container;
  Ref<Text> _text;
  Ref<GameObject> _containerTop;
  Ref<Image> _containerBottomImage;
  int _loadingTextsCount = 0;
  LoadingTextPrefix _prefix = LoadingTextPrefix::Default;
  bool _isShowing = false;  // until it has faded out
  bool _isLeaving = false;
  int _holders = 0;
  std::optional<Cover> _cover;  // until it begins to leave
  std::vector<int> _alreadyDisplayedIndexes;
};

}  // namespace vexmo::ui
