/*
 * Colours each vertex by its place between the pivot and the farthest edge.
 */
#include "ui/widgets/looks/GradientImage.h"

namespace vexmo::ui {

void GradientImageX::Change(std::span<Vertex> vertices) {
  float right = 0;
  for (const Vertex& vertex : vertices) right = std::max(right, vertex.position.x);
  // With the right edge at 200, a vertex at 50 gets 0.75 of the first colour.
  for (Vertex& vertex : vertices) Paint(vertex, right > 0 ? 1 - vertex.position.x / right : 1);
}

void GradientImageY::Change(std::span<Vertex> vertices) {
  float top = 0;
  for (const Vertex& vertex : vertices) top = std::max(top, vertex.position.y);
  // Vertices at or below the pivot get the second colour alone.
  for (Vertex& vertex : vertices) Paint(vertex, top > 0 ? vertex.position.y / top : 0);
}

const Register<GradientImageX, GradientImageY> registered;

}  // namespace vexmo::ui
