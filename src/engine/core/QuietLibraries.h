#pragma once

#include <fcntl.h>
#include <unistd.h>

namespace vexmo {

// Closes the error output while it lives. The system's libraries complain there of every device that they try.
class QuietLibraries {
 public:
  QuietLibraries() {
    const int nowhere = open("/dev/null", O_WRONLY | O_CLOEXEC);
    dup2(nowhere, STDERR_FILENO);
    close(nowhere);
  }
  QuietLibraries(const QuietLibraries&) = delete;
  QuietLibraries& operator=(const QuietLibraries&) = delete;
  ~QuietLibraries() {
    dup2(_output, STDERR_FILENO);
    close(_output);
  }

 private:
  int _output = fcntl(STDERR_FILENO, F_DUPFD_CLOEXEC, 0);
};

}  // namespace vexmo
