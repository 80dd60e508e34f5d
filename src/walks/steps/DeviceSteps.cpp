/*
 * Lets a walk act on the device around the game: restart it, switch flight mode and the screen
 * reader, slow the line, and check what was opened, logged or quit. Some of this belongs to one
 * run of the game and has to be set up again at every start, which the function given to
 * OnEveryStart does.
 */
#include "engine/Engine.h"
#include "engine/data/Folders.h"
#include "engine/input/Input.h"
#include "engine/screen/Screen.h"
#include "platform/AddressOpener.h"
#include "platform/Device.h"
#include "platform/ScreenReader.h"
#include "platform/ScreenReaderElement.h"
#include "walks/Walk.h"

namespace vexmo::walks {

namespace {

using platform::AddressOpener;

// A walk starts no browser.
class NotingOpener : public AddressOpener {
 public:
  // Stays empty until an address is opened, and then holds the latest one.
  std::string last;

 protected:
  bool OpenAllowed(const std::string& address) override {
    last = address;
    // The game is told that the opening worked, so it goes on as it would with a browser.
    return true;
  }
};

// The folders change between the end of one game and the start of the next, so no running game has
// its data moved away. Without a name the folders stay, and the game finds what it saved.
void Restart(Walk& walk, const Step& step) {
  EndProcess();
  if (step.words.size() > 1) {
    // With the data in T/data, "restart second" goes on in T/second/data and T/second/cache.
    const auto device = Folders::Data().parent_path() / step.Word(1);
    Folders::UseData(device / "data");
    Folders::UseCache(device / "cache");
  }
  walk.StartGame();
}

// From the top of the page, key by key.
void ListenUntil(Walk& walk, const std::string& text) {
  auto& reader = platform::ScreenReader::Get();
  reader.FocusTop();
  // The loop ends when a press of Tab leaves the focus where it was, which means the end of the
  // page. It also ends at once if nothing has the focus at the start.
  for (const platform::ScreenReaderElement* before = nullptr; reader.Focused() != before;) {
    before = reader.Focused();
    if (before->Words() == text) return;
    Input::KeyDown(Key::Tab);
    walk.PassTime(0.6);  // a list follows the reader
  }
  throw std::runtime_error("the screen reader never comes to " + text);
}

const Steps registered([](Walk& walk) {
  const auto isInFlightMode = std::make_shared<bool>(false);  // which outlasts the game
  // The flag is copied into each new game's device, or flight mode would be lost at a restart.
  walk.OnEveryStart([isInFlightMode] {
    AddressOpener::Use<NotingOpener>();
    platform::Device::Get().IsInFlightMode = *isInFlightMode;
  });
  walk.Teach("expect opened",
             [](const Step& step) { Expect(dynamic_cast<NotingOpener&>(AddressOpener::Get()).last, step.Word(2)); });
  walk.Teach("restart", [&walk](const Step& step) { Restart(walk, step); });
  walk.Teach("screen-reader", [](const Step& step) { platform::ScreenReader::Get().SetEnabled(step.Has(1, "on")); });
  walk.Teach("flight-mode", [isInFlightMode](const Step& step) {
    // Sets the device of the running game and the flag for later ones together.
    platform::Device::Get().IsInFlightMode = *isInFlightMode = step.Has(1, "on");
  });
  walk.Teach("line", [&walk](const Step& step) { walk.SlowDownLine(step.Number(1)); });
  walk.Teach("listen", [&walk](const Step& step) { ListenUntil(walk, step.Word(2)); });
  walk.Teach("expect quit", [](const Step&) {
    if (!Screen::IsQuitting()) throw std::runtime_error("the game goes on");
  });
  walk.Teach("log", [&walk](const Step& step) {
    if (!walk.HasLogged(step.Word(1))) throw std::runtime_error("never logged: " + step.Word(1));
  });
  walk.Teach("allow error", [&walk](const Step& step) { walk.AllowError(step.Word(2)); });
});

}  // namespace

}  // namespace vexmo::walks
