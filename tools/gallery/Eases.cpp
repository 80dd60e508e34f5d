/*
 * Draws a board that compares eases by sight. EaseBoard makes one row for each family, and Show
 * sets that row's balls rolling to and fro with the same time and delay, so only the ease differs.
 */
#include "engine/canvas/Text.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Template.h"

namespace vexmo::gallery {

namespace {

// A row of the board: one family of eases, each moving a ball along a track of its own.
class EaseRow : public Component {
 public:
  void Show(const std::string& family) {
    _name->Content = family;
    // Linear is the same from either side, so it keeps one ball and the tracks of the other two
    // are hidden.
    const bool hasSides = family != "Linear";
    _out->Parent()->SetActive(hasSides);
    _inOut->Parent()->SetActive(hasSides);
    const auto move = [&](GameObject& ball, const std::string& side) {
      Ease ease;
      // The ease is looked up by its joined name, such as "InOutSine", or plain "Linear" when
      // there is no side.
      FromJson(Json(side + family), ease);
      // The ball stops with its edge at the track's end: a track of 300 and a ball of 20 leave 280
      // to go.
      const float way = ball.Parent()->Transform.Size().x - ball.Transform.Size().x;
      Tween::AnchoredPosition(ball, Vector2{way, 0}, 1.6).Ease(ease).Delay(0.4).BackAndForth();
    };
    move(*_in, hasSides ? "In" : "");
    if (!hasSides) return;
    move(*_out, "Out");
    move(*_inOut, "InOut");
  }

  static constexpr auto Fields() {
    return FieldTable(Field("name", &EaseRow::_name), Field("in", &EaseRow::_in), Field("out", &EaseRow::_out),
                      Field("inOut", &EaseRow::_inOut));
  }

 private:
  Ref<Text> _name;
  Ref<GameObject> _in, _out, _inOut;
};

class EaseBoard : public Component {
 public:
  void Start() override {
    for (const char* family :
         {"Linear", "Sine", "Quad", "Cubic", "Quart", "Quint", "Expo", "Back", "Elastic", "Bounce"})
      Instantiate(*_row, &Object()).Show(family);
  }

  static constexpr auto Fields() { return FieldTable(Field("row", &EaseBoard::_row)); }

 private:
  Ref<EaseRow> _row;
};

}  // namespace

const Register<EaseRow, EaseBoard> registered;

}  // namespace vexmo::gallery
