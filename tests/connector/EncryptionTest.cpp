/*
 * Checks the encryption against the openssl and gzip programs in both directions, so that a
 * mistake made alike in writing and reading can't go unnoticed. The signatures are compared with
 * fixed results. The commands run through a shell, which needs both programs in its path.
 */
#include <gmock/gmock.h>

#include <cstdio>
#include <memory>

#include "connector/Encryption.h"
#include "engine/core/Encoding.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"

namespace vexmo::connector {
namespace {

// Written in hex because openssl takes it so; FromHex makes the 32 bytes of an AES-256 key from
// it, and the 16 of the vector.
constexpr std::string_view Key = "000102030405060708090a0b0c0d0e0f101112131415161718191a1b1c1d1e1f";
constexpr std::string_view Vector = "f0f1f2f3f4f5f6f7f8f9fafbfcfdfeff";

std::string OutputOf(const std::string& command) {
  const std::unique_ptr<FILE, decltype(&pclose)> pipe(popen(command.c_str(), "r"), pclose);
  std::string output;
  // The byte stays an int until it is compared, since as a char 0xFF could be taken for EOF.
  for (int byte; (byte = fgetc(pipe.get())) != EOF;) output += char(byte);
  return output;
}

std::string OpenSsl(std::string_view direction) {
  return "openssl enc " + std::string(direction) + " -aes-256-cbc -K " + std::string(Key) + " -iv " +
         std::string(Vector);
}

TEST(EncryptionTest, OtherProgramsReadARequest) {
  const std::string json = R"({"userId":42,"name":"Zoë"})";
  const auto file = Folders::Data() / "request";
  Files::Write(file, Encryption::CompressEncrypt(json, FromHex(Key), FromHex(Vector)));
  // The request is compressed first and encrypted after, so it is undone the other way round. The
  // text inside starts with a UTF-8 byte order mark.
  EXPECT_EQ(OutputOf(OpenSsl("-d") + " -in " + file.string() + " | gzip -d"), "\xEF\xBB\xBF" + json);
}

TEST(EncryptionTest, ReadsAnAnswerThatOtherProgramsMade) {
  const std::string body = OutputOf("printf '{\"status\":\"OK\"}' | gzip -9 | " + OpenSsl("-e"));
  EXPECT_EQ(Encryption::DecryptDecompress(body, FromHex(Key), FromHex(Vector)), R"({"status":"OK"})");
  // Without its first 16 bytes the body is still whole cipher blocks, but the first one is now
  // chained to the wrong predecessor and no longer yields a gzip header.
  EXPECT_THROW(Encryption::DecryptDecompress(body.substr(16), FromHex(Key), FromHex(Vector)), std::runtime_error);
}

TEST(EncryptionTest, SignsTheLastPartOfThePath) {
  EXPECT_EQ(Encryption::Ticket("abc123", "1.2.3", "user/login", "", "1700000000000"),
            "23770d3b840df6044ac6db77638f11db69f31071");
  EXPECT_EQ(Encryption::Ticket("abc123", "1.2.3", "a/b/login", "", "1700000000000"),
            Encryption::Ticket("abc123", "1.2.3", "login", "", "1700000000000"));
  EXPECT_EQ(Encryption::Encode("secret", "saltsalt"), "57824c47711e1ef81ffb2d5b4308674fd52c2eb7");
  EXPECT_EQ(Encryption::sha1WithSalt("secret", "saltsalt"), "9FDD6ADE902CCE413DCCBC0B5B41F458");
}

}  // namespace
}  // namespace vexmo::connector
