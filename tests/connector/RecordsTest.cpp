/*
 * Parses JSON texts into connector records, checks the text they write back, and tries the small
 * queries that some records answer. The first test is a table whose rows hold a received text and
 * the exact text expected after a round trip, so names, order, defaults and nulls are all pinned
 * down. The later tests take one record or family at a time and look at worked-out values,
 * lookups, refused arguments and equality. Each test builds its records from literals, so none
 * needs another to have run first.
 */
#include <gmock/gmock.h>

#include "connector/records/AccountUpdates.h"
#include "connector/records/Chat.h"
#include "connector/records/Friends.h"
#include "connector/records/Happenings.h"
#include "connector/records/Images.h"
#include "connector/records/InviteLinks.h"
#include "connector/records/Login.h"
#include "connector/records/MultiplayerRequests.h"
#include "connector/records/OtherUsers.h"
#include "connector/records/Privacy.h"
#include "connector/records/Purchases.h"
#include "connector/records/Questions.h"
#include "connector/records/Rankings.h"
#include "connector/records/Settings.h"
#include "connector/spare/ClanRequests.h"

namespace vexmo::connector {
namespace {

// What a request says beside the members that all have.
template <class T>
std::string OwnMembers(const T& request) {
  // A member stays when a default Request<Response> lacks it or holds another value there. A
  // common member therefore shows up only once it is changed: userId 7 is kept because the default
  // is 0, while an untouched locale drops out.
  Json own = Json::object();
  const Json all = ToJson(request), common = ToJson(Request<Response>());
  for (const auto& [name, value] : all.items())
    if (!common.contains(name) || common.at(name) != value) own[name] = value;
  // Members come out in the order ToJson gave them, and the rows compare whole strings, so a moved
  // member fails a test just as a renamed one does.
  return JsonText(own);
}

// The record type is hidden behind a plain function pointer, which lets rows for different records
// stand in one list. The views point at string literals, so they stay valid for the whole loop.
struct Sample {
  std::string_view received;
  std::string_view written;
  std::string (*readAndWrite)(std::string_view);
};
template <class T>
Sample Of(std::string_view received, std::string_view written) {
  // The lambda must capture nothing, or it would not convert to the function pointer. T is fixed
  // at compile time, and only requests go through OwnMembers, which keeps the long list of common
  // members out of their rows.
  return {received, written, [](std::string_view text) {
            if constexpr (IsRequest<T>)
              return OwnMembers(FromText<T>(text));
            else
              return ToText(FromText<T>(text));
          }};
}

// An unknown member is dropped, as emojiId is beside emojieId, and an absent one is written with
// its default. Absent and null can differ: a missing newInventory is written as [], a received
// null stays null. The amount 9007199254740993 is 2^53 + 1, which a double cannot hold, so it
// would come back changed if it passed through one.
TEST(RecordsTest, ReadWhatIsSentAndWriteTheirOwnNames) {
  for (const auto& sample : {
           // Renamed members
           Of<EngineCommand>(R"({"dictionaryPayload":"{}","command":"submit_answers"})",
                             R"({"dictionaryPayload":"{}","bytePayload":null,"command":"submit_answers"})"),
           Of<RequestGetRanking>(R"({"namespace":"n","templateName":"t"})",
                                 R"({"templateName":"t","namespace":"n","ownerId":"","ownerType":""})"),
           Of<RankingResponse>(R"({"Ranking":{"namespace":"n","rating":2.5}})",
                               R"({"status":"","Ranking":{"applicationId":0,"ownerId":"","ownerType":"",)"
                               R"("namespace":"n","templateName":"","rating":2.5}})"),
           Of<ClanMessageReaction>(R"({"emojieId":"smile","emojiId":"frown","userId":3})",
                                   R"({"emojieId":"smile","userId":3})"),
           Of<PurchaseHistory>(
               R"({"status":"OK","historicUserPurchases":{"productName":"p","noOfProductPurchases":2}})",
               R"({"organicUser":false,"historicUserPurchases":[{"productName":"p",)"
               R"("noOfProductPurchases":2}]})"),
           // Members the server expects although they are empty
           Of<QuestionsWithDifficulty>(
               R"({"locale":"en","tag":"film","questionLevel":{"to":3}})",
               R"({"locale":"en","categoryId":0,"tag":"film","questionType":"",)"
               R"("questionCount":0,"questionLevel":{"from":0,"to":3},"questionBlackList":[]})"),
           Of<RequestSendMessageToThread>(R"({"chatThreadId":42,"message":"hi","cacheKey":"k"})",
                                          R"({"status":null,"cacheKey":"k","cacheTimestamp":null,"chatThreadId":42,)"
                                          R"("message":"hi","system":false})"),
           Of<SyncWalletsRequest>("{}", R"({"syncSourceUserId":null})"),
           Of<SyncWalletsRequest>(R"({"syncSourceUserId":42})", R"({"syncSourceUserId":42})"),
           Of<CreateInstallationAttributionRequest>(R"({"linkReference":"abc"})",
                                                    R"({"linkReference":"abc","beFriends":false})"),
           // A bare element for a list, and none for an empty one
           Of<GetMultipleBalancesResponse>(R"({"wallet":{"currency":9,"amount":"9007199254740993"}})",
                                           R"({"status":"","wallet":[{"status":"","cacheKey":null,)"
                                           R"("cacheTimestamp":null,"userId":0,"applicationId":0,"currency":9,)"
                                           R"("amount":9007199254740993,"autoRefillTimestamp":0}],"inventory":null})"),
           Of<GetMultipleBalancesResponse>(R"({"wallet":null})", R"({"status":"","wallet":null,"inventory":null})"),
           Of<WalletAndInventoryUpdateResponse>("{}", R"({"status":"","newInventory":[],"newBalances":null})"),
           Of<WalletAndInventoryUpdateResponse>(R"({"newInventory":null})",
                                                R"({"status":"","newInventory":null,"newBalances":null})"),
           // A request's own member in the place of a common one
           Of<RequestIdentify>(R"({"userId":7,"deviceId":"d","advertisingId":"a","walletCurrencies":[1]})",
                               R"({"userId":7,"advertisingId":"a","deviceId":"d","facebookId":null,)"
                               R"("facebookBusinessToken":null,"walletCurrencies":[1],"includeUserStates":false,)"
                               R"("includeWallets":false})"),
           Of<RequestUpdateUserDict>(R"({"user":{"userId":7,"avatarId":9007199254740993}})",
                                     R"({"user":{"userId":7,"avatarId":9007199254740993}})"),
       })
    EXPECT_EQ(sample.readAndWrite(sample.received), sample.written) << sample.received;
}

TEST(RecordsTest, AUserSendsWhatIsWorkedOutAndNeverReadsIt) {
  auto user = FromText<SessionUser>(R"({"username":"A\r\nnn\na","usernameStripped":"other","blockedUsers":17})");
  const Json written = ToJson(user);
  // The JSON escapes put a carriage return and line feeds into the name. Without them A, nn and a
  // join to Anna, and the received "other" leaves no trace.
  EXPECT_EQ(written.at("usernameStripped"), "Anna");
  EXPECT_EQ(JsonText(written.at("inventory")), "[]");
  EXPECT_EQ(JsonText(written.at("blockedUsers")), "[17]");
  EXPECT_FALSE(written.contains("IsOrganic") || written.contains("CacheIdentifier"));
  // A user without a name writes null here, not an empty text.
  EXPECT_TRUE(ToJson(SessionUser()).at("usernameStripped").is_null());

  // A missing digit tag falls back to four zeros, but one that is present and empty is taken as it
  // is, leaving the bare sign.
  EXPECT_EQ(user.GetTag(), "#0000");
  user.userNameDigitTag = "";
  EXPECT_EQ(user.GetTag(), "#");
}

TEST(RecordsTest, AStateThatAnotherPlayerSpoiltIsEmpty) {
  User user;
  EXPECT_EQ(user.GetPublicClientReadState<Item>().count, 0);
  user.publicClientReadWriteState = R"({"count":3})";
  EXPECT_EQ(user.GetPublicClientReadWriteState<Item>().count, 3);
  // The text breaks off after the colon and cannot be parsed. The getter then gives a default Item
  // with count 0; it neither throws nor holds on to the 3 it gave before.
  user.publicClientReadWriteState = R"({"count":)";
  EXPECT_EQ(user.GetPublicClientReadWriteState<Item>().count, 0);
}

TEST(RecordsTest, SettingsAreFoundByTheirWholeKey) {
  const auto settings = FromText<Settings>(R"({"properties":{"key":"Ads","value":" TRUE "}})");
  ASSERT_TRUE(settings.GetProperty("Ads"));
  // The lookup minds upper and lower case, unlike the reading of the value below.
  EXPECT_FALSE(settings.GetProperty("ads"));
  EXPECT_FALSE(settings.bannerCampaigns);
  // The value is " TRUE ", so blanks around the word and its case do not matter.
  EXPECT_TRUE(settings.GetProperty("Ads")->ToBool());
  EXPECT_FALSE(Settings::SettingProperty{.key = "k"}.ToBool());
  // A property with no value counts as false, but one whose value is not a readable truth word
  // throws, so callers must be ready for both.
  EXPECT_THROW((Settings::SettingProperty{.key = "k", .value = "1"}.ToBool()), std::invalid_argument);
}

TEST(RecordsTest, UserStatesThatTheServerWouldRefuseCantBeAskedFor) {
  // Gives the message of the std::invalid_argument that building raised, or an empty text when
  // nothing was refused. An exception of another type passes through and fails the test.
  const auto refusal = [](auto build) -> std::string {
    try {
      build();
      return "";
    } catch (const std::invalid_argument& error) {
      return error.what();
    }
  };
  const auto batchOf = [&](size_t size) {
    return refusal([&] { RequestReadUserStateBatched(std::vector<UserStateRequestElement>(size)); });
  };
  // The state type is a fixed one that is accepted, so the namespace alone decides the outcome.
  const auto withNamespace = [&](std::string nameSpace) {
    return refusal([&] { RequestReadUserState2("private_client_read_write_type", nameSpace); });
  };
  // Both edges are tried: no element is too few, eight are the most that pass, nine are too many.
  EXPECT_EQ(batchOf(0), "minimum batch size error");
  EXPECT_EQ(batchOf(8), "");
  EXPECT_EQ(batchOf(9), "batch size too big");
  // Twenty-five letters is the longest namespace that passes. A dot or an empty text is refused as
  // well, and the message repeats the refused value.
  EXPECT_EQ(withNamespace(std::string(25, 'a')), "");
  EXPECT_EQ(withNamespace(std::string(26, 'a')), "Invalid namespace " + std::string(26, 'a'));
  EXPECT_EQ(withNamespace("a.b"), "Invalid namespace a.b");
  EXPECT_EQ(withNamespace(""), "Invalid namespace ");
  EXPECT_EQ(refusal([] { UserStateRequestElement(7, "", std::nullopt); }), "user state type must be provided");
}

TEST(RecordsTest, AWrittenUserStateIsATextInsideTheRequest) {
  // The item is turned into JSON text first and then carried as a string, which is why its quotes
  // are escaped in the expected request. The namespace is left out here and is written as null.
  const RequestWriteUserState2 request("public_client_read_write_type", Item{.name = "a", .count = 1});
  EXPECT_EQ(OwnMembers(request), R"({"userStateData":"{\"name\":\"a\",\"count\":1}",)"
                                 R"("userStateType":"public_client_read_write_type","userStateNamespace":null})");
}

TEST(RecordsTest, TheCatalogueIsSearchedByNameOfferAndEnd) {
  const auto catalogue = FromText<CommerceDetails>(
      R"({"products":[{"name":"chest","bundleConfig":{"bundleEntries":{"productName":"gem"}}},
                      {"name":"gem","foreignId":"com.gem"}],
          "offers":[{"campaignKey":"sale:2","productNames":"gem","offerEnds":-1},
                    {"campaignKey":"xmas","productNames":["chest"],"offerEnds":86400000},
                    {"campaignKey":"","offerEnds":0}]})");
  // A product is found by its foreignId too. The pointer leads into the catalogue's own list, so
  // it is good only while the catalogue lives and that list is unchanged.
  EXPECT_EQ(catalogue.GetProduct("com.gem"), &catalogue.products->at(1));
  EXPECT_EQ(catalogue.GetProduct("coin"), nullptr);
  // The gem counts as bundled because the chest's bundle entries name it.
  EXPECT_TRUE(catalogue.HasBundleForProduct(catalogue.products->at(1)));
  // The campaign name is the part of the key before the colon, so "sale:2" gives "sale"; an empty
  // key gives no name.
  EXPECT_EQ(catalogue.GetOfferForProduct("gem")->CampaignName(), "sale");
  EXPECT_EQ(catalogue.offers->at(2).CampaignName(), std::nullopt);
  // Of the ends -1, 86400000 and 0 the largest wins, one day after the epoch, and it is handed out
  // in local time.
  EXPECT_EQ(catalogue.GetFurthestOfferEndDate(), DateTime::FromEpochMilliseconds(86400000).ToLocal());
  // An end of -1 is not a point in time, so with no other offer there is no date at all.
  EXPECT_EQ(FromText<CommerceDetails>(R"({"offers":{"offerEnds":-1}})").GetFurthestOfferEndDate(), std::nullopt);
}

TEST(RecordsTest, ARequestForDataTellsItsStateAndNoPassword) {
  const auto answer = FromText<PrivacyResponse>(
      R"({"dataRequestStatus":{"userId":7,"email":"a@b.c","state":"PROCESSED","password":"secret"}})");
  EXPECT_FALSE(answer.HasDataRemovalStatus());
  EXPECT_TRUE(answer.dataRequestStatus->HasPassword());
  EXPECT_EQ(answer.dataRequestStatus->GetState(), DataRequestState::Processed);
  // The password was received, as HasPassword shows, but it must stay out of this text.
  EXPECT_EQ(answer.dataRequestStatus->ToString(), "[DataDumpRequestStatus] userId: 7, email: a@b.c, state: PROCESSED");
  // The same word that means Processed for a data request is unknown to a removal request, so the
  // two must not share one table of states. Unknown words give None and do not throw.
  EXPECT_EQ(FromText<DataRemovalRequestStatus>(R"({"state":"PROCESSED"})").GetState(), DataRequestState::None);
  EXPECT_EQ(FromText<DataRemovalRequestStatus>(R"({"state":"ready"})").GetState(), DataRequestState::None);
}

TEST(RecordsTest, ARefreshGivesRoomsThenThoseOfItsInvites) {
  const auto refresh = FromText<MultiplayerRefreshResponse>(
      R"({"rooms":{"id":"a"},"receivedInvites":{"room":{"id":"c"}},"sentInvites":[{"room":{"id":"b","chatThreadId":5}}]})");
  std::string ids;
  for (const auto& room : refresh.GetAllRooms()) ids += room->id;
  // Room c stands before b in the received text, yet comes last: the order is the listed rooms,
  // then sent invites, then received ones.
  EXPECT_EQ(ids, "abc");
  EXPECT_EQ(refresh.rooms->at(0)->chatThreadId, std::nullopt);
}

TEST(RecordsTest, ParticipantsAreEqualWhenTheyShareTheirMetadata) {
  const auto one = FromText<MultiplayerRoomParticipant>(R"({"userId":1,"timestamp":5,"metadata":[]})");
  auto copy = one;
  copy.timestamp = 6;
  // The copy shares the metadata object of the first, and the changed timestamp does not count.
  // Parsing the same text again makes a metadata object of its own, so the last comparison fails
  // although every value matches.
  EXPECT_EQ(one, copy);
  EXPECT_FALSE(one == FromText<MultiplayerRoomParticipant>(R"({"userId":1,"timestamp":5,"metadata":[]})"));
}

TEST(RecordsTest, AClanIsKeptUnderTheServersKeyOrItsId) {
  auto result =
      FromText<ClanResult>(R"({"clan":{"clanId":42,"moderators":7,"nonMemberActionList":"{\"requestee\":3}"}})");
  // The clan id serves as the key only while the server has sent none; once cacheKey is set, it
  // wins.
  EXPECT_EQ(result.CacheIdentifier(), "clan_42");
  // The list arrives as JSON text inside a JSON string and is parsed a second time when the
  // requests are asked for.
  EXPECT_EQ(result.getNonMemberRequests().at(0).request.at("requestee"), 3);
  result.cacheKey = "v2";
  EXPECT_EQ(result.CacheIdentifier(), "v2");
  // The text 3 is valid JSON but no object, so the call throws. The assignment itself does not
  // check it.
  result.clan->NonMemberActionList = std::vector<std::string>{"3"};
  EXPECT_THROW(result.getNonMemberRequests(), JsonError);
}

}  // namespace
}  // namespace vexmo::connector
