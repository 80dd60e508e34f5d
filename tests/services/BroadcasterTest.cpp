/*
 * Checks the static Broadcaster with small listeners that append their names to one shared string,
 * so a single comparison shows who was called, how often and in which order. The fixture empties
 * that string and its Ring helper publishes one message and returns what was written. The cases
 * vary who listens or leaves, and what a handler does while a delivery is running. A last case
 * compares the texts that some messages print.
 */
#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "services/bus/Broadcaster.h"
#include "services/bus/Messages.h"

namespace vexmo::services {
namespace {

struct Rang : IBroadcasterMessage {
  int times = 1;
};

std::string heard;

struct Listener : Owner {
  std::string name;
  std::function<void()> onRing;

  explicit Listener(std::string name) : name(std::move(name)) {}
  // The name is written before onRing runs, so it stays in the record even when the callback
  // throws.
  void OnRang(const Rang& rang) {
    heard += name;
    for (int i = 1; i < rang.times; ++i) heard += name;
    if (onRing) onRing();
  }
  void Listen() { Broadcaster::Subscribe<Rang>().Do({this, &Listener::OnRang}); }
  void Leave() { Broadcaster::Unsubscribe(this, &Listener::OnRang); }
};

class Bus : public testing::Test {
 protected:
  Bus() { heard.clear(); }
  static std::string Ring() {
    heard.clear();
    Broadcaster::Publish(Rang{});
    return heard;
  }
  Listener a{"a"}, b{"b"}, c{"c"}, d{"d"};
};

TEST_F(Bus, DeliversInTheOrderOfPlaces) {
  EXPECT_EQ(Ring(), "");
  EXPECT_FALSE(Broadcaster::HasCourier<Rang>());
  // b subscribes twice but is expected only once, in its first place.
  for (Listener* each : {&a, &b, &c, &b}) each->Listen();
  EXPECT_EQ(Ring(), "abc");
  b.Leave();
  // d takes the place that b left, hence "adc" and not "acd".
  d.Listen();
  EXPECT_EQ(Ring(), "adc");
  for (Listener* each : {&a, &c, &d}) each->Leave();
  EXPECT_TRUE(Broadcaster::HasCourier<Rang>());
  c.Listen();
  a.Listen();
  EXPECT_EQ(Ring(), "ca");
}

TEST_F(Bus, DeliversToThoseWhoWereThereWhenItBegan) {
  for (Listener* each : {&a, &b}) each->Listen();
  // This runs in the middle of a delivery. b still hears the current message although it has left,
  // while c, subscribed before the disposal, hears neither ring; d comes after it and hears the
  // next one.
  a.onRing = [&] {
    a.Leave();
    b.Leave();
    c.Listen();
    Broadcaster::Dispose<Rang>();
    d.Listen();
  };
  EXPECT_EQ(Ring(), "ab");
  EXPECT_EQ(Ring(), "d");
}

TEST_F(Bus, HandsAnErrorToThePublisher) {
  for (Listener* each : {&a, &b, &c}) each->Listen();
  b.onRing = [] { throw std::runtime_error("broken"); };
  EXPECT_THROW(Ring(), std::runtime_error);
  // Ring threw before it could return, so the string is read directly. c is missing because the
  // exception ended the delivery.
  EXPECT_EQ(heard, "ab");
  b.onRing = nullptr;
  EXPECT_EQ(Ring(), "abc");
}

TEST_F(Bus, ForgetsWhoIsGone) {
  // Both listeners live at the same address in turn, so a subscription remembered by address alone
  // would bring the dead one back.
  alignas(Listener) std::byte place[sizeof(Listener)];
  auto* first = new (place) Listener("x");
  first->Listen();
  first->~Listener();
  EXPECT_EQ(Ring(), "");
  auto* second = new (place) Listener("y");
  second->Listen();
  EXPECT_EQ(Ring(), "y");
  second->~Listener();
}

TEST_F(Bus, ClosesAnAnnouncedChannel) {
  a.Listen();
  Broadcaster::PublishAndDispose(Rang{.times = 2});
  EXPECT_EQ(heard, "aa");
  EXPECT_FALSE(Broadcaster::HasCourier<Rang>());
  a.Listen();
  Broadcaster::DisposeAll();
  a.Leave();
  EXPECT_EQ(Ring(), "");
}

TEST_F(Bus, ComplainsAboutAMissingHandler) {
  std::string line;
  Log::SetHandler([&line](LogLevel, std::string_view text) { line = text; });
  Broadcaster::Subscribe<Rang>().Do({});
  EXPECT_EQ(line, "[Broadcaster Rang] Can not deliver messages to a null delegate");
  EXPECT_EQ(Ring(), "");
}

TEST(Messages, SayWhatTheyCarry) {
  const CurrencyUpdatedMessage update{.CurrencyType = CurrencyType::PartyXp, .Animate = true, .Duration = 0.5f};
  EXPECT_EQ(update.ToString(), "[CurrencyUpdatedMessage] PartyXp Animate:True Duration:0.5");
  // The printed name differs from the type's name, so it can't be derived from the type.
  EXPECT_EQ(DisableSwipeManagerMessage{.Disable = false}.ToString(), "[BlockSwipeManagerMessage] False");
  const UserCosmeticsDataUpdatedMessage dressed{.CosmeticsData = std::make_shared<CosmeticsPublicData>()};
  EXPECT_EQ(dressed.ToString(), "[UserCosmeticsDataUpdatedMessage] CosmeticsPublicData");
}

}  // namespace
}  // namespace vexmo::services
