/*
 * Plays clips written as JSON on small figures and checks what they move, call and report.
 * Clips::Add stores a clip by name, Make builds a figure from a template, and Pass moves the
 * manual clock and lets ClipPlayer and Animator follow. A key is [time, value, ease], where the
 * ease shapes the way to that key from the one before. Herald is the target whose field and
 * methods the clips reach by name.
 */
#include <gmock/gmock.h>

#include "engine/Engine.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/motion/Animator.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/objects/Template.h"
#include "tests/support/Pass.h"

namespace vexmo {
namespace {

// Writes down the calls in heard, so one string shows which came, in what order and with what
// values.
struct Herald : Component {
  std::string heard;
  float Glow = 0;
  void Say(const std::string& text) { heard += text; }
  void Dress(const std::string& part, int number) { heard += part + std::to_string(number); }

  static constexpr auto Fields() { return FieldTable(Field("glow", &Herald::Glow)); }
  // Clips find the methods by these names; an array as value supplies several parameters, as Dress
  // needs.
  static constexpr auto Methods() { return MethodTable(Method("Say", &Herald::Say), Method("Dress", &Herald::Dress)); }
};

struct ClipTest : testing::Test {
  ManualClock clock;

  ClipTest() {
    Clock::Use(&clock);
    RunFrame();
  }
  void Pass(double seconds) { support::Pass(clock, seconds, seconds); }
  static GameObject& Make(const char* settings) {
    Templates::Add("Figure", ParseJson(settings));
    return Instantiate(Templates::Named("Figure"));
  }
  static void Add(const std::string& name, const char* content) { Clips::Add(name, ParseJson(content)); }
};

TEST_F(ClipTest, MovesWhatItNamesAndCallsInTime) {
  Add("Show", R"({"tracks": {".": {"Herald.glow": [[0, 0], [1, 8, "Linear"]], "alpha": [[0.5, 0.25], [1, 1, "Linear"]]},
                             "Hat": {"position": [[0, [0, 100]], [1, [0, 0], "InQuad"]], "rotation": [[0, 90]],
                                     "active": [[0, false], [0.5, true]]}},
                  "calls": [{"time": 0, "method": "Say", "value": "Hear"}, {"time": 1, "method": "Say", "value": 3},
                            {"time": 0.75, "method": "Dress", "value": ["Hat", 2]}]})");
  GameObject& figure = Make(R"({"Herald": {}, "CanvasGroup": {}, "ClipPlayer": {"clips": ["Show"]},
                                "children": [{"name": "Hat"}]})");
  auto& player = *figure.GetComponent<ClipPlayer>();
  auto& herald = *figure.GetComponent<Herald>();
  GameObject& hat = figure.Child(0);

  player.Play();
  // Play sets the values of time 0 at once, but the call at time 0 waits for the next frame.
  EXPECT_EQ(hat.Transform.AnchoredPosition, (Vector2{0, 100}));
  EXPECT_FALSE(hat.IsActive());
  EXPECT_EQ(herald.heard, "");
  Pass(0.5);
  EXPECT_EQ(herald.Glow, 4);
  EXPECT_EQ(figure.GetComponent<CanvasGroup>()->Alpha, 0.25f);
  // InQuad at half time has gone 0.5 * 0.5 = 0.25 of the way: 100 - 25 = 75.
  EXPECT_EQ(hat.Transform.AnchoredPosition, (Vector2{0, 75}));
  EXPECT_EQ(hat.Transform.Rotation, (Vector3{0, 0, 90}));
  EXPECT_TRUE(hat.IsActive());
  EXPECT_EQ(herald.heard, "Hear");
  // Playing a clip that already runs does not start it over: after another 0.25 s it stands at
  // 0.75, where Dress is called, and "Hear" does not come again.
  player.Play("Show");
  Pass(0.25);
  EXPECT_EQ(herald.heard, "HearHat2");
  EXPECT_TRUE(player.IsPlaying("Show"));
  // The end at 1 s lies within this step; its call is still made, with 3 as text, and the last
  // values stay.
  Pass(1);
  EXPECT_EQ(herald.heard, "HearHat23");
  EXPECT_FALSE(player.IsPlaying());
  EXPECT_EQ(herald.Glow, 8);
}

TEST_F(ClipTest, LoopsJumpsAndTakesOver) {
  Add("Spin", R"({"loops": true, "tracks": {".": {"rotation": [[0, 0], [2, 360, "Linear"]]}},
                  "calls": [{"time": 2, "method": "Say", "value": "turn "}]})");
  Add("Reset", R"({"tracks": {".": {"scale": [[0, 3]], "rotation": [[0, 45]]}}})");
  GameObject& figure = Make(R"({"Herald": {}, "ClipPlayer": {"clips": ["Spin"]}})");
  auto& player = *figure.GetComponent<ClipPlayer>();
  player.Play();
  Pass(1.5);
  Pass(1);
  // 2.5 s in a loop of 2 s are 0.5 s into the second turn: 360 / 4 = 90. The call at the very end
  // came once.
  EXPECT_EQ(figure.Transform.Rotation.z, 90);
  EXPECT_EQ(figure.GetComponent<Herald>()->heard, "turn ");

  player.Add(Clips::Named("Reset"));
  // Both clips move the rotation; the one started later wins, while Spin runs on beneath it.
  player.Play("Reset");
  EXPECT_EQ(figure.Transform.Scale.x, 3);
  EXPECT_EQ(player.Length(), 0);
  Pass(0.5);
  EXPECT_EQ(figure.Transform.Rotation.z, 45);
  EXPECT_TRUE(player.IsPlaying("Spin"));
  player.Stop("Spin");
  player.Play("Spin");
  player.SetLoops("Spin", false);
  Pass(5);
  EXPECT_EQ(figure.Transform.Rotation.z, 360);
  EXPECT_FALSE(player.IsPlaying());
}

TEST_F(ClipTest, WrongFilesAreRefusedByName) {
  // Messages that begin with the clip's name concern its content alone; those that begin with
  // ClipPlayer need the figure, whose parts, properties and methods are looked up. Keys are
  // counted from 1.
  const std::pair<const char*, const char*> cases[] = {
      {R"({"lenght": 1})", "clip Wrong: lenght: expected length, loops, tracks or calls"},
      {R"({"tracks": {"Hat": {"scale": [[0, 1], [1, "big"]]}}})",
       "clip Wrong: tracks: Hat.scale: key 2: expected a number, true or false, [x, y], [x, y, z] or a colour, got "
       "\"big\""},
      {R"({"tracks": {"Hat": {"scale": [[1, 1], [0, 2]]}}})",
       "clip Wrong: tracks: Hat.scale: key 2: expected a time behind the key before"},
      {R"({"tracks": {"Hat": {"scale": [[0, 1, "Fast"]]}}})",
       "clip Wrong: tracks: Hat.scale: key 1: expected an ease such as OutCubic or \"OutBack 0.55\", got \"Fast\""},
      {R"({"tracks": {"Hat": [[0, 1]]}})", "clip Wrong: tracks: Hat: expected an object of properties, got [[0,1]]"},
      {R"({"calls": [{"at": 1, "method": "Say"}]})", "clip Wrong: calls: unknown setting at"},
      {R"({"length": 1, "calls": [{"time": 2, "method": "Say"}]})",
       "clip Wrong: calls: Say: expected a time within the clip's length"},
      {R"({"tracks": {"Coat": {"scale": [[0, 1]]}}})", "ClipPlayer on Figure: clip Wrong: Figure has no part Coat"},
      {R"({"tracks": {"Hat": {"shine": [[0, 1]]}}})",
       "ClipPlayer on Figure: clip Wrong: Figure/Hat has nothing to move that is named shine"},
      {R"({"calls": [{"method": "Shout"}]})", "ClipPlayer on Figure: clip Wrong: Figure has no method Shout"},
      {R"({"calls": [{"method": "Say", "value": []}]})",
       "ClipPlayer on Figure: clip Wrong: Say: expected a text, got []"},
  };
  for (const auto& [content, message] : cases) {
    // Each round puts new content under the same name. Add stands outside the try, as the errors
    // come out of Make, when the player needs the clip.
    Add("Wrong", content);
    std::string error;
    try {
      Make(R"({"Herald": {}, "ClipPlayer": {"clips": ["Wrong"]}, "children": [{"name": "Hat"}]})");
    } catch (const std::exception& exception) {
      error = exception.what();
    }
    EXPECT_THAT(error, testing::EndsWith(message));
  }
}

TEST_F(ClipTest, WrongCallsAreLoggedByNameAndTheOthersAreMade) {
  Add("Wrong", R"({"calls": [{"time": 0, "method": "Shout"}, {"time": 0.1, "method": "Say", "value": []},
                             {"time": 0.2, "method": "Say", "value": "on"}]})");
  GameObject& figure = Make(R"({"Herald": {}, "ClipPlayer": {}})");
  figure.GetComponent<ClipPlayer>()->Add(Clips::Named("Wrong"));  // a view file that names it is refused
  std::vector<std::string> lines;
  Log::SetHandler([&](LogLevel, std::string_view line) { lines.emplace_back(line); });
  figure.GetComponent<ClipPlayer>()->Play();
  Pass(1);
  // The handler refers to the local list and must be gone before the list is.
  Log::SetHandler(nullptr);
  EXPECT_THAT(lines,
              testing::ElementsAre("clip Wrong on Figure: calls: Shout: Figure has no method Shout",
                                   testing::MatchesRegex("clip Wrong on Figure: calls: Say: .*expected a text.*")));
  EXPECT_EQ(figure.GetComponent<Herald>()->heard, "on");
}

TEST_F(ClipTest, AnimatorsFollowTriggersAndSpeed) {
  Add("Idle", R"({"tracks": {".": {"scale": [[0, 1]]}}})");
  Add("Close", R"({"tracks": {".": {"scale": [[0, 0], [2, 4, "Linear"]]}}})");
  Add("Blink", R"({"loops": true, "tracks": {".": {"rotation": [[0, 0], [1, 10, "Linear"]]}}})");
  // The trigger Leave starts Close, which runs at the speed in Direction and goes on to Idle at
  // its end. Blink lives on layer 1 and plays beside the states of layer 0.
  GameObject& figure = Make(R"({"Animator": {"start": "Idle", "triggers": {"Leave": "Close"},
      "parameters": {"Direction": 1}, "states": {"Idle": {}, "Close": {"speed": "Direction", "next": "Idle"},
      "Blink": {"layer": 1}}}})");
  auto& animator = *figure.GetComponent<Animator>();
  const float& scale = figure.Transform.Scale.x;
  std::string entered;
  animator.StateEntered.Add([&](const std::string& state) { entered += state + " "; });
  EXPECT_EQ(animator.CurrentState(), "Idle");

  animator.SetTrigger("Leave");
  EXPECT_EQ(animator.CurrentLength(), 2);
  Pass(1);
  EXPECT_EQ(scale, 2);
  animator.SetFloat("Direction", -2);
  animator.Play("Close");
  // A negative speed starts at the end, at scale 4. The frame of no time changes nothing; then 0.5
  // s at speed -2 go back 1 s of the clip's 2, to scale 2.
  EXPECT_EQ(scale, 4);
  Pass(0);
  Pass(0.5);
  EXPECT_EQ(scale, 2);
  // Running back past the start also ends the state, so Idle follows.
  Pass(1);
  EXPECT_EQ(animator.CurrentState(), "Idle");
  // Playing the current state again counts as entering it again.
  EXPECT_EQ(entered, "Close Close Idle ");

  animator.Play("Blink");
  Pass(0.5);
  animator.SetLayerOn(1, false);
  Pass(0.25);
  // 0.5 s of Blink give 5; with its layer off, the next 0.25 s add nothing, though the state
  // stays.
  EXPECT_EQ(figure.Transform.Rotation.z, 5);
  EXPECT_EQ(animator.CurrentState(1), "Blink");

  figure.SetActive(false);
  animator.SetTrigger("Leave");
  figure.SetActive(true);
  // Waking starts the animator anew: the trigger set while inactive has no effect, and layer 1 is
  // empty.
  EXPECT_EQ(animator.CurrentState(), "Idle");
  EXPECT_EQ(animator.CurrentState(1), "");
}

TEST_F(ClipTest, AStateMayHideItsOwnAnimator) {
  Add("Hidden", R"({"tracks": {".": {"active": [[0, false]], "scale": [[0, 2]]}}})");
  GameObject& figure = Make(R"({"Animator": {"states": {"Hidden": {}}}})");
  // The clip switches off its own object, which must not keep its other track from being applied.
  figure.GetComponent<Animator>()->Play("Hidden");
  EXPECT_FALSE(figure.IsActive());
  EXPECT_EQ(figure.Transform.Scale.x, 2);
}

}  // namespace

// Built before main, so that the templates can name Herald.
const Register<Herald> registered;

}  // namespace vexmo
