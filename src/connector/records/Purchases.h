/*
 * Describes the requests about wallets, purchases, products and payouts, and the records that
 * answer them. A request derives from Request with its answer type as the argument, names its
 * endpoint in Attribute, and lists the members it adds in Fields under the keys that the server
 * uses. The two ways to buy share PurchaseRequest, and answers that change goods and balances
 * share WalletAndInventoryUpdateResponse, so a field common to them belongs in those bases. The
 * structs only hold data: sending a request and applying its answer to the player are left to the
 * caller.
 */
#pragma once

#include "connector/records/Products.h"
#include "connector/records/Users.h"
#include "connector/records/Wallet.h"

namespace vexmo::connector {

constexpr std::string_view InsufficientFunds = "insufficient funds";  // the refusal of a payment beyond the balance

// Asks for one currency at a time, while RequestGetMultipleBalances takes several. Here the
// currency goes as text, so currency 3 is "3", where a list of currencies holds the int 3.
struct RequestGetBalance : Request<CommerceWallet> {
  std::string currency;  // its number as text
  int localAmount = 0;

  // Designated initializers must follow the order in which APIAttribute declares its members:
  // persisted stands before queueId, and allowDuplicate after it. A member left out keeps the
  // default from APIAttribute.
  static constexpr APIAttribute Attribute{.uri = "commerce/getBalance",
                                          .description = "Get the logged in user's wallet for the chosen currency.",
                                          .queueId = "commerce"};
  static constexpr auto Fields() {
    // Inside the struct, Request names its own base, Request<CommerceWallet>, so no argument is
    // needed. This Fields hides the one of the base, which is why the base's table has to be
    // brought in by ExtendFields.
    return ExtendFields<Request>(Field("currency", &RequestGetBalance::currency),
                                 Field("localAmount", &RequestGetBalance::localAmount));
  }
};

struct CommerceWalletsResponse : CachedResponse {
  std::optional<std::vector<CommerceWallet>> wallet;

  // The identifier is fixed and holds nothing of the content, so two answers with different
  // wallets bear the same one. It is a plain text, so renaming the struct does not change it.
  std::string CacheIdentifier() const { return "CommerceWalletsResponse"; }

  static constexpr auto Fields() {
    return ExtendFields<CachedResponse>(Field("wallet", &CommerceWalletsResponse::wallet));
  }
};

struct GetMultipleBalancesResponse : Response {
  SingleOrArray<CommerceWallet> wallet;
  SingleOrArray<Item> inventory;

  static constexpr auto Fields() {
    return ExtendFields<Response>(Field("wallet", &GetMultipleBalancesResponse::wallet),
                                  Field("inventory", &GetMultipleBalancesResponse::inventory));
  }
};

struct RequestGetMultipleBalances : Request<GetMultipleBalancesResponse> {
  SingleOrArray<int> currencies;

  // Alone among the requests of this header in setting allowDuplicate; the others keep the
  // default.
  static constexpr APIAttribute Attribute{.uri = "commerce/getMultipleBalances",
                                          .description = "Get multiple wallets for the  logged in user.",
                                          .queueId = "commerce",
                                          .allowDuplicate = false};
  static constexpr auto Fields() {
    return ExtendFields<Request>(Field("currencies", &RequestGetMultipleBalances::currencies));
  }
};

struct ExchangeRate : Response {
  // 0 is the value before anything is read, so a caller should check for it before dividing by the
  // rate or showing a price made from it.
  float rate = 0;

  static constexpr auto Fields() { return ExtendFields<Response>(Field("rate", &ExchangeRate::rate)); }
};

struct RequestExchangeRate : Request<ExchangeRate> {
  std::string purchaseCurrency;

  static constexpr APIAttribute Attribute{
      .uri = "commerce/exchangeRate", .description = "returns exchange rate for currency", .queueId = "commerce"};
  static constexpr auto Fields() {
    return ExtendFields<Request>(Field("purchaseCurrency", &RequestExchangeRate::purchaseCurrency));
  }
};

// What both ways to buy say.
template <class AnswerRecord>
struct PurchaseRequest : Request<AnswerRecord> {
  CommerceProduct product;
  std::string currency;  // its number as text
  float currencyMultiplier = 0;
  // Holds numbers, unlike currency: a purchase paid in currency 3 that also credits currency 5 has
  // "3" in currency, and 3 and 5 here.
  SingleOrArray<int> currencies;  // the wallets that change
  int level = 0;
  OptionalText campaignKey;
  // Starts at 0 and not at 1, so the caller has to set it even to buy a single piece.
  int numberOfProducts = 0;

  static constexpr auto Fields() {
    using R = PurchaseRequest;
    // The base is spelled out with its argument because it depends on the template parameter:
    // lookup does not search such a base, and a bare Request would name the template and not a
    // type.
    return ExtendFields<Request<AnswerRecord>>(Field("product", &R::product), Field("currency", &R::currency),
                                               Field("currencyMultiplier", &R::currencyMultiplier),
                                               Field("currencies", &R::currencies), Field("level", &R::level),
                                               Field("campaignKey", &R::campaignKey),
                                               Field("numberOfProducts", &R::numberOfProducts));
  }
};

struct Purchase2Response : Response {
  // Being whole, the inventory is a new state and not an addition: 5 pieces before and 7 here
  // means 7, not 12. An answer without a user says nothing of the inventory.
  std::optional<SessionUser> user;  // with the whole inventory
  SingleOrArray<CommerceWallet> wallets;

  static constexpr auto Fields() {
    return ExtendFields<Response>(Field("user", &Purchase2Response::user),
                                  Field("wallets", &Purchase2Response::wallets));
  }
};

struct RequestPurchase2 : PurchaseRequest<Purchase2Response> {
  OptionalText requestId;  // none: the queue makes one up

  // Attribute belongs to the request and not to PurchaseRequest, so the two ways to buy can
  // differ: this one sets persisted, RequestPurchaseAndConsumeBundleProduct leaves it at the
  // default.
  static constexpr APIAttribute Attribute{
      .uri = "commerce/purchase2",
      .description = "Should be called whenever we buy something so the server can verify and save it to the user.",
      .persisted = true,
      .queueId = "commerce"};
  static constexpr auto Fields() {
    // PurchaseRequest stands for the base with its argument, so the table brings in the shared
    // purchase fields and, through them, those of Request.
    return ExtendFields<PurchaseRequest>(Field("requestId", &RequestPurchase2::requestId));
  }
};

// An answer that says nothing of the inventory leaves it empty; null leaves it as it was.
struct WalletAndInventoryUpdateResponse : Response {
  // The initializer makes the list present but empty before anything is read. Without it an answer
  // that lacks the key would leave the default state of SingleOrArray, as it does for newBalances.
  SingleOrArray<Item> newInventory = std::vector<Item>();
  SingleOrArray<CommerceWallet> newBalances;

  static constexpr auto Fields() {
    return ExtendFields<Response>(Field("newInventory", &WalletAndInventoryUpdateResponse::newInventory),
                                  Field("newBalances", &WalletAndInventoryUpdateResponse::newBalances));
  }
};

// Both products are optional, so product has to be checked before it is used; count by itself does
// not tell what was awarded.
struct ItemWithProduct {
  std::optional<CommerceProduct> product;
  int count = 0;
  std::optional<CommerceProduct> parent;

  static constexpr auto Fields() {
    return FieldTable(Field("product", &ItemWithProduct::product), Field("count", &ItemWithProduct::count),
                      Field("parent", &ItemWithProduct::parent));
  }
};

// Answers both bundle requests, the one that buys first and the one that opens a bundle already
// owned. The awards come beside the inventory and balances of the base, so they tell what came
// out, while the base tells what changed.
struct CommerceConsumeBundleResponse : WalletAndInventoryUpdateResponse {
  SingleOrArray<ItemWithProduct> awardedProducts;

  static constexpr auto Fields() {
    return ExtendFields<WalletAndInventoryUpdateResponse>(
        Field("awardedProducts", &CommerceConsumeBundleResponse::awardedProducts));
  }
};

struct RequestPurchaseAndConsumeBundleProduct : PurchaseRequest<CommerceConsumeBundleResponse> {
  // An optional list keeps "no list given" apart from an empty one.
  std::optional<std::vector<std::string>> productBlacklist;  // never awarded

  static constexpr APIAttribute Attribute{.uri = "commerce/purchaseAndConsumeBundleProduct",
                                          .description = "Purchase and consume a bundle product.",
                                          .queueId = "commerce"};
  static constexpr auto Fields() {
    return ExtendFields<PurchaseRequest>(
        Field("productBlacklist", &RequestPurchaseAndConsumeBundleProduct::productBlacklist));
  }
};

struct RequestConsumeProduct : Request<WalletAndInventoryUpdateResponse> {
  std::string productName;
  int numberOfProducts = 0;
  // An int here, although the purchase requests carry their currency as text; copying from one to
  // the other needs a conversion.
  int currency = 0;  // to be paid in, when the product can be sold

  static constexpr APIAttribute Attribute{
      .uri = "commerce/consumeProduct",
      .description =
          "Consumed a product that the user owns. If the product have a sell price it can be requested to be "
          "consumed for currency",
      .queueId = "commerce"};
  static constexpr auto Fields() {
    using R = RequestConsumeProduct;
    return ExtendFields<Request>(Field("productName", &R::productName), Field("numberOfProducts", &R::numberOfProducts),
                                 Field("currency", &R::currency));
  }
};

struct CommerceConsumeProductBatchResponse : WalletAndInventoryUpdateResponse {
  // Names alone cannot tell entries apart: if a batch consumes the same product twice and one of
  // the two fails, its name here does not say which.
  SingleOrArray<std::string> unsuccessfulCommerceRequests;  // names of products

  static constexpr auto Fields() {
    return ExtendFields<WalletAndInventoryUpdateResponse>(
        Field("unsuccessfulCommerceRequests", &CommerceConsumeProductBatchResponse::unsuccessfulCommerceRequests));
  }
};

struct RequestConsumeProductBatch : Request<CommerceConsumeProductBatchResponse> {
  // Each entry is a full request, so its table includes the fields of Request next to its own
  // three. As a batch can be carried out in part, sending the whole list again after an error can
  // consume a second time what had already gone through.
  std::vector<RequestConsumeProduct> commerceRequests;

  static constexpr APIAttribute Attribute{
      .uri = "commerce/consumeProductBatch",
      .description =
          "Sends multiple consumeProduct request at once. THIS REQUEST DOES NOT GUARANTEE THAT THE REQUEST IS "
          "TRANSACTIONAL.IF ONE REQUEST FAILS (THIS REQUEST WILL RETURN ERROR) THEN SOME REQUEST MIGHT HAVE BEEN "
          "EXECUTED WHILE SOME HAVE NOT.",
      .queueId = "commerce"};
  static constexpr auto Fields() {
    return ExtendFields<Request>(Field("commerceRequests", &RequestConsumeProductBatch::commerceRequests));
  }
};

// For a bundle that the user already owns: it is given by name and carries no payment fields,
// where RequestPurchaseAndConsumeBundleProduct carries the whole product and the currency.
struct RequestConsumeBundleProduct : Request<CommerceConsumeBundleResponse> {
  std::string productName;
  std::optional<std::vector<std::string>> productBlacklist;

  static constexpr APIAttribute Attribute{.uri = "commerce/consumeBundleProduct",
                                          .description = "Consumed a bundle product that the user owns.",
                                          .queueId = "commerce"};
  static constexpr auto Fields() {
    return ExtendFields<Request>(Field("productName", &RequestConsumeBundleProduct::productName),
                                 Field("productBlacklist", &RequestConsumeBundleProduct::productBlacklist));
  }
};

// Brings the wallets of the device's account to the one that the player logged in to.
struct SyncWalletsRequest : Request<CommerceWallet> {
  // The account that the wallets come from, that is the device's. The receiving account is the
  // user id that the description speaks of, which is not among the fields added here; exchanging
  // the two would turn the direction round.
  std::optional<int64_t> syncSourceUserId;

  static constexpr APIAttribute Attribute{
      .uri = "commerce/syncWallets",
      .description = "SyncSourceUserId should be DeviceUserId, UserId should be FacebookUserId",
      .persisted = true,
      .queueId = "commerce"};
  static constexpr auto Fields() {
    return ExtendFields<Request>(Field("syncSourceUserId", &SyncWalletsRequest::syncSourceUserId));
  }
};

struct PurchaseData {
  std::string ProductName;
  int NumProductPurchases = 0;

  static constexpr auto Fields() {
    // The keys differ from the members, so a member can be renamed freely but its key must stay as
    // the server has it.
    return FieldTable(Field("productName", &PurchaseData::ProductName),
                      Field("noOfProductPurchases", &PurchaseData::NumProductPurchases));
  }
};

struct PurchaseHistory : Response {
  bool IsOrganicUser = false;
  SingleOrArray<PurchaseData> HistoricPurchases;

  // Looks only at whether the list has entries: one entry with NumProductPurchases 0 still gives
  // true, and IsOrganicUser plays no part.
  bool HasHistoricPurchases() const { return !HistoricPurchases.Items().empty(); }

  static constexpr auto Fields() {
    return FieldTable(Field("organicUser", &PurchaseHistory::IsOrganicUser),
                      Field("historicUserPurchases", &PurchaseHistory::HistoricPurchases));
  }
};

// Adds no members, so it declares no Fields of its own and the one of the base is found instead.
struct RequestPurchaseHistory : Request<PurchaseHistory> {
  static constexpr APIAttribute Attribute{.uri = "crosspromo/purchaseHistory",
                                          .description = "Retrieves purchase history for a player",
                                          .queueId = "commerce"};
};

// None of the three is optional, so a text that was never filled in looks the same as one that
// came empty.
struct StartPayoutResponse : Response {
  std::string transactionId;
  std::string endUserUrl;
  std::string result;

  static constexpr auto Fields() {
    return ExtendFields<Response>(Field("transactionId", &StartPayoutResponse::transactionId),
                                  Field("endUserUrl", &StartPayoutResponse::endUserUrl),
                                  Field("result", &StartPayoutResponse::result));
  }
};

struct RequestStartFullPayout : Request<StartPayoutResponse> {
  std::string firstName;
  std::string lastName;
  std::string vxCountry;
  std::string urlScheme;

  // Goes to the queue "payments", where the other requests of this header name "commerce".
  static constexpr APIAttribute Attribute{
      .uri = "payments/startFullPayout",
      .description = "Should be called when a user wants to trigger the real money payout procedure.",
      .persisted = true,
      .queueId = "payments"};
  static constexpr auto Fields() {
    using R = RequestStartFullPayout;
    return ExtendFields<Request>(Field("firstName", &R::firstName), Field("lastName", &R::lastName),
                                 Field("vxCountry", &R::vxCountry), Field("urlScheme", &R::urlScheme));
  }
};

}  // namespace vexmo::connector
