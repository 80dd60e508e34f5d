/*
 * Builds a request with openssl, gzip and a shell, posts it, and reads the answer with the same
 * tools. The body is signed, compressed and encrypted in that order; the answer is decrypted
 * before it is unpacked. Files in the test's data folder carry the bytes between shell and HTTP.
 */
#include <gmock/gmock.h>

#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/net/HttpRequest.h"
#include "server/core/Server.h"

namespace vexmo::server {
namespace {

// No code of the client's takes part, so the server can't share a mistake with it.
TEST(WireTest, OtherProgramsCanTalkToTheServer) {
  const Server server({.folder = Folders::Data() / "server"});
  const std::string vector = "F0F1F2F3F4F5F6F7F8F9FAFBFCFDFEFF";
  const auto run = [&](const std::string& command) {
    // $cipher stays unquoted in the commands, so the shell splits it into program and options.
    return std::system(fmt::format("cd '{}' && cipher='openssl enc -aes-256-cbc -K {} -iv {}' && {}",
                                   Folders::Data().string(), Secrets::Get().key, vector, command)
                           .c_str());
  };
  // The ticket is the SHA-1 of prefix, version, last part of the path and time; the null session
  // adds nothing. The three octal bytes are a UTF-8 byte order mark.
  ASSERT_EQ(run(fmt::format(R"(ticket=$(printf '{0}1.2.3identify{1}' | openssl sha1 -r | cut -c1-40) &&
      printf '\357\273\277{{"version":"1.2.3","timestamp":"{1}","session":null,"ticket":"%s","deviceId":"new"}}' $ticket |
      gzip | $cipher -e > request)",
                            Secrets::Get().signaturePrefix, server.Now())),
            0);

  HttpRequest request = HttpRequest::Post(server.ApiUrl() + "user/identify", Files::Read(Folders::Data() / "request"),
                                          {{"payload-session", vector}});
  while (!request.Done()) HttpRequest::Wait(std::chrono::milliseconds(100));
  ASSERT_EQ(request.Status(), 200);
  Files::Write(Folders::Data() / "answer", request.Body());
  ASSERT_EQ(run("$cipher -d -in answer | gzip -d > plain"), 0);
  EXPECT_THAT(Files::Read(Folders::Data() / "plain"), testing::EndsWith(R"("users":[]})"));
}

}  // namespace
}  // namespace vexmo::server
