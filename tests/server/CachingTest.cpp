/*
 * Runs a server with two players' clients to see when a cached copy is confirmed (status CACHE_OK)
 * and when the content is sent anew (OK). The first two tests go through the friend and chat
 * methods and read the statuses that NoteStatuses collects. The last two copy the cache keys into
 * the requests themselves. Ben has a client of his own, so his changes don't pass through Ada's
 * queue.
 */
#include <gmock/gmock.h>

#include "backend/chat/ChatMethods.h"
#include "backend/spare/FriendMethods.h"
#include "connector/records/Products.h"
#include "engine/data/Folders.h"
#include "server/core/Server.h"
#include "tests/support/Await.h"
#include "tests/support/GameClient.h"
#include "tests/support/Player.h"

namespace vexmo::server {
namespace {

using namespace connector;
using testing::ElementsAre;

class CachingTest : public testing::Test {
 protected:
  CachingTest() { EXPECT_TRUE(_game.LogIn()); }

  int64_t Ada() { return _game.hub.QueueExecutor().UserId; }
  template <class R>
  auto Ask(const R& request) {
    return support::Await(_game, _game.hub.QueueExecutor().QueueRequest(request));
  }
  // What the server says to these requests, before the cache has seen it.
  template <class R>
  void NoteStatuses() {
    // Listeners of several request types append to one list, which thus keeps the order of the
    // answers across types.
    _game.hub.QueueExecutor().ListenToRequests<R>(
        [this](const typename R::Answer& answer) { _statuses.push_back(answer.status); });
  }

  // Stands before _game, whose queue holds the listeners that write here, so that it is destroyed
  // after it.
  std::vector<std::string> _statuses;
  // Both clients take ApiUrl() when they are built, so the server has to be declared before them.
  Server _server{{.folder = Folders::Data() / "server"}};
  support::GameClient _game{_server.ApiUrl(), "Ada", {{"additionalMethods", {"ChatMethods", "FriendMethods"}}}};
  support::Player _ben{_game.clock, _server.ApiUrl(), 7};
};

TEST_F(CachingTest, TheFriendsComeFromTheCacheUntilTheyChange) {
  auto& friends = Assets::Named<backend::FriendMethods>("FriendMethods");
  NoteStatuses<RequestListFriends>();
  support::Await(_game, friends.SendFriendRequest(7));
  for (int i = 0; i < 2; ++i)
    EXPECT_TRUE(support::Await(_game, friends.GetFriendshipList()).HasPendingFriendRequestsSent());
  RequestAcceptFriendshipInvite accept;
  accept.friendUserId = Ada();
  _ben.Ask(accept);
  for (int i = 0; i < 2; ++i) EXPECT_EQ(support::Await(_game, friends.GetFriendshipList()).Friends.at(0).UserId, 7);
  // In each loop the first read loads and the second is confirmed. Ben's acceptance between the
  // loops outdates the copy, so the third read loads again.
  EXPECT_THAT(_statuses, ElementsAre("OK", "CACHE_OK", "OK", "CACHE_OK"));
}

TEST_F(CachingTest, ChatsComeFromTheCacheUntilTheyChange) {
  auto& chats = Assets::Named<backend::ChatMethods>("ChatMethods");
  ASSERT_TRUE(_game.RunUntil([&] { return chats.GetCachedOverviewChatThreads() != nullptr; }));
  RequestStartNewChatThread start;
  start.recipientUserIds = {Ada()};
  // Lets the same request, sent again further down, add a second message to this thread.
  start.tryFindExistingThread = true;
  start.message = "hello";
  const auto thread = support::Await(_game, chats.GetChatThread({_ben.Ask(start).chatThreadId}));

  NoteStatuses<RequestAllMyChatThreads>();
  NoteStatuses<RequestGetChatThread>();
  support::Await(_game, chats.RefreshAll());
  support::Await(_game, chats.RefreshAll());
  support::Await(_game, thread->Refresh());
  // The overview was loaded before Ben wrote, so its first refresh brings content. The thread was
  // fetched after that and is confirmed at once. The exchange empties the list for the next check.
  EXPECT_THAT(std::exchange(_statuses, {}), ElementsAre("OK", "CACHE_OK", "CACHE_OK"));
  EXPECT_THAT(chats.GetAllChatThreads(), ElementsAre(thread));
  EXPECT_EQ(thread->Messages().size(), 1);

  _ben.Ask(start);
  support::Await(_game, chats.RefreshAll());
  ASSERT_TRUE(_game.RunUntil([&] { return thread->Messages().size() == 2; }));
  // One refresh, but two answers: the overview, and the thread that has changed in it.
  EXPECT_THAT(_statuses, ElementsAre("OK", "OK"));

  RequestMarkThreadAsRead elsewhere;  // no message is new, and yet the copy is out of date
  elsewhere.chatThreadId = thread->Id()->LongId;
  Ask(elsewhere);
  support::Await(_game, thread->Refresh());
  EXPECT_EQ(thread->GetUnreadMessages(), 0);
}

TEST_F(CachingTest, TheProductsAreSentOnceAndTheOffersEachTime) {
  CorvelCache& cache = _game.hub.CorvelCache();
  RequestCacheableListProducts list;
  const auto stored = cache.DoCache(std::make_shared<CommerceListProductsResponse>(Ask(list)));
  // With the keys of the stored copy in the request, the answer comes without products, and
  // DoCache gives back the stored object for it.
  list.CopyCacheKeys(stored.get());
  const auto confirmed = std::make_shared<CommerceListProductsResponse>(Ask(list));
  EXPECT_FALSE(confirmed->products);
  EXPECT_EQ(cache.DoCache(confirmed), stored);

  RequestCacheableCommerceDetails read;
  EXPECT_EQ(ToText(Ask(read).products), ToText(stored));
  // The details carry the product list inside them, so its keys go into an entry of their own. The
  // list is then only confirmed, while the offers still arrive.
  read.productListCacheEntry.emplace().CopyCacheKeys(stored.get());
  const auto details = std::make_shared<CachableCommerceDetails>(Ask(read));
  EXPECT_TRUE(details->products->IsCacheOk());
  EXPECT_TRUE(cache.DoCache(details)->ToCommerceDetails().GetProduct("use_one_ticket"));
  EXPECT_TRUE(details->ToCommerceDetails().HasOfferForProduct("welcome_bundle"));

  list.productListGroupName = "elsewhere";
  EXPECT_THROW(Ask(list), ServerError);
}

TEST_F(CachingTest, AnotherPlayersCopyIsNeverConfirmed) {
  const auto check = [&]<class R>(R request) {  // the two answers have the same content
    const auto copy = Ask(request);
    // Ada and Ben now send the very same keys. Only Ada's may be confirmed, although the content
    // would be equal for Ben.
    request.CopyCacheKeys(&copy);
    EXPECT_EQ(Ask(request).status, "CACHE_OK") << R::Attribute.uri;
    EXPECT_EQ(_ben.Ask(request).status, "OK") << R::Attribute.uri;
  };
  check(RequestListFriends());
  check(RequestCacheableListProducts());

  RequestStartNewChatThread start;
  start.recipientUserIds = {7};
  RequestGetChatThread thread;
  // Both are members of this thread, so Ben is allowed to read it and gets an answer to compare.
  thread.chatThreadId = Ask(start).chatThreadId;
  check(thread);
  check(RequestAllMyChatThreads());
}

}  // namespace
}  // namespace vexmo::server
