#pragma once

#include <httplib.h>

#include <atomic>
#include <thread>

namespace vexmo::support {

// Stands for the servers that pictures come from:
//   /face/N.png  one of a few faces      /missing.png  an error      /words.png  no picture
//   /picture/NAME.png  that of a picture question
class PictureServer {
 public:
  PictureServer();
  ~PictureServer();

  std::string Url(const std::string& path) const { return _url + path; }
  int Requests() const { return _requests; }
  // Answers wait until they are let go.
  void HoldBack(bool isHeldBack) { _isHeldBack = isHeldBack; }

 private:
  httplib::Server _server;
  std::thread _thread;
  std::string _url;
  std::vector<std::string> _faces;
  std::atomic<int> _requests = 0;
  std::atomic<bool> _isHeldBack = false;
};

}  // namespace vexmo::support
