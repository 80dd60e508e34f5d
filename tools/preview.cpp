// preview NAME [picture.png] [--size 1080x2160] [--frames 3] [--walk STEPS]
// Draws a view of assets/views, or any view file given by its path, as the game would show it after so many frames, 60
// a second. A file of steps, as in tests/walks, plays with it first and puts its own pictures beside this one.
#include <cstdio>
#include <filesystem>
#include <iostream>

#include "engine/Engine.h"
#include "engine/core/Clock.h"
#include "engine/data/Files.h"
#include "engine/objects/Template.h"
#include "engine/screen/Screen.h"
#include "walks/Walk.h"

using namespace vexmo;

int main(int count, char** arguments) {
  std::string view, picture, walk;
  Screen::Settings settings{"preview", 1080, 2160, true};
  int frames = 3;
  for (int i = 1; i < count; ++i) {
    const std::string argument = arguments[i];
    if (argument == "--size" && i + 1 < count)
      std::sscanf(arguments[++i], "%dx%d", &settings.width, &settings.height);
    else if (argument == "--frames" && i + 1 < count)
      frames = std::atoi(arguments[++i]);
    else if (argument == "--walk" && i + 1 < count)
      walk = arguments[++i];
    else
      (view.empty() ? view : picture) = argument;
  }
  if (view.empty()) {
    std::cerr << "preview NAME [picture.png] [--size 1080x2160] [--frames 3] [--walk STEPS]\n";
    return 2;
  }
  int result = 0;
  try {
    if (view.ends_with(".json")) {
      const std::filesystem::path file = view;
      view = file.stem();
      Templates::Add(view, ParseJson(Files::Read(file), file.string()));
    }
    if (picture.empty()) picture = view + ".png";
    ManualClock clock;
    Clock::Use(&clock);
    Screen::Open(settings);
    Instantiate(Templates::Named(view));
    for (int i = 0; i < frames; ++i) {
      clock.Advance(1 / 60.0);
      RunFrame();
    }
    if (!walk.empty()) walks::Walk(std::filesystem::path(picture).parent_path()).Play(walk);
    Screen::SavePicture(picture);
    std::cout << picture << "\n";
  } catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    result = 1;
  }
  EndProcess();
  return result;
}
