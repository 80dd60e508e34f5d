/*
 * Asks the server, as two players, for its smaller services: settings, user states, invitations,
 * happenings, privacy requests and custom events. Anna usually changes something and Ben then
 * checks what others may see or do, so the order of the requests within a test matters. Where no
 * request would do, a test goes to the database directly or shifts the server's clock. Two tests
 * run without the fixture and check that mistakes in the data files are reported.
 */
#include <gmock/gmock.h>

#include "connector/records/CustomEvents.h"
#include "connector/records/Happenings.h"
#include "connector/records/InviteLinks.h"
#include "connector/records/OtherUsers.h"
#include "connector/records/Privacy.h"
#include "connector/records/Settings.h"
#include "connector/records/UserStates.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "server/content/Happenings.h"
#include "server/core/Server.h"
#include "tests/support/Player.h"

namespace vexmo::server {
namespace {

using namespace connector;
using support::Player;

class AreasTest : public testing::Test {
 protected:
  AreasTest() { Clock::Use(&_clock); }

  // Has to stay the first member: the players are given it when they are built, and members are
  // built in the order of their declaration.
  ManualClock _clock{Clock::UtcNow()};
  Server _server{{.folder = Folders::Data() / "server"}};
  Player _anna{_clock, _server.ApiUrl(), 1}, _ben{_clock, _server.ApiUrl(), 2};
};

TEST(DataFiles, AnErrorNamesThePlace) {
  // An element is named by its happeningId where it has one, which helps more than its position in
  // a long file. The misspelt kye must be reported rather than ignored, and the bare 3 has no id,
  // so only the file is named.
  for (const auto& [text, message] : {
           std::pair(R"([{"happeningId": 7, "resources": [{"key": "a"}], "priority": "x"}])",
                     R"(happenings.json: [happeningId 7].priority: expected a whole number, got "x")"),
           std::pair(R"([{"happeningId": 7}, {"happeningId": 8, "resources": [{"kye": "a"}]}])",
                     "happenings.json: [happeningId 8].resources.kye: there is no such member"),
           std::pair("[3]", "happenings.json: expected an object, got 3"),
       }) {
    try {
      FromHand<std::vector<Happening>>(text, "happenings.json");
      ADD_FAILURE() << text;
    } catch (const JsonError& error) {
      EXPECT_STREQ(error.what(), message);
    }
  }
}

TEST_F(AreasTest, EveryDayOfThreeMonthsHasAQuestionOfItsOwnInEveryLocale) {
  const Json events = ParseJson(*_anna.Ask(RequestSettings()).GetProperty("DailyQuestionConfig")->value).at("events");
  std::map<std::string, std::set<int>> idsByLocale;
  for (const Json& event : events)
    for (const Json& id : event.at("questionIds")) idsByLocale[event.at("locale")].insert(id.get<int>());

  // The questions must cover last month, this one and the next. In March 2026 that is 1 February
  // up to 1 May, 28 + 31 + 30 = 89 days. The ids are in sets, so a question used twice would leave
  // a set too small.
  const DateTime now = DateTime::FromEpochMilliseconds(_server.Now()), month(now.Year(), now.Month(), 1);
  EXPECT_EQ(idsByLocale.size(), 12u);
  for (const auto& [locale, ids] : idsByLocale)
    EXPECT_EQ(std::ssize(ids), (month.AddMonths(2) - month.AddMonths(-1)).Days()) << locale;
}

TEST_F(AreasTest, PropertiesComeFromFilesUnlessTheyWereChanged) {
  auto settings = _anna.Ask(RequestSettings());
  EXPECT_NEAR(settings.timestamp, _server.Now(), 5000);
  EXPECT_EQ(ParseJson(*settings.GetProperty("GameBalance")->value).at("DefaultNumGamesLimit"), 8);
  EXPECT_FALSE(settings.GetProperty("HasAcceptedTerms")->ToBool());

  // A row in client_properties replaces the whole value from the file, not single members of it,
  // and reaches the client as the very text that was stored.
  _server.WithDatabase([](Database& database) {
    database.Run("insert into client_properties values ('GameBalance', '{\"DefaultNumGamesLimit\":3}')");
  });
  _anna.Ask(AcceptTermsRequest());
  settings = _anna.Ask(RequestSettings());
  EXPECT_EQ(settings.GetProperty("GameBalance")->value, R"({"DefaultNumGamesLimit":3})");
  EXPECT_TRUE(settings.GetProperty("HasAcceptedTerms")->ToBool());
  EXPECT_FALSE(_ben.Ask(RequestSettings()).GetProperty("HasAcceptedTerms")->ToBool());
}

TEST_F(AreasTest, AUserStateIsWrittenByItsOwnerAndReadByAllOnlyWhenPublic) {
  const std::string open = "public_client_read_write_type", closed = "private_client_only_read_write_type";
  // Writes when data is given and reads otherwise; both answers carry the state as it then stands.
  const auto ask = [](Player& player, int64_t owner, const std::string& type, OptionalText data = {}) {
    const std::vector<UserStateRequestElement> batch{{owner, type, "progress", data}};
    const auto answer =
        data ? player.Ask(RequestWriteUserStateBatched(batch)) : player.Ask(RequestReadUserStateBatched(batch));
    return answer.batchedResponse->at(0).userStateData;
  };
  EXPECT_EQ(ask(_anna, 1, open), std::nullopt);
  EXPECT_EQ(ask(_anna, 1, open, R"({"level":3})"), R"({"level":3})");
  EXPECT_EQ(ask(_ben, 1, open), R"({"level":3})");
  ask(_anna, 1, closed, "{}");
  EXPECT_THROW(ask(_ben, 1, closed), ServerError);
  EXPECT_THROW(ask(_ben, 1, open, "{}"), ServerError);
  // The type decides before the owner does: this one can't be written by a client, not even by
  // Anna for herself. Her array is refused next because a state has to be an object, and the last
  // read shows that the refused writes left no trace.
  EXPECT_THROW(ask(_anna, 1, "public_client_read_type", "{}"), ServerError);
  EXPECT_THROW(ask(_anna, 1, open, "[1]"), ServerError);
  EXPECT_EQ(ask(_anna, 1, open), R"({"level":3})");
}

TEST_F(AreasTest, OthersSeeAPlayerWithoutTheNotesOfHerDevices) {
  // The names under changed are the notes of the devices. They may be long, as others never
  // receive them, but the part that others do see is limited: 100,000 letters of notes pass,
  // 33,000 of face don't.
  const auto write = [this](int version, const std::string& face, size_t notes) {
    const std::string document =
        fmt::format(R"({{"version":{},"changed":{{"{}":1}},"face":"{}"}})", version, std::string(notes, 'n'), face);
    _anna.Ask(RequestWriteUserStateBatched({{1, "public_client_read_write_type", std::nullopt, document}}));
  };
  write(1, "smile", 100'000);
  RequestReadUser player;
  player.userIds = {"1"};
  EXPECT_EQ(_ben.Ask(player).publicClientReadWriteState, R"({"version":1,"face":"smile"})");
  EXPECT_THROW(write(2, std::string(33'000, 'f'), 1), ServerError);
}

TEST_F(AreasTest, AnInstallationCountsOnceForTheOneWhoInvited) {
  CreateInstallationAttributionRequest installation;
  installation.linkReference = _anna.Ask(CreateShareLinkReferenceRequest()).linkReference;
  installation.beFriends = true;
  // A player can't count as invited by her own link.
  EXPECT_THROW(_anna.Ask(installation), ServerError);
  _ben.Ask(installation);
  _ben.Ask(installation);
  EXPECT_EQ(_anna.Ask(InstallCountRequest()).installCount, 1);
  // The link ends in the reference handed out earlier, so a player keeps one reference, and
  // installations from all her links add up.
  EXPECT_THAT(_anna.Ask(CreateShareLinkRequest()).link, testing::EndsWith("?invitedby=" + installation.linkReference));
  installation.linkReference = "guessed";
  EXPECT_THROW(_ben.Ask(installation), ServerError);
}

TEST_F(AreasTest, HappeningsAreThoseOfTheWindow) {
  ListHappeningsRequest request;
  // The start is given in the wall clock time of the client. Midnight of 10 March in Berlin, an
  // hour ahead of UTC, is 23:00 UTC on the 9th, which is where from begins.
  request.searchStartEpochSecondsClientTimeZone = DateTime(2026, 3, 10).EpochMilliseconds() / 1000;
  request.searchDurationSeconds = 4 * 3600;
  request.clientTimeZoneId = "Europe/Berlin";
  const int64_t from = DateTime(2026, 3, 9, 23).EpochMilliseconds(), to = from + 4 * 3600 * 1000;

  std::set<std::string> ids;
  const auto answer = _anna.Ask(request);
  for (const auto& each : answer.instances.Items()) {
    EXPECT_LT(each.startTimeUtcEpochMs, to);
    // Together with the line above this asks for an overlap, not for a start inside the window:
    // what began earlier and still runs belongs to the answer.
    EXPECT_GT(each.startTimeUtcEpochMs + each.msDuration, from);
    EXPECT_TRUE(ParseJson(*each.customJson).is_object());
    EXPECT_TRUE(ids.insert(each.id).second);
  }
  EXPECT_GE(ids.size(), 4u);
  request.clientTimeZoneId = "Nowhere";
  EXPECT_THAT([&] { _anna.Ask(request); },
              testing::Throws<ServerError>(testing::Field(&ServerError::ServerMessage, "invalid request")));
}

TEST_F(AreasTest, NoHourHasTheSamePartyAsADayBefore) {
  ListHappeningsRequest request;
  request.searchStartEpochSecondsClientTimeZone = DateTime(2026, 3, 10).EpochMilliseconds() / 1000;
  request.searchDurationSeconds = 4 * 24 * 3600;
  request.clientTimeZoneId = "Europe/London";
  std::map<int64_t, std::string> parties;  // by their hour since 1970
  for (const auto& each : _anna.Ask(request).instances.Items())
    if (each.name == "quick party") parties[each.startTimeUtcEpochMs / 3'600'000] = *each.customJson;
  // Four days have 96 hours, and each must have its party, or the comparison with the day before
  // would have gaps.
  ASSERT_GE(parties.size(), 96u);
  // The lookup adds an entry for hours of the first day, which have no day before. That is
  // harmless in this loop: inserting into a std::map leaves its iterators valid, and the new key
  // lies behind the current one, so it isn't visited.
  for (const auto& [hour, party] : parties) EXPECT_NE(party, parties[hour - 24]);
}

TEST(HappeningsTest, TwoWithOneIdEndTheStart) {
  // The repeated id isn't next to its first use, so comparing neighbours wouldn't find it.
  Files::Write(Folders::Data() / "happenings.json", R"([{"happeningId": 7}, {"happeningId": 8}, {"happeningId": 7}])");
  Database database(Folders::Data() / "server.db");
  const Handlers handlers(database, Folders::Data(), {});
  EXPECT_THAT([&] { Happenings{handlers}; },
              testing::Throws<std::logic_error>(
                  testing::Property(&std::logic_error::what, testing::HasSubstr("two events have the id 7"))));
}

TEST_F(AreasTest, ACopyOfTheDataIsReadyAfterAWhile) {
  RequestDataDumpRequest request;
  request.email = "anna";
  EXPECT_THROW(_anna.Ask(request), ServerError);
  request.email = "anna@example.org";
  EXPECT_FALSE(_anna.Ask(request).dataRequestStatus->HasPassword());
  // The copy is made ready in time, not on request: two minutes later the status has the password
  // that it lacked at first.
  _server.ShiftClock(120'000);
  EXPECT_TRUE(_anna.Ask(GetPrivacyRequestStatusRequest()).dataRequestStatus->HasPassword());
  EXPECT_FALSE(_ben.Ask(GetPrivacyRequestStatusRequest()).HasDataDumpStatus());
}

TEST_F(AreasTest, ARemovalNeedsNoAddress) {
  RequestDataRemovalRequest request;
  request.email = "anna";
  EXPECT_THROW(_anna.Ask(request), ServerError);
  // A removal may leave the address out, but one that is given has to be valid, as the refusal
  // above shows.
  EXPECT_EQ(_anna.Ask(RequestDataRemovalRequest()).dataRemovalStatus->GetState(), DataRequestState::Pending);
  // Cancelling with nothing pending is no error, and Ben's call must not end Anna's removal.
  EXPECT_FALSE(_ben.Ask(CancelDataRemovalRequest()).HasDataRemovalStatus());
  EXPECT_TRUE(_anna.Ask(GetPrivacyRequestStatusRequest()).HasDataRemovalStatus());
  EXPECT_FALSE(_anna.Ask(CancelDataRemovalRequest()).HasDataRemovalStatus());
}

TEST_F(AreasTest, CustomEventsAreKeptWithTheirVariables) {
  RequestRegisterBatchedCustomEvent request;
  // A variable without a value is kept as null instead of being dropped, and the variables stay in
  // the order they were sent in.
  request.batchedEvents = {{"ping", std::nullopt, 5, {{"sessionId", "s"}, {"empty", std::nullopt}}}};
  _anna.Ask(request);
  EXPECT_EQ(_server.WithDatabase([](Database& database) {
    return database.Value<std::string>("select variables from custom_events where user = 1 and name = 'ping'");
  }),
            R"({"sessionId":"s","empty":null})");
}

}  // namespace
}  // namespace vexmo::server
