/*
 * Shows one category of the picker and plays its answer: the chosen button gets a rim and grows,
 * another fades to half opacity.
 */
#include "questions/categories/CategoryOptionButton.h"

#include "engine/motion/Tween.h"

namespace vexmo::questions {

void CategoryOptionButton::Init(std::string_view text, Colour colour) {
  Show(text, colour);
  // Undoes what Answer did, so a button can be shown again.
  _rim->SetActive(false);
  _group->Alpha = 1;
  Transform().Scale = {1, 1, 1};
}

void CategoryOptionButton::Answer(bool isChosen) {
  if (!isChosen) return void(Tween::Alpha(*_group, 0.5f, 0.1));
  _rim->SetActive(true);
  Tween::Scale(Object(), 1.06f, 0.1).Ease(Ease::OutBack);
}

const Register<CategoryOptionButton> registered;

}  // namespace vexmo::questions
