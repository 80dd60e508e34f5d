#pragma once

#include <filesystem>
#include <string>

namespace vexmo::app {

// The command line of the game, and of the tools that run like it.
struct Options {
  std::string server;
  std::string player;
  std::string link;
  std::filesystem::path walk;
  std::filesystem::path pictures = ".";
  std::string proofs;  // a language
  int width = 0, height = 0;
  int seat = 0;     // where the window stands: a second phone's beside the first
  double line = 0;  // the seconds that each answer takes in a walk

  // Ends the process after --help, --version and a wrong option.
  static Options Read(int count, char** arguments);
};

}  // namespace vexmo::app
