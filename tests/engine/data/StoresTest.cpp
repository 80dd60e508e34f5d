/*
 * Checks what the program keeps on disk and the algorithms beside it: preferences, secrets,
 * encryption, compression and hashes. ResetProcess plays a restart, so what is read afterwards has
 * to come from the files. Broken preferences give way to defaults with a warning, whereas broken
 * secrets, ciphertext and archives throw.
 */
#include <gtest/gtest.h>

#include <cstdlib>
#include <stdexcept>

#include "engine/Engine.h"
#include "engine/core/Encoding.h"
#include "engine/core/Log.h"
#include "engine/core/ProcessWide.h"
#include "engine/data/Cipher.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/data/Gzip.h"
#include "engine/data/Hashes.h"
#include "engine/data/Preferences.h"
#include "engine/data/Secrets.h"

namespace vexmo {

TEST(Preferences, OutliveTheProcess) {
  Preferences::SetText("CurrentLocale", "sv_SE");
  Preferences::SetInt("FramerateSetting", 30);
  // Running a frame saves the changes, so the file holds them without an orderly exit.
  RunFrame();
  EXPECT_NE(Files::Read(Folders::Data() / "preferences.json").find("FramerateSetting"), std::string::npos)
      << "should it be killed";
  ResetProcess();
  EXPECT_EQ(Preferences::GetText("CurrentLocale"), "sv_SE");
  EXPECT_EQ(Preferences::GetInt("FramerateSetting", 60), 30);
  // A value of another type counts as missing: the stored number 30 yields the default text.
  EXPECT_EQ(Preferences::GetText("FramerateSetting", "none"), "none") << "another type";

  Preferences::Delete("CurrentLocale");
  EXPECT_FALSE(Preferences::Has("CurrentLocale"));
  Preferences::DeleteAll();
  ResetProcess();
  EXPECT_EQ(Preferences::GetInt("FramerateSetting", 60), 60);
}

TEST(Preferences, StartAnewWhenTheirFileIsBroken) {
  std::string warning;
  Log::SetHandler([&warning](LogLevel, std::string_view line) { warning = line; });
  Files::Write(Folders::Data() / "preferences.json", "{\"a\":");
  EXPECT_EQ(Preferences::GetInt("a", 5), 5);
  EXPECT_NE(warning.find("preferences.json"), std::string::npos);
  Preferences::SetInt("a", 6);
  ResetProcess();
  // The broken file does not block later changes: the new value outlives the restart.
  EXPECT_EQ(Preferences::GetInt("a"), 6);
}

TEST(Cipher, MatchesTheStandard) {
  const std::string vector = FromHex("000102030405060708090a0b0c0d0e0f");
  const std::string block = FromHex("6bc1bee22e409f96e93d7e117393172a");
  // Keys of 16 and 32 bytes select AES-128 and AES-256.
  const std::pair<const char*, const char*> samples[] = {
      {"2b7e151628aed2a6abf7158809cf4f3c", "7649abac8119b246cee98e9b12e9197d"},
      {"603deb1015ca71be2b73aef0857d77811f352c073b6108d72d9810a30914dff4", "f58c4c04d6e5f1ba779eabfb5f7bfbd6"},
  };
  for (const auto& [key, enciphered] : samples) {
    const std::string result = Cipher::Encrypt(block, FromHex(key), vector);
    // Padding is added even to full blocks: 16 bytes become 32, of which the first 16 are compared
    // with the known result.
    EXPECT_EQ(result.size(), 32u) << "a whole block of padding";
    EXPECT_EQ(ToHex(result.substr(0, 16)), enciphered);
    EXPECT_EQ(Cipher::Decrypt(result, FromHex(key), vector), block);
    EXPECT_THROW(Cipher::Decrypt(result.substr(0, 20), FromHex(key), vector), std::runtime_error);
  }
  EXPECT_THROW(Cipher::Encrypt("", "short", vector), std::runtime_error);
}

TEST(Gzip, GoesThereAndBack) {
  std::string text;
  // The square reaches about 2.5e9, too much for a signed 32-bit number.
  for (int64_t i = 0; i < 50'000; ++i) text += std::to_string(i * i);
  for (const std::string& data : {std::string(), std::string("a"), text}) {
    const std::string compressed = Gzip::Compress(data);
    EXPECT_EQ(Gzip::Decompress(compressed), data);
    // A stream cut in half must fail rather than return the part that could be unpacked.
    EXPECT_THROW(Gzip::Decompress(compressed.substr(0, compressed.size() / 2)), std::runtime_error);
  }
  EXPECT_LT(Gzip::Compress(text).size(), text.size() / 2);
  EXPECT_THROW(Gzip::Decompress("plain"), std::runtime_error);
}

TEST(Gzip, StopsAtItsLimit) {
  const std::string compressed = Gzip::Compress(std::string(200'000, 'a'));
  EXPECT_EQ(Gzip::Decompress(compressed, 200'000).size(), 200'000u);
  EXPECT_THROW(Gzip::Decompress(compressed, 199'999), std::runtime_error);
}

TEST(Hashes, MatchTheStandard) {
  EXPECT_EQ(ToHex(Sha1("abc")), "a9993e364706816aba3e25717850c26c9cd0d89d");
  EXPECT_EQ(ToHex(Pbkdf2Sha1("password", "salt", 2, 20)), "ea600e44311f192490414fa62d3027f05da0c066");
}

TEST(Secrets, AreMadeOnceForThisUserAlone) {
  // A copy, so that it outlasts the reset below.
  const Secrets first = Secrets::Get();
  EXPECT_EQ(first.key.size(), 64u);
  EXPECT_EQ(first.fileVector.size(), 32u);
  EXPECT_EQ(first.signaturePrefix.size(), 6u);
  EXPECT_EQ(first.passwordSalt.size(), 8u);
  const auto file = Folders::Data() / "secrets.json";
  // 0077 selects the rights of group and others, none of which may be set.
  EXPECT_EQ(std::filesystem::status(file).permissions() & std::filesystem::perms(0077), std::filesystem::perms::none);
  ResetProcess();
  EXPECT_EQ(Secrets::Get().key, first.key);

  const auto other = Folders::Data() / "other.json";
  setenv("VEXMO_SECRETS", other.c_str(), true);
  // After the reset the path in the variable is used, and as no file exists there yet, new secrets
  // are made.
  ResetProcess();
  EXPECT_NE(Secrets::Get().key, first.key);
  // Valid JSON without the secrets in it. Making new ones here would leave whatever was encrypted
  // with the old ones unreadable.
  Files::Write(other, "{}");
  ResetProcess();
  EXPECT_THROW(Secrets::Get(), std::runtime_error) << "never made anew over a broken file";
  // Environment variables outlive the test and would reach the next one in this process.
  unsetenv("VEXMO_SECRETS");
}

}  // namespace vexmo
