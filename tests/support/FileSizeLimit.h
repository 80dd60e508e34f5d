#pragma once

#include <signal.h>
#include <sys/resource.h>

namespace vexmo::support {

// As long as it lives, no file of this process grows beyond so many bytes.
class FileSizeLimit {
 public:
  explicit FileSizeLimit(rlim_t bytes) {
    getrlimit(RLIMIT_FSIZE, &_usual);
    const rlimit limit{bytes, _usual.rlim_max};
    setrlimit(RLIMIT_FSIZE, &limit);
  }
  FileSizeLimit(const FileSizeLimit&) = delete;
  FileSizeLimit& operator=(const FileSizeLimit&) = delete;
  ~FileSizeLimit() {
    setrlimit(RLIMIT_FSIZE, &_usual);
    signal(SIGXFSZ, _usualSignal);
  }

 private:
  rlimit _usual{};
  sighandler_t _usualSignal = signal(SIGXFSZ, SIG_IGN);
};

}  // namespace vexmo::support
