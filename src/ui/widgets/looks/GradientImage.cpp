#include "ui/widgets/looks/GradientImage.h"

namespace vexmo::ui {

const RegisterComponent<GradientImageX> gradientImageX("GradientImageX");
const RegisterComponent<GradientImageY> gradientImageY("GradientImageY");
const RegisterComponent<GradientAnimation> gradientAnimation("GradientAnimation");

void GradientImageX::Change(std::span<Vertex> vertices) {
  float right = 0;
  for (const Vertex& vertex : vertices) right = std::max(right, vertex.position.x);
  for (Vertex& vertex : vertices) Paint(vertex, right > 0 ? 1 - vertex.position.x / right : 1);
}

void GradientImageY::Change(std::span<Vertex> vertices) {
  float top = 0;
  for (const Vertex& vertex : vertices) top = std::max(top, vertex.position.y);
  for (Vertex& vertex : vertices) Paint(vertex, top > 0 ? vertex.position.y / top : 0);
}

void GradientAnimation::AnimateTo(const Colour& first, const Colour& second, float duration) {
  _tween.Stop();
  auto* gradient = GetComponent<GradientImage>();
  if (!gradient) return;
  const Colour from1 = gradient->Color1(), from2 = gradient->Color2();
  _tween = Tween::Value(gradient, 0, 1, duration, [=](float value) {
    const float share = std::clamp(value, 0.f, 1.f);
    gradient->SetGradientColors(Mix(from1, first, share), Mix(from2, second, share));
  });
  _tween.Ease(Ease::InOutCubic);
}

}  // namespace vexmo::ui
