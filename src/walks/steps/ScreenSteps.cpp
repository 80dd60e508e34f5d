/*
 * Waits for things to appear or vanish, and resizes or pictures the screen. "wait for" and
 * "expect" share WaitFor and differ in where the target stands and how long they wait by default:
 * 20 seconds or none.
 */
#include "engine/screen/Screen.h"
#include "walks/Walk.h"

namespace vexmo::walks {

namespace {

// From that word on stand perhaps "no", the target, and perhaps other seconds.
void WaitFor(Walk& walk, const Step& step, size_t word, double seconds) {
  const bool isWanted = !step.Has(word, "no");
  // In "wait for no Popup 5" the word 2 is "no", so the target is read from word 3 and the seconds
  // from word 4.
  if (!isWanted) ++word;
  const Target target = Target::At(step, word);
  if (step.words.size() > word + 1) seconds = step.Number(word + 1);
  if (!walk.WaitUntil([&] { return (target.Find() != nullptr) == isWanted; }, seconds))
    throw std::runtime_error(target.name + (isWanted ? " is not on the screen" : " is still on the screen"));
}

void Resize(const Step& step) {
  int width = 0, height = 0;
  // Both numbers have to be read: "1080x1920" gives 2, but "1080" gives only 1 and throws.
  if (std::sscanf(step.Word(1).c_str(), "%dx%d", &width, &height) != 2)
    throw std::invalid_argument("no size: " + step.Word(1));
  Screen::Resize(width, height);
}

const Steps registered([](Walk& walk) {
  walk.Teach("wait", [&walk](const Step& step) {
    const double seconds = step.Number(1);
    // Waits under a second pass as plain time, and longer ones as quiet time.
    seconds < 1 ? walk.PassTime(seconds) : walk.PassQuietTime(seconds);
  });
  walk.Teach("wait for", [&walk](const Step& step) { WaitFor(walk, step, 2, 20); });
  walk.Teach("expect", [&walk](const Step& step) { WaitFor(walk, step, 1, 0); });
  walk.Teach("picture", [&walk](const Step& step) { walk.SavePicture(step.Word(1)); });
  walk.Teach("size", Resize);
});

}  // namespace

}  // namespace vexmo::walks
