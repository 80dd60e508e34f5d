#include "server/core/Handlers.h"

namespace vexmo::server {

namespace {

// Where a promotion leads a player who doesn't have the app.
constexpr const char* StorePage = R"(<!doctype html>
<meta charset="utf-8">
<title>{0}</title>
<body style="font-family: Quicksand, sans-serif; text-align: center; color: #22315E">
<img src="../pictures/{0}-creative.png" width="420" alt="">
<h1 style="text-transform: capitalize">{0}</h1>
<p>This game is a sample for Vexmo's promotions. There is nothing to install.</p>
)";

const Area promotedApps([](Handlers& handlers) {
  handlers.Get("apps/(mapmoth|tunefinch)", [](const WebRequest& request, Call&) -> WebAnswer {
    return {200, "text/html", fmt::format(StorePage, request.groups.at(0))};
  });
});

}  // namespace

}  // namespace vexmo::server
