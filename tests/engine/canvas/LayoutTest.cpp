/*
 * Lays out small trees of objects and compares the places of the children as text. Show makes a
 * tree from JSON and runs a frame, in which the layout is done; Places then describes the children
 * in their order. Two components of the tests' own stand in for real contents: Words has a height
 * that depends on its width, and Narrow limits what the others on its object ask for. They are
 * registered at the end so that the JSON can name them.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/LineLayoutGroup.h"
#include "engine/objects/Template.h"

namespace vexmo {
namespace {

// As a text does, it gets higher where it is narrower.
class Words : public Graphic {
 public:
  float Area = 0;

  Vector2 PreferredSize() const override {
    ++Asked;
    // Rounds up to full lines of 100: an area of 90000 at a width of 360 needs 250 and gets 300. A
    // width below 1 counts as 1, so an object without a size doesn't divide by zero.
    return {Area / 100, 100 * std::ceil(Area / std::max(1.f, Transform().Size().x) / 100)};
  }
  void Draw(Painter&) override {}
  static constexpr auto Fields() { return FieldTable(Field("area", &Words::Area)); }
  static inline int Asked = 0;
};

GameObject& Show(const std::string& json) {
  // Gives every tree a template name of its own. Square is added first, as the trees may use it.
  static int number = 0;
  const std::string name = "Layout" + std::to_string(++number);
  Templates::Add("Square", ParseJson(R"({"rect": {"size": [100, 100]}})"));
  Templates::Add(name, ParseJson(json));
  GameObject& shown = Instantiate(Templates::Named(name));
  RunFrame();
  return shown;
}

// Left, top, width and height of each child, from the parent's upper left corner.
std::string Places(const GameObject& parent) {
  std::string places;
  const Rect whole = parent.Transform.Rect();
  for (const GameObject* child : parent.Children()) {
    const Rect rect = child->Transform.Rect();
    const Vector2 at = Vector2(child->Transform.LocalPosition()) + rect.Min();
    // Coordinates go upwards but the text counts from the top: in a parent 200 high, a child 50
    // high whose lower edge is at 130 gives 200 - 130 - 50 = 20.
    places += fmt::format("{},{} {}x{}  ", std::lround(at.x - whole.x), std::lround(whole.Max().y - at.y - rect.height),
                          std::lround(rect.width), std::lround(rect.height));
  }
  return places;
}

TEST(LayoutTest, PlacesTheMembersOfItsGroups) {
  // In the third case, 100 and 80 leave 320 of 500, shared 3 to 1: 100 + 240 and 80 + 80. B's
  // least height of 500 holds even in a parent of 200. In the fourth, 400 are wanted and 300 are
  // there: beyond the least 200 half of the wish can be met, so A gets 200. In the fifth, the
  // ignored B takes no share, and the others stand in the middle of 300 each. In the grid, three
  // columns and two gaps fill exactly 320.
  const std::pair<const char*, const char*> cases[] = {
      {R"({"rect": {"size": [500, 200]}, "HorizontalLayoutGroup": {"padding": [10, 20, 30, 40], "spacing": 5}, "children": [
           {"name": "A", "rect": {"size": [100, 50]}}, {"name": "B", "rect": {"size": [60, 80], "anchor": "bottom"}}]})",
       "10,20 100x50  115,20 60x80  "},
      {R"({"rect": {"size": [500, 200]}, "HorizontalLayoutGroup": {"align": "bottom-right"}, "children": [
           {"name": "A", "rect": {"size": [100, 50]}}, {"name": "B", "rect": {"size": [60, 80]}}]})",
       "340,150 100x50  440,120 60x80  "},
      {R"({"rect": {"size": [500, 200]}, "HorizontalLayoutGroup": {"controlWidth": true, "controlHeight": true},
           "children": [{"name": "A", "LayoutElement": {"preferred": [100, 50], "flexible": [3, -1]}},
                        {"name": "B", "LayoutElement": {"min": [80, 500], "flexible": [1, 1]}}]})",
       "0,0 340x50  340,0 160x500  "},
      {R"({"rect": {"size": [300, 200]}, "HorizontalLayoutGroup": {"controlWidth": true}, "children": [
           {"name": "A", "use": "Square", "LayoutElement": {"min": [100, -1], "preferred": [300, -1]}},
           {"name": "B", "use": "Square", "LayoutElement": {"min": [100, -1], "preferred": [100, -1]}}]})",
       "0,0 200x100  200,0 100x100  "},
      {R"({"rect": {"size": [300, 600]}, "VerticalLayoutGroup": {"expandHeight": true, "align": "center"}, "children": [
           {"name": "A", "use": "Square"}, {"name": "B", "LayoutElement": {"ignore": true}},
           {"name": "C", "use": "Square"}]})",
       "100,100 100x100  150,300 0x0  100,400 100x100  "},
      {R"({"rect": {"size": [320, 400]}, "GridLayoutGroup": {"cell": [100, 50], "spacing": [10, 20], "align": "bottom"},
           "children": [{"name": "A"}, {"name": "B"}, {"name": "C"}, {"name": "D"}]})",
       "0,280 100x50  110,280 100x50  220,280 100x50  0,350 100x50  "},
  };
  for (const auto& [json, expected] : cases) EXPECT_EQ(Places(Show(json)), expected) << json;
}

TEST(LayoutTest, FitsACardRoundItsWrappedText) {
  GameObject& list =
      Show(R"({"rect": {"size": [400, 900]}, "VerticalLayoutGroup": {"controlWidth": true, "expandWidth": true},
    "children": [{"name": "Card", "ContentSizeFitter": {"height": "preferred"},
      "VerticalLayoutGroup": {"padding": 20, "controlWidth": true, "controlHeight": true},
      "children": [{"name": "Text", "Words": {"area": 90000}}]}, {"name": "Next", "use": "Square"}]})");
  // The card's width has to be settled before its height: 400 less padding leaves 360, where the
  // text needs 300, and with 40 of padding the card is 340 high. The next member moves along when
  // the text shrinks.
  EXPECT_EQ(Places(list), "0,0 400x340  0,340 400x100  ");
  list.Find("Card/Text")->GetComponent<Words>()->Area = 30000;
  RunFrame();
  EXPECT_EQ(Places(list), "0,0 400x140  0,140 400x100  ");
}

TEST(LayoutTest, WorksOnlyOnWhatChanged) {
  GameObject& row = Show(R"({"rect": {"size": [500, 200]}, "HorizontalLayoutGroup": {}, "children": [
    {"name": "A", "use": "Square"}, {"name": "B", "use": "Square"}]})");
  // Moving a member doesn't make the group lay out again, so an animation isn't undone each frame.
  row.Child(0).Transform.AnchoredPosition.x += 30;  // a tween moves a member: it may
  RunFrame();
  EXPECT_EQ(Places(row), "30,0 100x100  100,0 100x100  ");
  row.Child(1).SetSiblingIndex(0);
  RunFrame();
  // A new order does lay out the group, and the shift of 30 is gone.
  EXPECT_EQ(Places(row), "0,0 100x100  100,0 100x100  ");
  row.Child(0).SetActive(false);
  RunFrame();
  // The hidden member keeps its old place while the other moves up to the start.
  EXPECT_EQ(Places(row), "0,0 100x100  0,0 100x100  ");
  row.GetComponent<HorizontalLayoutGroup>()->Spacing = 10;
  // Switched off before the next frame, the group applies neither the new spacing nor the member
  // that comes back.
  row.GetComponent<HorizontalLayoutGroup>()->SetEnabled(false);
  row.Child(0).SetActive(true);
  RunFrame();
  EXPECT_EQ(Places(row), "0,0 100x100  0,0 100x100  ");
}

class Narrow : public LayoutElement {  // asks the others on its object, which pass it over meanwhile
 public:
  LayoutSize SizeAlong(Axis axis) const override {
    // SizeOf asks the components on this object, this one among them. The lower priority during
    // the call keeps it out; otherwise it would ask itself without end.
    _isAsking = true;
    const float others = Layout::SizeOf(Object(), axis).preferred;
    _isAsking = false;
    // Least, preferred and flexible size, where -1 means that it has no say.
    return {-1, std::min(others, 600.f), -1};
  }
  int LayoutPriority() const override { return _isAsking ? -1 : Priority; }

 private:
  mutable bool _isAsking = false;
};

TEST(LayoutTest, AnswersPreferredSizesAtOnce) {
  Templates::Add("Bubble", ParseJson(R"({"Narrow": {}, "Words": {"area": 90000}, "rect": {"size": [300, 100]}})"));
  GameObject& bubble = Instantiate(Templates::Named("Bubble"));
  // The words would like 90000 / 100 = 900, which Narrow cuts to 600. The height comes from the
  // present width of 300 and stays under that limit.
  EXPECT_EQ(Layout::PreferredWidth(bubble), 600);
  EXPECT_EQ(Layout::PreferredHeight(bubble), 300);
  Templates::Add("Box", ParseJson(R"({"VerticalLayoutGroup": {"controlHeight": true, "padding": 10},
    "ContentSizeFitter": {"height": "preferred"}, "children": [{"name": "A", "use": "Bubble"}]})"));
  GameObject& box = Instantiate(Templates::Named("Box"));
  // Lays out the tree without waiting for a frame: 300 for the bubble and 10 of padding above and
  // below.
  Layout::Now(box);
  EXPECT_EQ(Layout::PreferredHeight(box), 320);
  EXPECT_EQ(box.Transform.Size().y, 320);
}

TEST(LayoutTest, KeepsProportions) {
  // With a ratio of 4, a width of 200 gives a height of 50, and a height of 100 gives a width of
  // 400. In a parent of 400 by 300, the widest fit is 400 by 100, while covering it takes 1200 by
  // 300, which stands out by 400 on either side.
  const std::pair<const char*, const char*> cases[] = {{"widthSetsHeight", "100,125 200x50  "},
                                                       {"heightSetsWidth", "0,100 400x100  "},
                                                       {"fitInParent", "0,100 400x100  "},
                                                       {"coverParent", "-400,0 1200x300  "}};
  for (const auto& [mode, expected] : cases) {
    // Braces are doubled because fmt would take single ones for places to fill in.
    const std::string json = fmt::format(R"({{"rect": {{"size": [400, 300]}}, "children": [{{"name": "A",
      "rect": {{"size": [200, 100]}}, "AspectRatioFitter": {{"mode": "{}", "ratio": 4}}}}]}})",
                                         mode);
    EXPECT_EQ(Places(Show(json)), expected) << mode;
  }
}

}  // namespace

// Built before the tests start, so that templates can name both components.
const Register<Words, Narrow> registered;

}  // namespace vexmo
