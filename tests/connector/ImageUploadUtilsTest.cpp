/*
 * Sends real HTTP requests to a small server on the local machine and checks what ImageUploadUtils
 * makes of the answers. The server listens on its own thread for as long as the fixture lives. Its
 * two handlers echo parts of what they received, so a test can read from the picture what was
 * sent.
 */
#include <gmock/gmock.h>
#include <httplib.h>

#include <thread>

#include "connector/spare/ImageUploadUtils.h"

namespace vexmo::connector {
namespace {

class ImageUploadUtilsTest : public testing::Test {
 protected:
  ImageUploadUtilsTest() {
    // Each connection closes after one request, so no idle one keeps a worker busy while the
    // server stops.
    _server.set_keep_alive_max_count(1);
    _server.Get("/face", [](const httplib::Request& request, httplib::Response& response) {
      response.set_header("ETag", "v2");
      if (request.get_header_value("If-None-Match") == "v2")
        response.status = 304;
      else
        response.set_content("picture" + request.get_header_value("If-None-Match"), "image/jpeg");
    });
    _server.Post("/upload", [](const httplib::Request& request, httplib::Response& response) {
      std::string fields;
      // The map is sorted by name, so "file" is listed before "key" whatever their order in the
      // body.
      for (const auto& [name, field] : request.files)
        fields += name + "=" + field.content + "," + field.content_type + ";";
      response.set_content(fields, "text/plain");
    });
    // The port is bound here, before the thread starts, so that its number is known for the URL.
    _url = "http://127.0.0.1:" + std::to_string(_server.bind_to_any_port("127.0.0.1"));
    _thread = std::thread([this] { _server.listen_after_bind(); });
    while (!_server.is_running()) std::this_thread::yield();
  }
  ~ImageUploadUtilsTest() override {
    // The thread returns from listening only once the server is stopped, so the join has to come
    // second.
    _server.stop();
    _thread.join();
  }

  // Waits in slices of 100 milliseconds until the request is done, because parsing an unfinished
  // one throws.
  static UserImageGetResult Finish(HttpRequest request) {
    while (!request.Done()) HttpRequest::Wait(std::chrono::milliseconds(100));
    return ImageUploadUtils::ParseDoneImageGet(request);
  }

  httplib::Server _server;
  std::thread _thread;
  std::string _url;
};

TEST_F(ImageUploadUtilsTest, OnlyAnotherPictureIsSent) {
  const auto first = Finish(ImageUploadUtils::CreateImageGet(_url + "/face"));
  EXPECT_EQ(first.Status, ResultStatus::FOUND);
  EXPECT_EQ(first.ProfileImage, "picture");
  // Sends the key of the first answer back. The server then replies 304 without a body, and the
  // key is kept while the picture stays empty.
  const auto again = Finish(ImageUploadUtils::CreateImageGet(_url + "/face", first.CacheKey));
  EXPECT_EQ(again.Status, ResultStatus::NOT_MODIFIED);
  EXPECT_EQ(again.CacheKey, "v2");
  EXPECT_EQ(again.ProfileImage, "");
  const auto missing = Finish(ImageUploadUtils::CreateImageGet(_url + "/nobody"));
  EXPECT_EQ(missing.Status, ResultStatus::NOT_FOUND);
  EXPECT_EQ(missing.ErrorMessage, "status code 404 returned");
  // Nothing is expected to listen on this port. A failed connection is an ERROR with a text,
  // unlike the 404 above, which is an answer.
  const auto unanswered = Finish(ImageUploadUtils::CreateImageGet("http://127.0.0.1:1/"));
  EXPECT_EQ(unanswered.Status, ResultStatus::ERROR);
  EXPECT_THAT(unanswered.ErrorMessage, testing::StartsWith("request object had an error: "));
}

TEST_F(ImageUploadUtilsTest, WhatIsNotDoneHasNoOutcome) {
  httplib::Server silent;
  // The port is bound but nobody serves it, so the request can't be done when it is parsed.
  const int port = silent.bind_to_any_port("127.0.0.1");
  HttpRequest request = ImageUploadUtils::CreateImageGet("http://127.0.0.1:" + std::to_string(port));
  EXPECT_THROW(ImageUploadUtils::ParseDoneImageGet(request), std::invalid_argument);
}

TEST_F(ImageUploadUtilsTest, APictureIsPostedAfterItsFields) {
  ImageUpload upload;
  upload.url = _url + "/upload";
  upload.postParameters.emplace().push_back({"key", "5"});
  // The body of any good answer lands in ProfileImage, here the echo of the posted fields.
  EXPECT_EQ(Finish(ImageUploadUtils::CreateImageUploadRequest(upload, "bytes")).ProfileImage,
            "file=bytes,image/jpeg;key=5,;");
}

}  // namespace
}  // namespace vexmo::connector
