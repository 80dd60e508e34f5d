/*
 * Shows generic popups on a real popup layer and checks how they are answered, closed, labelled
 * and sized. Data made by one of the Set methods goes to the layer through Show, which hands back
 * the popup once it has settled. A popup can carry two callbacks: the first is asked on an answer
 * and may refuse to let the popup close, the second is told the result afterwards. The fixture's
 * Tell supplies the second kind and collects the results in one list that the tests compare.
 */
#include "engine/Engine.h"
#include "engine/canvas/Text.h"
#include "engine/core/Log.h"
#include "engine/objects/Template.h"
#include "tests/support/Finger.h"
#include "tests/ui/ViewTrace.h"
#include "ui/blur/FullScreenAnimatedBlur.h"
#include "ui/popups/GenericPopupViewController.h"
#include "ui/popups/UIPopupDisplayer.h"

namespace vexmo::ui {
namespace {

using namespace std::string_literals;
using Data = GenericPopupData;
using Result = Data::PopupResult;

class GenericPopupTest : public ViewTest {
 protected:
  GenericPopupTest() {
    // The popup layer is taken from the template of all UI layers, without the rest of the game
    // around it.
    layer = Instantiate(Templates::Named("UISystemLayers")).Find("Popups")->GetComponent<UIPopupDisplayer>();
    Pass(0.02);
  }

  GameObject& Show(const std::shared_ptr<Data>& data) {
    const auto* generic = Templates::Named("GenericPopup").GetComponent<UIViewController>();
    GameObject& popup = layer->ShowPopup(generic, data)->Object();
    // A second is enough for the popup to finish its entrance, so that taps land on buttons in
    // their final place.
    Pass(1);
    return popup;
  }
  Data::Told Tell() {
    // The callback is tied to the fixture's owner and writes into the fixture's list, so results
    // of several popups in one test add up unless the list is cleared.
    return {&owner, [this](Result result) { told.push_back(result); }};
  }

  Owner owner;
  UIPopupDisplayer* layer;
  std::vector<Result> told;
};

TEST_F(GenericPopupTest, EachKindHasItsWaysOut) {
  // Holds every button that any of the kinds below can offer, with the result it must give. Five
  // kinds times four buttons make 20 popups, and the same data object is shown four times.
  const std::map<std::string, Result> buttons{{"Panel/Ok", Result::Accept},
                                              {"Panel/Choice/Accept", Result::Accept},
                                              {"Panel/Choice/Decline", Result::Decline},
                                              {"Panel/Dismiss", Result::Dismiss}};
  const auto make = [] { return std::make_shared<Data>(); };
  const struct {
    const char* kind;
    std::shared_ptr<Data> data;
    std::set<std::string> buttons;
  } cases[] = {
      {"information", make()->SetInformation("Title", "Text", {}, Tell()), {"Panel/Ok", "Panel/Dismiss"}},
      {"optional",
       make()->SetChoiceOptional("Title", "Text", {}, Tell()),
       {"Panel/Choice/Accept", "Panel/Choice/Decline", "Panel/Dismiss"}},
      {"critical",
       make()->SetChoiceCritical("Title", "Text", {}, Tell()),
       {"Panel/Choice/Accept", "Panel/Choice/Decline", "Panel/Dismiss"}},
      {"forced choice",
       make()->SetChoiceForced("Title", "Text", {}, Tell()),
       {"Panel/Choice/Accept", "Panel/Choice/Decline"}},
      {"forced", make()->SetForced("Title", "Text", {}, Tell()), {"Panel/Ok"}},
  };
  for (const auto& each : cases)
    for (const auto& [path, result] : buttons) {
      SCOPED_TRACE(std::string(each.kind) + " " + path);
      GameObject& popup = Show(each.data);
      const bool isOffered = each.buttons.contains(path);
      // Asks for the state in the hierarchy, because a button can be active itself and yet hidden
      // through its parent, as the two under Panel/Choice can.
      EXPECT_EQ(popup.Find(path)->IsActiveInHierarchy(), isOffered);
      told.clear();
      // A button that is not offered cannot be tapped, so the popup is closed by the back way
      // instead, and that must tell nobody. For "forced", Panel/Ok gives Accept, while the turn
      // for Panel/Dismiss leaves the list empty.
      isOffered ? Tap(*popup.Find(path)) : layer->NavigateBack();
      Pass(0.6);
      EXPECT_EQ(told, isOffered ? std::vector{result} : std::vector<Result>());
    }
}

TEST_F(GenericPopupTest, TapBesideIt) {
  Show(std::make_shared<Data>()->SetForced("Title", "Text", {}, Tell()));
  // This point lies beside the panel. A forced popup must ignore a tap there, but still goes when
  // the layer navigates back.
  Tap({540, 100});
  Pass(0.6);
  EXPECT_TRUE(layer->HasActiveViews());
  layer->NavigateBack();
  Pass(0.6);

  Show(std::make_shared<Data>()->SetInformation("Title", "Text", {}, Tell()));
  Tap({540, 100});
  Pass(0.6);
  EXPECT_FALSE(layer->HasActiveViews());
  // A single Dismiss in the list also proves that the forced popup before it told nothing, neither
  // on the tap nor on the way back.
  EXPECT_THAT(told, testing::ElementsAre(Result::Dismiss));
}

// A second tap while the popup leaves must not buy a second time, nor close the one below.
TEST_F(GenericPopupTest, AnswersOnce) {
  int asked = 0;
  bool mayClose = false;
  GameObject& popup = Show(std::make_shared<Data>()->SetInformation("Title", "Text",
                                                                    {&owner,
                                                                     [&](Result) {
                                                                       ++asked;
                                                                       return mayClose;
                                                                     }},
                                                                    Tell()));
  Button& ok = *popup.Find("Panel/Ok")->GetComponent<Button>();
  // The first click is asked and refused, so the popup stays and nothing is told. The second is
  // asked and granted. The third comes while the popup is leaving, with no time passed, and must
  // not be asked: the count ends at 2, with one Accept told.
  ok.Click();
  EXPECT_TRUE(told.empty());
  EXPECT_TRUE(layer->HasActiveViews());
  mayClose = true;
  ok.Click();
  ok.Click();
  EXPECT_EQ(asked, 2);
  EXPECT_THAT(told, testing::ElementsAre(Result::Accept));
}

// Whoever asked may be gone: the player still gets out.
TEST_F(GenericPopupTest, ClosesWithoutItsAsker) {
  auto asker = std::make_unique<Owner>();
  GameObject& popup =
      Show(std::make_shared<Data>()->SetForced("Title", "Text", {asker.get(), [](Result) { return true; }}));
  // The owner of the callback goes before the click, so the popup has to close without relying on
  // an answer from it.
  asker.reset();
  popup.Find("Panel/Ok")->GetComponent<Button>()->Click();
  EXPECT_FALSE(layer->HasActiveViews());
}

TEST_F(GenericPopupTest, LabelsAndColoursOfItsButtons) {
  const auto make = [] { return std::make_shared<Data>(); };
  auto& green = Assets::Named<TwoColorTintedColor>("GreenTint");
  const auto accept = [&](const std::shared_ptr<Data>& data) {
    const GameObject& button = *Show(data).Find("Panel/Choice/Accept");
    const auto* gradient = button.GetComponent<UIGradient>();
    // No time passes after this call, so the leaving popup's button can still be read below. It is
    // sent away here to clear the layer for the next one.
    layer->NavigateBack();
    return std::pair(button.GetComponent<VXButton>()->Text->Content, gradient->Color1());
  };
  const Colour red = Assets::Named<TwoColorTintedColor>("RedTint").Tint1;
  EXPECT_EQ(accept(make()->SetChoiceOptional("Title", "Text", {}, {}, "Go", "", green)), std::pair("Go"s, green.Tint1));
  auto critical = make();
  // A critical choice keeps its red whatever override is set, whereas the optional one above takes
  // the green. Without a label of its own the button says OK.
  critical->SetChoiceCritical("Title", "Text")->ButtonAcceptOverrideColor = green;
  EXPECT_EQ(accept(critical), std::pair("OK"s, red));
}

TEST_F(GenericPopupTest, GrowsWithItsText) {
  const auto heightFor = [&](size_t units) {
    GameObject& popup = Show(std::make_shared<Data>()->SetInformation("Title", std::string(units, 'a')));
    const float height = popup.Find("Panel")->Transform.Size().y;
    layer->NavigateBack();
    Pass(0.6);
    return height;
  };
  // The step from 89 to 90 characters gives the height of one further line. At 150 the panel must
  // have grown by three such steps, which fits one at 90, one at 120 and one at 150.
  const float usual = heightFor(89);
  const float taller = heightFor(90), tallest = heightFor(150);
  EXPECT_GT(taller, usual);
  EXPECT_NEAR(tallest - usual, 3 * (taller - usual), 1);
}

TEST_F(GenericPopupTest, KeepsItsFirstKind) {
  std::string logged;
  Log::SetHandler([&](LogLevel, std::string_view line) { logged += line; });
  const auto data = std::make_shared<Data>()->SetInformation("Title", "Text")->SetChoiceOptional("Other", "Text");
  // The handler writes into a local string, so it is taken off before that string goes out of
  // scope.
  Log::SetHandler(nullptr);
  // The second Set call is refused as a whole: type and header both stay as the first call left
  // them, and the refusal is logged.
  EXPECT_EQ(data->PopupType, Data::Type::Information);
  EXPECT_EQ(data->HeaderText, "Title");
  EXPECT_EQ(logged, "Can not change Type of GenericPopupData.");
}

TEST_F(GenericPopupTest, APopupForcedByTheAnswerStaysAndTheQuestionGoes) {
  const auto* generic = Templates::Named("GenericPopup").GetComponent<UIViewController>();
  Ref<UIViewController> forced;
  const Data::Asked force(&owner, [&](Result) {
    // Opens the forced popup from within the question's own answer, so the new one is already
    // there when the question closes. Closing must take away the question and not whatever lies on
    // top.
    forced = layer->ShowPopup(generic, std::make_shared<Data>()->SetForced("Sorry", "No coins"), true);
    return true;
  });
  // Held as a Ref, which turns empty once the object is destroyed. That is how the check below
  // knows the question is gone.
  const Ref<GameObject> question = Show(std::make_shared<Data>()->SetInformation("Buy?", "Really", force, Tell()));
  question->Find("Panel/Ok")->GetComponent<VXButton>()->OnClick();
  Pass(1);
  EXPECT_FALSE(question);
  ASSERT_TRUE(forced);
  EXPECT_EQ(layer->GetCurrentView(), forced.Get());
  EXPECT_EQ(told, std::vector{Result::Accept});
}

}  // namespace
}  // namespace vexmo::ui
