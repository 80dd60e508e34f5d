/*
 * Shows a card that turns over on Flip and paints its banners with the gradient of the theme
 * picked in a dropdown. Start fills the dropdown from the themes and Paint takes its index back to
 * the same list, so the two must keep one order. The running tween in _turn is what keeps a second
 * turn from starting.
 */
#include "engine/canvas/Dropdown.h"
#include "engine/canvas/Image.h"
#include "engine/motion/Tween.h"

namespace vexmo::gallery {

namespace {

// A player's card with two sides, in the colours that are chosen below it.
class Profile : public Component {
 public:
  struct Theme {
    std::string name;
    std::vector<Colour> colours;

    static constexpr auto Fields() {
      return FieldTable(Field("name", &Theme::name), Field("colours", &Theme::colours));
    }
  };

  void Start() override {
    std::vector<std::string> names;
    for (const Theme& theme : _themes) names.push_back(theme.name);
    _choice->SetOptions(std::move(names));
    _choice->OnValueChanged.Add({this, &Profile::Paint});
    // Paints once by hand, so that the banners match the choice before anyone changes it.
    Paint(_choice->Index());
  }

  void Flip() {
    // A call during a turn is dropped, not kept for later.
    if (!_turn.IsRunning()) StartRoutine(Turn());
  }

  static constexpr auto Fields() {
    using P = Profile;
    return FieldTable(Field("card", &P::_card), Field("front", &P::_front), Field("back", &P::_back),
                      Field("banners", &P::_banners), Field("choice", &P::_choice), Field("themes", &P::_themes));
  }
  static constexpr auto Methods() { return MethodTable(Method("Flip", &Profile::Flip)); }

 private:
  void Paint(int theme) {
    for (Image* banner : _banners) {
      Shape shape = banner->Panel().value();
      // An index outside the themes throws here, a negative one too, since the cast makes it huge.
      shape.gradient = _themes.at(static_cast<size_t>(theme)).colours;
      banner->SetPanel(shape);
    }
  }

  // It recedes until its edge shows, and comes back from the other edge with the other side.
  Routine Turn() {
    constexpr double half = 0.35;
    // From the front the card turns 0 to 90, jumps to -90 and goes on to 0; from the back the
    // signs are reversed. The sides are swapped at the jump, when the card is seen edge-on.
    const float edge = _front->IsActive() ? 90 : -90;
    Tween::LocalPosition(*_card, Vector3{_card->Transform.LocalPosition(), 600}, half)
        .Ease(Ease::OutQuad)
        .BackAndForth(2);
    co_await (_turn = Tween::Rotation(*_card, {0, edge, 0}, half).Ease(Ease::InQuad));
    _back->SetActive(edge > 0);
    _front->SetActive(edge < 0);
    _card->Transform.Rotation.y = -edge;
    // Not awaited, but kept in _turn, so Flip still refuses until the second half is over.
    _turn = Tween::Rotation(*_card, {}, half).Ease(Ease::OutQuad);
  }

  Ref<GameObject> _card, _front, _back;
  std::vector<Ref<Image>> _banners;
  Ref<Dropdown> _choice;
  std::vector<Theme> _themes;
  Tween _turn;
};
const RegisterComponent<Profile> profile("GalleryProfile");

}  // namespace

}  // namespace vexmo::gallery
