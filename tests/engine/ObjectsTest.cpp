/*
 * Checks how game objects live: the order of their hooks, building from templates, scenes, layout
 * and data assets. Tracer's hooks append to one global trace, and the Objects fixture hands that
 * out and empties it, so an expected string covers what happened since the last look. Templates
 * and Scenes are filled by name from JSON, Instantiate builds or copies objects, and RunFrame
 * makes starts, updates, delayed destruction and scene changes happen.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/objects/DataAsset.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Template.h"
#include "engine/objects/World.h"

namespace vexmo {
namespace {

std::string trace;

class Tracer : public Component {
 public:
  std::string Id;
  Ref<Tracer> Other;
  std::vector<Ref<GameObject>> Parts;
  std::string EndsItselfIn;

  // Appends before it destroys, so a hook that ends its own object still shows in the trace. No
  // member may be touched after DestroyAtOnce.
  void Note(const std::string& what) {
    trace += Id + what + " ";
    if (EndsItselfIn == what) Object().DestroyAtOnce();
  }
  void Awake() override { Note("awake"); }
  void OnEnable() override { Note("on"); }
  void Start() override { Note("start"); }
  void Update() override { Note("update"); }
  void LateUpdate() override { Note("late"); }
  void OnDisable() override { Note("off"); }
  void OnDestroy() override { Note("end"); }
  void Say(const std::string& text) { Note("says-" + text); }

  // A missing "other" is accepted because it is Optional, whereas a plain Field holding a Ref, as
  // in Needy, is refused when unset; a plain string or list may be left out.
  static constexpr auto Fields() {
    return FieldTable(Field("id", &Tracer::Id), Optional("other", &Tracer::Other), Field("parts", &Tracer::Parts),
                      Field("ends", &Tracer::EndsItselfIn));
  }
  static constexpr auto Methods() { return MethodTable(Method("Say", &Tracer::Say)); }
};

class Needy : public Component {
 public:
  Ref<Tracer> Needed;
  static constexpr auto Fields() { return FieldTable(Field("needed", &Needy::Needed)); }
};

class Objects : public testing::Test {
 protected:
  Objects() { trace.clear(); }
  static std::string Trace() { return std::exchange(trace, ""); }
  // AddComponent runs Awake and OnEnable before the id is set, which is why those two appear in
  // traces as a bare "awake on".
  static Tracer& MakeTracer(const std::string& id, GameObject* parent = nullptr) {
    Tracer& made = GameObject::Make(id, parent).AddComponent<Tracer>();
    made.Id = id;
    return made;
  }
};

TEST_F(Objects, RunTheirHooksInTheOrderOfAFrame) {
  Templates::Add("Pair", ParseJson(R"({"Tracer": {"id": "a"}, "children": [{"name": "B", "Tracer": {"id": "b"}}]})"));
  GameObject& pair = Instantiate(Templates::Named("Pair"));
  EXPECT_EQ(Trace(), "aawake aon bawake bon ");
  RunFrame();
  EXPECT_EQ(Trace(), "astart bstart aupdate bupdate alate blate ");
  pair.SetActive(false);
  EXPECT_EQ(Trace(), "aoff boff ");
  RunFrame();
  // Off before its parent comes back, so b gets no OnEnable now, and later OnDestroy without
  // OnDisable.
  pair.Child(0).SetActive(false);
  pair.SetActive(true);
  EXPECT_EQ(Trace(), "aon ");
  const Ref<GameObject> watched = pair;
  // Destroy waits until the late updates of the frame are over, so a still updates once more.
  pair.Destroy();
  EXPECT_TRUE(watched);
  RunFrame();
  EXPECT_FALSE(watched);
  EXPECT_EQ(Trace(), "aupdate alate aoff aend bend ");
}

class Restarter : public Component {
 public:
  Ref<GameObject> Other;
  void Start() override {
    // Runs while the other object waits for its own Start; going off and on again must neither
    // lose that Start nor double it.
    Other->SetActive(false);
    Other->SetActive(true);
  }
};

TEST_F(Objects, StartOnceThoughAnotherStartSwitchesThemOffAndOn) {
  auto& restarter = GameObject::Make("First").AddComponent<Restarter>();
  restarter.Other = MakeTracer("a").Object();
  Trace();
  RunFrame();
  EXPECT_EQ(Trace(), "aoff aon astart aupdate alate ");
}

class Latecomer : public Component {
 public:
  // Sorts this after Tracer, which names no order, although the Latecomers are made first. The
  // number counts within the update pass: LateUpdate still follows as a pass of its own.
  static constexpr int order = 100;
  void Update() override { trace += "last "; }
};

TEST_F(Objects, KeepTheirOrderWhenOthersHaveLeft) {
  GameObject& late = GameObject::Make("Late");
  late.AddComponent<Latecomer>();
  late.AddComponent<Latecomer>().SetEnabled(false);
  MakeTracer("a");
  Trace();
  RunFrame();
  EXPECT_EQ(Trace(), "astart aupdate last alate ");
}

TEST_F(Objects, MayEndThemselvesInsideTheirOwnHooks) {
  for (const char* hook : {"awake", "on", "start", "update", "late", "off"}) {
    Tracer& doomed = MakeTracer("x");
    doomed.EndsItselfIn = hook;
    const Ref<Tracer> watched = doomed;
    // Awake has already run inside MakeTracer, before EndsItselfIn was set, so this case calls it
    // by hand.
    if (hook == std::string("awake")) doomed.Awake();
    doomed.Object().SetActive(false);
    if (watched) doomed.Object().SetActive(true);
    RunFrame();
    EXPECT_FALSE(watched) << hook;
  }
  for (const char* hook : {"off", "end"}) {
    Tracer& doomed = MakeTracer("x");
    doomed.EndsItselfIn = hook;
    Trace();
    doomed.Object().DestroyAtOnce();
    EXPECT_EQ(Trace(), "xoff xend ") << hook;
  }
}

Routine CountSteps(int& steps) {
  // Counts in the loop's step, so the first wait adds nothing and one passed frame makes 1.
  for (;; ++steps) co_await NextFrame();
}

TEST_F(Objects, KeepOnlyTheRoutinesThatShallOutlastTheirRest) {
  Tracer& owner = MakeTracer("a");
  int moves = 0, answers = 0;
  owner.StartRoutine(CountSteps(moves));
  owner.StartRoutine(CountSteps(answers), Until::Destroyed);
  // Switching off ends the routine started without a bound, while Until::Destroyed lets the other
  // go on until its component is destroyed.
  owner.Object().SetActive(false);
  RunFrame();
  EXPECT_EQ(std::pair(moves, answers), std::pair(0, 1));
  owner.DestroyAtOnce();
  RunFrame();
  EXPECT_EQ(answers, 1);
}

TEST_F(Objects, KeepTheFrameGoingWhenAHookThrows) {
  struct Thrower : Component {
    void Update() override { throw std::runtime_error("broken"); }
  };
  std::string logged;
  Log::SetHandler([&](LogLevel, std::string_view line) { logged += line; });
  GameObject::Make("Shop").AddComponent<Thrower>();
  MakeTracer("a");
  RunFrame();
  Log::SetHandler({});
  EXPECT_NE(logged.find("Thrower.Update on Shop: broken"), std::string::npos) << logged;
  EXPECT_EQ(Trace(), "awake on astart aupdate alate ");
}

TEST_F(Objects, AreCopiedWithTheirReferencesInside) {
  // Paths start at the object that holds the component: "." is that object, and "../.." leads from
  // Title back to the root.
  Templates::Add("Cell", ParseJson(R"({
    "Tracer": {"id": "cell", "other": "Panel/Title", "parts": ["Panel", "."]},
    "children": [{"name": "Panel", "children": [{"name": "Title", "Tracer": {"id": "title", "other": "../.."}}]}]})"));
  // Wide changes single settings over Cell: id becomes "wide" while other and parts stay, and
  // "set" reaches a part by its path.
  Templates::Add("Wide", ParseJson(R"({"use": "Cell", "rect": {"size": [900, 80]}, "Tracer": {"id": "wide"},
                                         "set": {"Panel/Title": {"Tracer": {"id": "head"}}}})"));
  GameObject& first = Instantiate(Templates::Named("Wide"));
  // Copies the whole object and returns the matching component; references inside the copy must
  // lead to the copied parts, not back to first.
  Tracer& second = Instantiate(*first.GetComponent<Tracer>());
  EXPECT_EQ(second.Id, "wide");
  EXPECT_EQ(second.Other->Id, "head");
  EXPECT_EQ(&second.Other->Object().Root(), &second.Object());
  EXPECT_EQ(second.Other->Other, &second);
  EXPECT_EQ(second.Parts[1], &second.Object());
  EXPECT_EQ(second.Transform().Size().x, 900);
  Trace();
  first.Call("Say", "hi");
  EXPECT_EQ(Trace(), "widesays-hi ");
}

TEST_F(Objects, RefuseWrongTemplatesByName) {
  const std::pair<const char*, const char*> cases[] = {
      {R"({"Tracer": {"idd": "?"}})", "Wrong.json: Tracer on Wrong: unknown setting idd"},
      {R"({"children": [{"name": "A", "Tracers": {}}]})", "Wrong/A: there is no component Tracers"},
      {R"({"Needy": {}})", "Needy on Wrong: needed is not set"},
      {R"({"Needy": {"needed": "Panel"}})", "Needy on Wrong: needed: there is no part Panel"},
      {R"({"Needy": {"needed": "."}})", "Needy on Wrong: needed: Wrong has no Tracer"},
      {R"({"size": 3})", "Wrong: unknown member size"},
      {R"({"rect": {"anchor": "midle"}})", "Wrong: rect: no anchor is named midle"},
      {R"({"children": [{"name": "A"}, {"name": "A"}], "Needy": {"needed": "A"}})", "two parts named A"},
      {R"({"Tracer": {}, "Button": {"onClick": [{"target": ".", "call": "Shout"}]}})", "Wrong has no method Shout"},
  };
  for (const auto& [content, expected] : cases) {
    // The name is reused in each round, so Add has to replace the earlier content; the errors come
    // out of Named, not from here.
    Templates::Add("Wrong", ParseJson(content));
    try {
      Templates::Named("Wrong");
      ADD_FAILURE() << content;
    } catch (const std::exception& error) {
      EXPECT_NE(std::string(error.what()).find(expected), std::string::npos) << error.what();
    }
  }
}

TEST_F(Objects, LiveAndDieWithTheirScene) {
  Scenes::Add("One", ParseJson(R"({"objects": [{"name": "A", "Tracer": {"id": "a"}}, {"name": "Kept"}]})"));
  Scenes::Add("Two", ParseJson(R"({"objects": [{"name": "B"}]})"));
  Scenes::Load("One");
  RunFrame();
  World::Get().Roots()[1]->KeepAcrossScenes();
  const auto held = Scenes::LoadAdditively("Two");
  // Must be set before the next frame, in which the scene would otherwise become active.
  held->mayActivate = false;
  RunFrame();
  EXPECT_FALSE(Scenes::IsLoaded("Two"));
  held->mayActivate = true;
  RunFrame();
  EXPECT_TRUE(held->isDone);
  EXPECT_EQ(World::Get().Roots().size(), 3u);
  Scenes::Load("Two");
  RunFrame();
  EXPECT_FALSE(Scenes::IsLoaded("One"));
  ASSERT_EQ(World::Get().Roots().size(), 2u);
  EXPECT_EQ(World::Get().Roots()[0]->Name, "Kept");
}

TEST_F(Objects, HangBetweenTheirAnchors) {
  GameObject& parent = GameObject::Make("Parent");
  parent.Transform.SetSize({400, 200});
  GameObject& child = GameObject::Make("Child", &parent);
  child.Transform.Read(ParseJson(R"({"anchor": "stretch-top", "position": [0, -10], "size": [-40, 50]})"));
  EXPECT_EQ(child.Transform.Size(), (Vector2{360, 50}));
  // The parent's centre is at 540, 960, so its top edge lies at 1060. The child hangs 10 below it
  // and is 50 high, so its lower edge is at 1000; its width is 400 - 40 = 360.
  EXPECT_EQ(child.Transform.WorldBounds(), (Rect{540 - 180, 960 + 100 - 60, 360, 50}));
  child.Transform.Scale = {2, 1, 1};
  child.Transform.Rotation.z = 90;
  EXPECT_EQ(child.Transform.ToLocal(child.Transform.ToWorld({3, 4})), (Vector2{3, 4}));
  const Vector3 place = child.Transform.Position();
  // The width came from the stretched anchor, so it has to be kept as 360 although that parent is
  // gone.
  child.SetParent(nullptr, true);
  EXPECT_EQ(child.Transform.Position(), place);
  EXPECT_EQ(child.Transform.Size(), (Vector2{360, 50}));
}

TEST_F(Objects, LookTheSameBelowAnotherParent) {
  GameObject& from = GameObject::Make("From");
  from.Transform.Read(ParseJson(R"({"size": [400, 200], "position": [100, 0], "scale": 2, "rotation": 90})"));
  GameObject& row = GameObject::Make("Row", &from);
  row.Transform.Read(ParseJson(R"({"anchor": "stretch-top", "size": [0, 50]})"));
  GameObject& to = GameObject::Make("To");
  to.Transform.Read(ParseJson(R"({"size": [1000, 1000], "scale": 0.5})"));
  // The bounds are taken once, before anything moves. The copy and the moved row have to make up
  // for a scale of 2 against 0.5 and for a quarter turn, and float rounding is allowed 0.01.
  const auto expectInPlace = [bounds = row.Transform.WorldBounds()](const GameObject& object) {
    EXPECT_LT((object.Transform.WorldBounds().Min() - bounds.Min()).Length(), 0.01f);
    EXPECT_LT((object.Transform.WorldBounds().Max() - bounds.Max()).Length(), 0.01f);
  };
  expectInPlace(Instantiate(row, &to, true));
  row.SetParent(&to, true);
  expectInPlace(row);
}

TEST_F(Objects, KnowWhatLiesAboveAndHowFarTheyReachBelow) {
  Tracer &top = MakeTracer("top"), &middle = MakeTracer("middle", &top.Object());
  Tracer& second = top.Object().AddComponent<Tracer>();
  GameObject& low = GameObject::Make("Low", &middle.Object());
  EXPECT_EQ(low.GetComponentsInParents<Tracer>(), (std::vector{&middle, &top, &second}));

  middle.Transform().Read(ParseJson(R"({"size": [100, 100], "position": [200, 0]})"));
  low.Transform.Read(ParseJson(R"({"size": [20, 20], "position": [100, 0]})"));
  // In top's space middle spans 150 to 250 and low, centred at 300, reaches 310, hence 160 wide.
  // Inactive parts are left out, which leaves 100.
  EXPECT_EQ(middle.Transform().TreeBoundsIn(top.Transform()), (Rect{150, -50, 160, 100}));
  low.SetActive(false);
  EXPECT_EQ(middle.Transform().TreeBoundsIn(top.Transform()), (Rect{150, -50, 100, 100}));
}

class Catalogue : public DataAsset {
 public:
  std::string Title;
  Ref<Catalogue> Next;
  static constexpr auto Fields() {
    return FieldTable(Field("title", &Catalogue::Title), Optional("next", &Catalogue::Next));
  }
};

TEST_F(Objects, ReferToDataAssets) {
  Assets::Make<Catalogue>("First", ParseJson(R"({"title": "one"})"));
  EXPECT_EQ(Assets::Make<Catalogue>("Second", ParseJson(R"({"next": "First"})")).Next->Title, "one");
  EXPECT_THROW(Assets::Named("Third"), std::exception);
  // Both assets fit the type; the one made first is returned.
  EXPECT_EQ(Assets::Find<Catalogue>()->Name(), "First");
}

}  // namespace

// Built during static initialisation, so templates know the names Tracer and Needy before the
// tests run. Components added by type, such as Restarter, need no entry.
const Register<Tracer, Needy> registered;

}  // namespace vexmo
