#pragma once

#include <sys/types.h>

#include <cstdio>
#include <filesystem>
#include <string>

namespace vexmo::walks {

class Walk;

// A second game in a process of its own, on the server of this one, as --player starts it. It plays the steps that it
// is handed and rests between them, still connected.
class OtherPhone {
 public:
  static constexpr std::string_view StepsFromInput = "-";  // in place of a walk's file

  OtherPhone(const std::string& player, const std::filesystem::path& pictures);
  OtherPhone(const OtherPhone&) = delete;
  OtherPhone& operator=(const OtherPhone&) = delete;
  ~OtherPhone();

  void Do(const std::string& line);  // throws what the step threw there

  // The other end: answers each line of the input with one, which is empty where the step went well.
  static void Serve(Walk& walk);

 private:
  pid_t _process = 0;
  std::FILE* _line = nullptr;
};

}  // namespace vexmo::walks
