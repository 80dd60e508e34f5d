#pragma once

#include <optional>
#include <string>
#include <vector>

namespace vexmo::platform {

// A program of the desktop, started without a shell and without our input and output. It goes on when the game ends.
class Program {
 public:
  // None when there is no such program.
  static std::optional<Program> Start(const std::vector<std::string>& command);
  static bool IsInstalled(const std::string& name);

  bool IsRunning() const { return !Result(); }
  std::optional<int> Result() const;  // 0 when it ended well; none while it runs
  void Stop() const;

 private:
  explicit Program(int process) : _process(process) {}

  int _process;
};

// A message in the corner of the desktop, or a line in the log where there is no desktop.
void ShowNotice(const std::string& title, const std::string& text);

}  // namespace vexmo::platform
