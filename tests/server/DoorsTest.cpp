/*
 * Sends the server what the game's queue wouldn't: misshapen, oversized, repeated and foreign
 * requests, and the polls by which devices wait for news. Signed completes the members of a
 * request, Post packs and sends them and unpacks the answer. Both need the same path, since the
 * ticket is made from it. For news, a token is registered with PushToken, Notify files a path for
 * a player, and Poll fetches what is there for the token.
 */
#include "account/Requests.h"
#include "connector/Encryption.h"
#include "connector/records/InviteLinks.h"
#include "connector/records/Questions.h"
#include "engine/core/Encoding.h"
#include "tests/server/Players.h"

namespace vexmo::server {
namespace {

using namespace connector;
using testing::HasSubstr;
using testing::Not;

// What comes to the server without the game's queue.
class DoorsTest : public Players {
 protected:
  std::string Signed(const std::string& path, Json members) const {
    const std::string time = std::to_string(INT64_MIN);  // of no device, but no reason to refuse it
    const std::string session = *_ben.queue.Session;
    // Replaces members of the same name, so a test can't set its own session, timestamp or ticket
    // through this method.
    members.update({{"session", session},
                    {"timestamp", time},
                    {"ticket", Encryption::Ticket(Secrets::Get().signaturePrefix, "", path, session, time)}});
    return JsonText(members);
  }
  std::pair<int, std::string> Post(const std::string& path, const std::string& json) const {
    // The answer is packed with the same key and vector as the request, so both are kept until it
    // has been read. The server learns the vector from the header.
    const std::string key = Encryption::SharedKey(), vector(16, 'v');
    const HttpRequest answer = Finish(HttpRequest::Post(
        _server.ApiUrl() + path, Encryption::CompressEncrypt(json, key, vector), {{"payload-session", ToHex(vector)}}));
    return {answer.Status(), answer.Body().empty() ? "" : Encryption::DecryptDecompress(answer.Body(), key, vector)};
  }

  HttpRequest Poll(const std::string& token, const std::string& rest = "&after=0") const {
    return HttpRequest::Get(_server.ApiUrl() + "push/poll?token=" + token + rest);
  }
  static RequestRegisterPushId PushToken(const std::string& token) {
    RequestRegisterPushId request;
    request.user.firebaseToken = token;
    return request;
  }
};

TEST_F(DoorsTest, WhatIsMisshapenOrEndlessHarmsNobody) {
  // The brackets are balanced, so the text is valid JSON and only its depth of 200,000 can be the
  // reason to refuse it.
  const std::string path = "user/identify", deep = std::string(200'000, '[') + std::string(200'000, ']');
  EXPECT_EQ(Post(path, R"({"a":)" + deep + R"(,"b":1,"c":2})").first, 400);
  EXPECT_EQ(Post(path, R"({"timestamp":[]})").first, 400);
  // Five megabytes of one letter shrink to very little when compressed, so the limit has to hold
  // for the unpacked size.
  EXPECT_EQ(Post(path, Signed(path, {{"a", std::string(5 << 20, 'a')}})).first, 400);
  EXPECT_THAT(Post(path, Signed(path, {{"walletCurrencies", "all"}})).second, HasSubstr("invalid request"));
  // Here the brackets stand inside a string, after an escaped quote. Whoever measures the depth
  // has to skip strings and their escapes, or this valid request would be refused.
  EXPECT_EQ(Post(path, Signed(path, {{"a", "\"" + deep}})).first, 200);

  RequestWriteUserState2 write("public_client_read_write_type", Json::object());
  // The piece from 199,000 on has 1,000 opening and 1,000 closing brackets. The other value is
  // flat but 300,000 letters long.
  for (const std::string& value : {deep.substr(199'000, 2000), '"' + std::string(300'000, 'a') + '"'}) {
    write.userStateData = R"({"a":)" + value + "}";
    EXPECT_EQ(RefusalOf(_ben, write), "invalid request");
  }
  write.userStateData = "{}";
  for (int count = 1; count <= 65; ++count) {
    write.userStateNamespace = std::to_string(count);
    // A player may have 64 namespaces, and the 65th is refused. The writes above were refused and
    // take up none.
    EXPECT_EQ(RefusalOf(_ben, write), count <= 64 ? "" : "invalid request");
  }
}

TEST_F(DoorsTest, ASessionServesItsOwnPlayerAlone) {
  const std::string path = "sharethelove/installCount";
  EXPECT_EQ(Post(path, Signed(path, {{"userId", Ben}})).first, 200);
  EXPECT_THAT(Post(path, Signed(path, {{"userId", Cleo}})).second, HasSubstr("wrong user"));
}

TEST_F(DoorsTest, AnAnswerIsRepeatedOnlyToTheSameRequest) {
  const auto ask = [&](const std::string& path) {
    // The request id is the same for both paths. The repeated token request gets the first answer
    // again, while the other path must get an answer of its own.
    return Post(path, Signed(path, {{"userId", Ben}, {"requestId", "r1"}})).second;
  };
  const std::string answer = ask("user/generateAccountToken");
  EXPECT_THAT(answer, HasSubstr("expiration"));
  EXPECT_EQ(ask("user/generateAccountToken"), answer);
  EXPECT_THAT(ask("sharethelove/installCount"), HasSubstr("installCount"));
}

TEST_F(DoorsTest, ANewAccountIsNotHandedToWhoeverKnowsTheRequestId) {
  const std::string path(account::RequestVexmoAutoregister::Attribute.uri);
  const auto ask = [&](const std::string& device) {
    // Only the device differs between the calls, so the request id alone isn't enough to be given
    // the first account's session.
    return Post(path, Signed(path, {{"requestId", "r1"}, {"deviceId", device}, {"clientGeneratedId", device}})).second;
  };
  const std::string answer = ask("phone");
  EXPECT_THAT(answer, HasSubstr("session"));
  EXPECT_EQ(ask("phone"), answer);
  EXPECT_NE(ask("another phone"), answer);
}

TEST_F(DoorsTest, ABodyCannotGrowPastTheLimit) {
  const auto status = [&](const char* header, const char* value) {
    return Finish(HttpRequest::Post(_server.ApiUrl() + "user/identify", "body", {{header, value}})).Status();
  };
  // A chunked body announces no length, and a gzip body grows when unpacked. Either could pass a
  // limit checked against the announced size.
  EXPECT_EQ(status("Transfer-Encoding", "chunked"), 411);
  EXPECT_EQ(status("Content-Encoding", "gzip"), 415);
}

TEST_F(DoorsTest, NobodyDrawsQuestionsWithoutEnd) {
  // The number of kinds and the number of questions for each are both limited: 20 times 3 passes,
  // 500 kinds or 9,999 of one kind don't.
  for (const auto& [kinds, each, refusal] :
       {std::tuple(20, 3, ""), {500, 1, "invalid request"}, {2, 9999, "invalid request"}}) {
    QuestionsWithDifficultyRequest request;
    request.questionSpecs.assign(kinds, {.CategoryId = 1, .QuestionCount = each});
    EXPECT_EQ(RefusalOf(_ben, request), refusal) << kinds << " times " << each;
  }
}

TEST_F(DoorsTest, ADeviceHearsWhatIsForItsPresentPlayer) {
  EXPECT_EQ(RefusalOf(_ben, PushToken("")), "invalid request");
  EXPECT_EQ(Finish(Poll("")).Status(), 400);
  _ben.Ask(PushToken("phone"));
  _server.Notify(Ben, "chats/ben");
  EXPECT_THAT(Finish(Poll("phone", "&after=99999999999999")).Body(), HasSubstr("chats/ben"));  // of an earlier run
  // The same token now belongs to Cleo. Ben's news is sent first, so it would be in the answer if
  // the phone were still his.
  _cleo.Ask(PushToken("phone"));
  _server.Notify(Ben, "chats/ben");
  _server.Notify(Cleo, "chats/cleo");
  EXPECT_THAT(Finish(Poll("phone")).Body(), AllOf(HasSubstr("chats/cleo"), Not(HasSubstr("chats/ben"))));
}

TEST_F(DoorsTest, ADeviceThatSleptHearsOnceOfWhatHasChangedOften) {
  _ben.Ask(PushToken("phone"));
  for (const char* path : {"chats/1", "chats/2", "chats/1", "chats/1"}) _server.Notify(Ben, path);
  const Json news = ParseJson(Finish(Poll("phone")).Body());
  // Four notices, but two paths: a repeated path is kept once.
  ASSERT_EQ(news.size(), 2);
  const std::string last = std::to_string(news.back().at("number").get<int64_t>());
  _server.Notify(Ben, "chats/3");
  // Asking for what comes after the last number also confirms what came before. Therefore the next
  // poll, though it starts from 0, gets only "chats/3", which nobody has confirmed yet.
  EXPECT_EQ(ParseJson(Finish(Poll("phone", "&after=" + last)).Body()).size(), 1);
  EXPECT_EQ(ParseJson(Finish(Poll("phone")).Body()).size(), 1) << "a restart begins with what it hasn't heard";
}

TEST_F(DoorsTest, OfWhatAPlayerDoesOnlyTheOtherDevicesAreTold) {
  for (const char* device : {"phone", "tablet"}) {
    _ben.queue.DeviceId = device;
    _ben.Ask(PushToken(device));
  }
  // The loop has left the tablet as the sending device, so the phone is told of the write and the
  // tablet isn't.
  _ben.Ask(RequestWriteUserState2("public_client_read_write_type", Json::object()));
  // Gives the tablet's poll something to answer with, filed after the write, so that a notice of
  // the write would show up beside it.
  _server.Notify(Ben, "the end");
  EXPECT_THAT(Finish(Poll("phone")).Body(), HasSubstr("userstate"));
  EXPECT_THAT(Finish(Poll("tablet")).Body(), AllOf(HasSubstr("the end"), Not(HasSubstr("userstate"))));
}

TEST_F(DoorsTest, ADeviceThatMissedTheLastCopyOfADocumentIsToldSoInPlaceOfWritingOverIt) {
  const auto write = [this](const char* device, int version) {
    _ben.queue.DeviceId = device;
    const Json document{{"version", version}, {"by", device}};
    return _ben.Ask(RequestWriteUserState2("public_client_read_write_type", document)).userStateData.value_or("");
  };
  EXPECT_THAT(write("phone", 3), HasSubstr("phone"));
  _ben.Ask(PushToken("tablet"));
  // Version 3 is already there from the phone, so the tablet gets the phone's document back and a
  // notice of it. With version 4 its own is accepted.
  EXPECT_THAT(write("tablet", 3), HasSubstr("phone"));
  EXPECT_THAT(Finish(Poll("tablet")).Body(), HasSubstr("userstate"));
  EXPECT_THAT(write("tablet", 4), HasSubstr("tablet"));
}

TEST_F(DoorsTest, ADeviceStopsThePushesAlsoWhenItsSessionIsGone) {
  _ben.Ask(PushToken("phone"));
  _ben.Ask(PushToken("tablet"));
  // After this only the token is left to tell which device says farewell. The table must then hold
  // the other device alone.
  _ben.queue.Logout(false, false);
  account::RequestUnregisterPushId farewell;
  farewell.user = PushToken("phone").user;
  EXPECT_EQ(RefusalOf(_ben, farewell), "");
  EXPECT_EQ(_server.WithDatabase([](Database& database) {
    return database.Value<std::string>("select group_concat(token) from push_tokens");
  }),
            "tablet");
}

TEST_F(DoorsTest, ListenersLeaveRoomForRequests) {
  _ben.Ask(PushToken("ben"));
  HttpRequest own = Poll("ben");
  for (const bool isOneDevice : {true, false}) {
    std::vector<HttpRequest> polls;
    const auto waiting = [&] {
      return std::count_if(polls.begin(), polls.end(), [](HttpRequest& poll) { return !poll.Done(); });
    };
    for (int i = 0; i < 40; ++i) {
      // These tokens were never registered, unlike Ben's. In the first round all 40 polls are of
      // one device and one may stay, in the second they are of 40 devices and 24 may.
      polls.push_back(Poll(isOneDevice ? "phone" : std::to_string(i)));
      HttpRequest::Wait(std::chrono::milliseconds(5));
      waiting();
    }
    EXPECT_TRUE(_game.RunUntil([&] { return waiting() <= (isOneDevice ? 1 : 24); }));
    // An ordinary request has to get through while the remaining polls are still held open.
    EXPECT_EQ(RefusalOf(_ben, InstallCountRequest()), "");
  }
  EXPECT_FALSE(own.Done()) << "strangers give way to each other";
  _server.Notify(Ben, "chats/ben");
  EXPECT_THAT(Finish(std::move(own)).Body(), HasSubstr("chats/ben"));
}

TEST_F(DoorsTest, APictureIsSentOnce) {
  const std::string address = _server.ApiUrl().substr(0, _server.ApiUrl().find("api/")) + "pictures/chess-knight.png";
  const auto status = [&](const std::string& range) {
    return Finish(HttpRequest::Get(address, {{"Range", range}})).Status();
  };
  EXPECT_EQ(status("bytes=0-"), 200);
  // A single range is answered with the whole picture. Several that overlap are refused, as they
  // would ask for the same bytes three times.
  EXPECT_EQ(status("bytes=0-,0-,0-"), 416);
}

}  // namespace
}  // namespace vexmo::server
