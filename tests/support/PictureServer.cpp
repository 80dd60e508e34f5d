/*
 * Serves pictures over real HTTP from a thread of this process, on a free port of the loopback
 * address. The constructor draws the faces and sets up the routes before the thread starts, so the
 * handlers just read them. What changes afterwards, the request count and the hold flag, is atomic
 * because the server's threads and the test share it.
 */
#include "tests/support/PictureServer.h"

#include "engine/canvas/Sprite.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/screen/PictureFiles.h"
#include "server/content/Pictures.h"

namespace vexmo::support {

PictureServer::PictureServer() {
  for (int i = 1; i <= 8; ++i)
    _faces.push_back(EncodePng(Sprite::Named("Avatars/face-" + std::to_string(i))->Picture(160, 160)->Pixels()));
  // Runs ahead of the routes, so a request for an unknown path is counted and held back too.
  _server.set_pre_routing_handler([this](const httplib::Request&, httplib::Response&) {
    ++_requests;
    while (_isHeldBack) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    return httplib::Server::HandlerResponse::Unhandled;
  });
  _server.Get(R"(/face/(\d+)\.png)", [this](const httplib::Request& request, httplib::Response& response) {
    // The remainder keeps any number in range: of eight faces, /face/1.png gives index 1, which is
    // face-2, and /face/8.png gives index 0, which is face-1.
    response.set_content(_faces[std::stoul(request.matches[1]) % _faces.size()], "image/png");
  });
  _server.Get(R"(/picture/([a-z-]+)\.png)", [](const httplib::Request& request, httplib::Response& response) {
    const auto file = Folders::Assets().parent_path() / "server/data/pictures" / (request.matches[1].str() + ".svg");
    response.set_content(server::DrawAsPng(Files::Read(file), 1000), "image/png");
  });
  _server.Get("/words.png", [](const httplib::Request&, httplib::Response& response) {
    response.set_content("no picture at all", "image/png");
  });
  _server.set_keep_alive_max_count(1);  // it would wait for more before it stops
  _url = "http://127.0.0.1:" + std::to_string(_server.bind_to_any_port("127.0.0.1"));
  _thread = std::thread([this] { _server.listen_after_bind(); });
}

PictureServer::~PictureServer() {
  // A handler that is still held back would never return, and the join would wait for it forever.
  _isHeldBack = false;
  _server.stop();
  _thread.join();
}

}  // namespace vexmo::support
