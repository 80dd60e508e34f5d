/*
 * Changes the steps of a walk so that it yields proofs in the chosen language. In the fallback
 * language, waits and taps leave in the trail how long they took and where the finger was; in
 * another language they follow it, so a text that isn't recognised doesn't stop the walk.
 * Target::Means goes through the Wording meanwhile.
 */
#include "walks/proofs/Proofs.h"

#include "engine/Engine.h"
#include "engine/core/Strings.h"
#include "engine/input/Input.h"
#include "engine/screen/Screen.h"
#include "services/texts/Localisation.h"
#include "walks/Walk.h"
#include "walks/proofs/Proofreader.h"

namespace vexmo::walks {

namespace {

// The walk's clock stands still meanwhile.
void ResizeTo(Vector2 pixels) {
  Screen::Resize(int(pixels.x), int(pixels.y));
  for (int frame = 0; frame < 3; ++frame) RunFrame();
}

}  // namespace

Proofs::Proofs(Walk& walk, const std::string& language)
    : _walk(walk), _wording(language), _trail(walk.Pictures().parent_path() / "trail") {
  Target::Means = [this](const std::string& shown, const std::string& wanted) { return _wording.Means(shown, wanted); };
  walk.Amend("choose language", [&walk, language](const Step&, const auto&) { walk.Tap(Target{language}); });
  walk.Amend("picture", [this](const Step& step, const auto&) {
    const Vector2 own = Screen::PixelSize();
    Take(step.Word(1));
    ResizeTo({768, 1024});
    Take(step.Word(1) + ".tablet");
    // Later steps need the walk's own size back, also because the trail's finger places were taken
    // at it.
    ResizeTo(own);
  });
  // Comes before the loop below, whose amendments thus lie outside: a wait that fails throws past
  // the trail and leaves no print, and only then is it passed over.
  language == services::Localisation::Fallback ? LeaveTrail() : FollowTrail();
  // Whether the game is right is the matter of the walk as a test.
  for (const char* beginning : {"wait for", "expect"})
    walk.Amend(beginning, [](const Step& step, const auto& deed) {
      try {
        deed(step);
      } catch (const std::runtime_error& error) {
        fmt::print(stderr, "{}passed over: {}\n", step.place, error.what());
      }
    });
}

// The comparison set above holds this object and must go with it. The amended steps hold it too,
// so the walk must not play on afterwards.
Proofs::~Proofs() { Target::Means = std::equal_to(); }

void Proofs::LeaveTrail() {
  for (const char* beginning : {"wait for", "tap"})
    _walk.Amend(beginning, [this](const Step& step, const auto& deed) {
      const double start = _walk.Time.SinceStart();
      deed(step);
      _trail.Leave(step.place, {_walk.Time.SinceStart() - start, Input::Position()});
    });
}

void Proofs::FollowTrail() {
  _walk.Amend("wait for", [this](const Step& step, const auto& deed) {
    // Follow takes the print off its queue, so it is called even where the print goes unused;
    // otherwise the next round of the same line would get an old one.
    const auto english = _trail.Follow(step.place);
    const size_t target = step.Has(2, "no") ? 3 : 2;
    if (!english || !Target::At(step, target).isText) return deed(step);
    _walk.PassTime(english->seconds);
    Step brief = step;
    // Cut to the target and one more word, which becomes 0.3: wait for "Shop" 10 turns into wait
    // for "Shop" 0.3. Both lists must keep the same length.
    brief.words.resize(target + 2);
    brief.isQuoted.resize(target + 2);
    brief.words.back() = "0.3";
    deed(brief);
  });
  _walk.Amend("tap", [this](const Step& step, const auto& deed) {
    const auto english = _trail.Follow(step.place);
    const Target target = Target::At(step, 1);
    const auto isThere = [&] { return Walk::CanTouch(target.Find()); };
    // The usual tap serves where there is no print, where the target is an object's name or where
    // its text can be touched in time. Otherwise the finger goes where it was in the English walk.
    if (!english || !target.isText || _walk.WaitUntil(isThere, english->seconds + 0.3)) return deed(step);
    _walk.TapAt(english->finger);
  });
}

void Proofs::Take(const std::string& name) const {
  _walk.SavePicture(name);
  for (const Flaw& flaw : Proofread())
    fmt::print("{}\t{}\t{}\t{}\n", flaw.kind, flaw.path, Replace(flaw.text, "\n", " "), name);
}

}  // namespace vexmo::walks
