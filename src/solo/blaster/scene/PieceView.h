#pragma once

#include "engine/canvas/Image.h"
#include "solo/blaster/puzzle/Piece.h"

namespace vexmo::solo {

// A piece on the screen. It falls by itself to where it is sent, and bounces there.
class PieceView : public Component {
 public:
  static SpriteRef SpriteOf(const puzzle::Piece& piece);

  void Show(const puzzle::Piece& piece) { _body->SetSprite(SpriteOf(piece)); }
  void Promise(std::optional<puzzle::Kind> bonus);  // that its group would leave
  void FallTo(float y) { _floor = y; }
  bool IsFalling() const { return _floor.has_value(); }

  void Appear(double delay);
  void Shake();
  void Pop();                        // and ends
  void MergeInto(Vector2 position);  // and ends

  void Update() override;

  static constexpr auto Fields() {
    using P = PieceView;
    return FieldTable(Field("body", &P::_body), Field("mark", &P::_mark), Field("gravity", &P::_gravity),
                      Field("bounce", &P::_bounce));
  }

 private:
  void Fall(float seconds);
  void Straighten();  // whatever bounce or shake is under way

  Ref<Image> _body, _mark;
  float _gravity = 0;  // units a second, each second
  float _bounce = 0;   // the share of its speed that it keeps

  std::optional<float> _floor;
  float _speed = 0;  // downwards
};

}  // namespace vexmo::solo
