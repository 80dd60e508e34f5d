#include "server/core/Handlers.h"

namespace vexmo::server {
namespace {

// The terms of service and the privacy policy, for a browser. In English where there is no translation.
const Area termsPages([](Handlers& handlers) {
  auto texts = handlers.DataFiles("terms");
  const std::string frame = texts.extract("frame").mapped();
  handlers.Get("terms", [frame, texts](const WebRequest& request, Call&) {
    const std::string language = request.Value("language");
    return WebAnswer{200, "text/html; charset=utf-8", frame + texts.at(texts.contains(language) ? language : "en-us")};
  });
});

}  // namespace
}  // namespace vexmo::server
