#pragma once

#include <deque>
#include <filesystem>
#include <fstream>
#include <string>

namespace vexmo::walks {

// What the random player did. All of it goes to a file; its end is told when the walk fails or the process crashes.
class Diary {
 public:
  Diary(uint64_t seed, const std::filesystem::path& folder);
  Diary(const Diary&) = delete;
  ~Diary();

  int Step() const { return _step; }
  void NextStep() { ++_step; }
  void Note(const std::string& action);
  std::string End() const;

 private:
  uint64_t _seed;
  int _step = 0;
  std::ofstream _file;
  std::deque<std::string> _lastLines;
};

}  // namespace vexmo::walks
