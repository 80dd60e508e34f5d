/*
 * A tile of the board that shows a category's name, badge and score and passes taps on. The owner
 * calls UpdateUI with the score and the tap action, then UpdateState as the board moves on, and
 * UnlockAnimation when the category is opened. The flags at the end carry what one call found out
 * to the next.
 */
#pragma once

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/motion/Animator.h"
#include "events/metas/tiles/TilesModel.h"
#include "ui/widgets/buttons/VXButton.h"
#include "ui/widgets/looks/UIGradient.h"

namespace vexmo::events {

// One category of the board.
class CategoryTile : public Component {
 public:
  struct Colours {
    Colour Top, Bottom;

    static constexpr auto Fields() {
      return FieldTable(Field("top", &Colours::Top), Field("bottom", &Colours::Bottom));
    }
  };

  // The score is -1 while it is locked.
  void UpdateUI(const TilesCategory& category, int score, const TilesConfig& config, Action<> onTap);
  void UpdateState(TilesState state);
  void UnlockAnimation();  // it keeps its lock, and its place above the shade, until the key has come
  Vector2 GetLockPosition(Vector2 offset = {}) const { return _lockIcon->Transform.ToWorld(offset); }

  void Awake() override {
    // Subscribed once, the handler looks up _onTap at the moment of the tap, so UpdateUI can swap
    // the action without subscribing again.
    _button->OnClick.Add({this, [this] { _onTap(); }});
  }

  static constexpr auto Fields() {
    using T = CategoryTile;
    return FieldTable(
        Field("name", &T::_name), Field("score", &T::_scoreText), Field("scoreContainer", &T::_scoreContainer),
        Field("scoreIcon", &T::_scoreIcon), Field("lock", &T::_lockIcon), Field("checkmark", &T::_checkmarkIcon),
        Field("background", &T::_background), Field("icon", &T::_categoryIcon), Field("shadow", &T::_shadow),
        Field("button", &T::_button), Field("canvas", &T::_canvas), Field("animator", &T::_animator),
        Field("highlightSortingOrder", &T::_highlightSortingOrder), Field("unlocked", &T::_unlockedColours),
        Field("locked", &T::_lockedColours), Field("finished", &T::_finishedColours));
  }

 private:
  Routine Unlock();

  Ref<Text> _name, _scoreText;
  Ref<GameObject> _scoreContainer, _lockIcon, _checkmarkIcon, _shadow;
  Ref<ui::UIGradient> _background;
  Ref<Image> _categoryIcon, _scoreIcon;
  Ref<ui::VXButton> _button;
  Ref<Canvas> _canvas;
  Ref<Animator> _animator;
  // Used as the canvas order only while the tile can be unlocked.
  int _highlightSortingOrder = 3;
  Colours _unlockedColours, _lockedColours, _finishedColours;

  Action<> _onTap;
  // The latest state asked for, kept even during the unlocking so that it can be applied
  // afterwards.
  TilesState _state = TilesState::MetaSelectCategory;
  bool _isLocked = true, _isFinished = false;
  // Set for the length of Unlock; meanwhile UpdateState changes nothing on the screen.
  bool _isUnlocking = false;
};

}  // namespace vexmo::events
