/*
 * Feeds JSON documents to a JsonView and checks which views it builds from them. A node's ViewType
 * is looked up in a template map, its Parameters are laid over those of the template, and its
 * Children go into the new view's container. Box is the one view type used, and writes its
 * parameters into a string, so a whole tree can be compared as a line of text.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/objects/Template.h"
#include "ui/spare/jsonview/JsonView.h"

namespace vexmo::ui {
namespace {

struct BoxParameters : IValidatedParameters {
  std::string Title = "untitled";
  int Width = 100;

  // A Width of zero or less makes the parameters invalid, which the second test uses to have a box
  // refused.
  bool IsValid() const override { return Width > 0; }
  std::string InvalidReason() const override { return "too narrow"; }
  static constexpr auto Fields() {
    return FieldTable(Field("Title", &BoxParameters::Title), Field("Width", &BoxParameters::Width));
  }
};

class Box : public ParameterView<BoxParameters> {
 public:
  std::string Shown;
  // Children hang directly under the box, so the object tree has the shape of the document.
  GameObject* ChildContainer() const override { return &Object(); }
  static constexpr auto Fields() { return ParameterView::Fields(); }

 protected:
  void Build() override { Shown = fmt::format("{} {}", _parameters.Title, _parameters.Width); }
};

class JsonViews : public testing::Test {
 protected:
  JsonViews() {
    // The template's Width of 200 replaces the default of 100, so a node that gives no Width shows
    // 200.
    Templates::Add("Box", ParseJson(R"({"Box": {"parameters": {"Width": 200}}})"));
    Templates::Add("Plain", ParseJson("{}"));
    auto& map = Assets::Make<ViewTemplateMap>("Views", ParseJson(R"({"items": [
        {"key": "box", "value": "@Box"}, {"key": "plain", "value": "@Plain"}]})"));
    auto& own = Assets::Make<ViewTemplateMap>("Own", ParseJson(R"({"items": [{"key": "own", "value": "@Box"}]})"));
    view = GameObject::Make("Page").AddComponent<JsonView>();
    view->InjectViewTemplateMap(map);
    view->InjectChildContainer(view->Object());
    // The second map comes with the parameters. The key "own" is found there and "box" in the
    // injected one, so both maps have to be searched.
    parameters.ViewTemplateMap = own;
  }
  void Show(const char* document) {
    parameters.Json = document;
    view->Setup(parameters);
  }
  std::string Shown() const {
    std::string shown;
    // Goes through the tree level by level and passes over views that are not boxes, such as the
    // JsonView at its root.
    for (const View* each : ElementsByLevel<View>(view))
      if (const auto* box = dynamic_cast<const Box*>(each)) shown += box->Shown + ", ";
    return shown;
  }

  Ref<JsonView> view;
  JsonViewParameters parameters;
};

TEST_F(JsonViews, BuildATreeLevelByLevel) {
  int setUp = 0;
  view->OnSetup.Add({view.Get(), [&](View&) { ++setUp; }});
  Show(R"({"ViewType": "box", "Parameters": {"Title": "root", "Colour": "unknown"}, "Children": [
      {"ViewType": "own", "Parameters": {"Title": "a"}, "Children": [{"ViewType": "box", "Parameters": {"Title": "a1", "Width": 5}}]},
      {"ViewType": "box", "Parameters": {"Title": "b"}, "Children": [{"ViewType": "box"}]}]})");
  // Both children of the root come before the grandchildren. The unknown "Colour" is ignored, "a1"
  // brings its own Width of 5, and the node without parameters shows the default title with the
  // template's 200.
  EXPECT_EQ(Shown(), "root 200, a 200, b 200, a1 5, untitled 200, ");
  EXPECT_EQ(view->Views().size(), 5u);
  // OnSetup tells once for the whole tree, not once for each of the five views.
  EXPECT_EQ(setUp, 1);
  view->SetInitialized(false);
  EXPECT_EQ(setUp, 2);
  Show(R"({"ViewType": "box"})");
  RunFrame();
  EXPECT_EQ(Shown(), "untitled 200, ");
}

TEST_F(JsonViews, PassOverWhatCannotBeBuilt) {
  Show(R"({"ViewType": "box", "Children": [
      {"Children": [{"ViewType": "box"}]}, {"ViewType": "nothing"}, {"ViewType": "plain"},
      {"ViewType": "box", "Parameters": {"Width": 0}, "Children": [{"ViewType": "box"}]},
      {"ViewType": "box", "Parameters": {"Title": "last"}}]})");
  // The root and "last" remain. A node without a type, with an unknown key, with a template that
  // has no fitting view or with a Width of 0 is left out, and the children of such a node go with
  // it.
  EXPECT_EQ(view->Views().size(), 2u);
  // The refused box stays as the root's first child, switched off, with the reason in its name.
  // The three nodes before it leave no object behind.
  const GameObject& failed = view->Object().Child(0).Child(0);
  EXPECT_FALSE(failed.IsActive());
  EXPECT_EQ(failed.Name,
            "Box (exception: The parameters of type BoxParameters passed to view Box are NOT valid.\n ----> "
            "Parameters.InvalidReason: 'too narrow' <----)");
  EXPECT_THROW(Show("[1, 2"), JsonError);
  // The view's own parameters are of another type than BoxParameters, so replacing them must
  // throw.
  EXPECT_THROW(view->Setup([](ViewParameters& own) { own.Replace(BoxParameters()); }), std::bad_cast);
}

}  // namespace

const Register<Box> registered;

}  // namespace vexmo::ui
