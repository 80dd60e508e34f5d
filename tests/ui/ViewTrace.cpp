/*
 * Writes down what views and displayers tell, as one text with commas between the events.
 * TracedView and Watch add listeners that all end in Note, which appends to a single Trace for the
 * whole process. Heard takes that text and leaves it empty, so a test calls it before an action to
 * drop what earlier steps told. Pass moves the test's clock on and runs the frames in which clips
 * and delayed calls proceed.
 */
#include "tests/ui/ViewTrace.h"

#include "engine/Engine.h"
#include "engine/core/ProcessWide.h"
#include "engine/objects/Template.h"

namespace vexmo::ui {

namespace {

struct Trace : Owner {
  std::string text;
};

void Note(const std::string& event) {
  std::string& text = ProcessWide<Trace>().text;
  text += (text.empty() ? "" : ", ") + event;
}

}  // namespace

void TracedView::Awake() {
  const auto note = [this](Event<>& event, const char* name) {
    // The listener keeps the bare pointer to the name, which is why the names have to be literals.
    // The tag is read when the event comes, not here.
    event.Add({this, [this, name] { Note(GetTag() + " " + name); }});
  };
  note(OnParentsSet, "parents");
  note(OnWillShow, "will-show");
  note(OnShown, "shown");
  note(OnWillHide, "will-hide");
  note(OnHidden, "hidden");
}

void TracedView::SetModel(const ViewModelRef& viewModel) {
  const auto model = ModelAs<TracedModel>(viewModel);
  // This comes before the note, so a refused model leaves nothing in the trace.
  if (model && model->text == "wrong") throw std::invalid_argument("this view has no use for such a model");
  Note(GetTag() + " model" + (model ? " " + model->text : ""));
}

void TracedView::NavBarTappedWhenActive() { Note(GetTag() + " tapped"); }

void TracedView::OnDestroy() { Note(GetTag() + " destroyed"); }

ViewTest::ViewTest() {
  // The test's clock has to be in place before the first frame runs, or that frame would go by
  // another one.
  Clock::Use(&clock);
  RunFrame();
}

UIViewController& ViewTest::View(const std::string& name, const Json& more) {
  // The components in `more` count only when the template is made; a later call with the same name
  // gets the view as it already is.
  if (!Templates::Exists(name)) {
    Json view{{"rect", {{"anchor", "stretch"}}}, {"Canvas", Json::object()}, {"TracedView", Json::object()}};
    // A key in `more` replaces the default of that name as a whole: a "rect" without an anchor
    // loses the stretch.
    view.update(more);
    Templates::Add(name, view);
  }
  return *Templates::Named(name).GetComponent<UIViewController>();
}

void ViewTest::Watch(UIViewDisplayer& displayer) {
  Trace& trace = ProcessWide<Trace>();
  // Watch is static and has no test object to name as the listeners' owner, so the trace itself is
  // the owner.
  const auto note = [&](Event<>& event, const char* name) { event.Add({&trace, [name] { Note(name); }}); };
  const auto noteView = [&](Event<UIViewController*>& event, const std::string& name) {
    event.Add({&trace, [name](const UIViewController* view) { Note(name + (view ? view->GetTag() : "none")); }});
  };
  note(displayer.OnFirstViewWillShow, "first-will-show");
  note(displayer.OnFirstViewShown, "first-shown");
  note(displayer.OnLastViewWillHide, "last-will-hide");
  note(displayer.OnLastViewHidden, "last-hidden");
  note(displayer.OnViewHidden, "one-hidden");
  noteView(displayer.OnViewWillShow, "will-show=");
  noteView(displayer.OnViewShown, "shown=");
  noteView(displayer.OnViewWillHide, "back-to=");
  noteView(displayer.OnShowBackground, "background=");
  noteView(displayer.OnHideBackground, "no-background=");
}

std::string ViewTest::Heard() { return std::exchange(ProcessWide<Trace>().text, {}); }

void ViewTest::Pass(double seconds) {
  constexpr double frame = 0.02;
  // Half a frame of slack absorbs rounding: 0.1 gives five frames, and the tiny rest left after
  // five subtractions starts no sixth.
  for (; seconds > frame / 2; seconds -= frame) {
    clock.Advance(frame);
    RunFrame();
  }
}

const Register<TracedView> registered;

}  // namespace vexmo::ui
