#pragma once

#include <string>
#include <vector>

namespace vexmo::walks {

struct Flaw {
  std::string kind;
  std::string path;  // of the text's object
  std::string text;
};

// What a reader would stumble over among the texts in front on the screen: one that is cut, spills out of its box,
// breaks a word, is tiny, shows a key, lies on another, is too faint on its ground, or was left in English.
std::vector<Flaw> Proofread();

}  // namespace vexmo::walks
