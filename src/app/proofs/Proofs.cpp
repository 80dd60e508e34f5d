#include "app/proofs/Proofs.h"

#include "app/proofs/Proofreader.h"
#include "app/walk/Walk.h"
#include "engine/Engine.h"
#include "engine/core/Strings.h"
#include "engine/screen/Screen.h"

namespace vexmo::app {

namespace {

// The walk's clock stands still meanwhile.
void ResizeTo(Vector2 pixels) {
  Screen::Resize(int(pixels.x), int(pixels.y));
  for (int frame = 0; frame < 3; ++frame) RunFrame();
}

}  // namespace

Proofs::Proofs(Walk& walk, const std::string& language) : _walk(walk), _wording(language) {
  Target::Means = [this](const std::string& shown, const std::string& wanted) { return _wording.Means(shown, wanted); };
  walk.Amend("choose language", [&walk, language](const Step&, const auto&) { walk.Tap(Target{language}); });
  walk.Amend("picture", [this](const Step& step, const auto&) {
    const Vector2 own = Screen::PixelSize();
    Take(step.Word(1));
    ResizeTo({768, 1024});
    Take(step.Word(1) + ".tablet");
    ResizeTo(own);
  });
  // Dates, numbers and the server's texts are in no table, and whether the game is right is the English walk's matter.
  for (const char* beginning : {"wait for", "expect"})
    walk.Amend(beginning, [](const Step& step, const auto& deed) {
      try {
        deed(step);
      } catch (const std::runtime_error& error) {
        fmt::print(stderr, "{}passed over: {}\n", step.place, error.what());
      }
    });
}

Proofs::~Proofs() { Target::Means = std::equal_to(); }

void Proofs::Take(const std::string& name) const {
  _walk.SavePicture(name);
  for (const Flaw& flaw : Proofread())
    fmt::print("{}\t{}\t{}\t{}\n", flaw.kind, flaw.path, Replace(flaw.text, "\n", " "), name);
}

}  // namespace vexmo::app
