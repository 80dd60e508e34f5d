/*
 * Declares the popup for one unlocked feature and the model that carries it. The model holds its
 * own copy of the feature, so it doesn't depend on the configuration the feature came from.
 * SetModel and Start each record their half, and SetUp waits for both.
 */
#pragma once

#include "economy/levels/ProgressionConfig.h"
#include "ui/texts/CountdownTimerText.h"
#include "ui/views/UIViewController.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::economy {

struct UnlockFeaturePopupData : ui::IViewModel {
  explicit UnlockFeaturePopupData(economy::UnlockableFeature feature) : UnlockableFeature(std::move(feature)) {}

  // Inside this struct the member hides the type of the same name, which is why the type is
  // written with its namespace.
  economy::UnlockableFeature UnlockableFeature;
};

// Announces what a level has unlocked: a quiz, or an item, which it puts on the player's avatar.
class UnlockFeaturePopup : public ui::UIViewController {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;
  void Start() override;

  static constexpr auto Fields() {
    using P = UnlockFeaturePopup;
    return ExtendFields<UIViewController>(Field("unlockedText", &P::_unlockedText),
                                          Field("productLayout", &P::_productLayout),
                                          Field("quizLayout", &P::_quizLayout), Field("quizName", &P::_quizName),
                                          Field("quizCountdown", &P::_quizCountdown));
  }

 private:
  void SetUp();
  void ShowProduct(const std::string& itemId);
  void ShowQuiz(const std::string& quizId);

  Ref<Text> _unlockedText;
  Ref<GameObject> _productLayout, _quizLayout;  // the first holds the avatar
  Ref<Text> _quizName;
  Ref<ui::CountdownTimerText> _quizCountdown;
  // Null until SetModel has run, and SetUp does nothing while it is.
  std::shared_ptr<UnlockFeaturePopupData> _model;
  bool _isStarted = false;
};

}  // namespace vexmo::economy
