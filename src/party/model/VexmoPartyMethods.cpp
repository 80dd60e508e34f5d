/*
 * Builds the list of parties from two sources that arrive in any order: happenings, requested when
 * settings come in, and rooms, announced by a refresh. Both end in GotData, which waits until it
 * has each of them and then makes an event for every category that fits the player's language.
 * Builds caused by rooms are spaced out, while new happenings build at once. A round kept during
 * play is booked with the first rooms after a login. The storage is handed to every event, so what
 * it holds carries over from one list to the next.
 */
#include "party/model/VexmoPartyMethods.h"

#include "account/LocalPlayer.h"
#include "account/seams/ConnectedPartyRooms.h"
#include "backend/HubModules.h"
#include "backend/happenings/HappeningsMethods.h"
#include "connector/Transaction.h"
#include "multiplayer/game/Messages.h"
#include "party/model/PartyEventBackend.h"
#include "party/model/PartyStorage.h"
#include "questions/categories/CategorySpriteMapper.h"
#include "services/bus/Broadcaster.h"
#include "services/language/VXLanguageHelper.h"

namespace vexmo::party {

using multiplayer::RefreshRoomsCompleted;
using questions::CategorySpriteMapper;
using services::Broadcaster;

namespace {

constexpr double SecondsBetweenBuilds = 30;

// The key contains the user's id, so a round kept by one account is not booked for another on the
// same device.
std::string OpenRound() { return connector::IPersistence::OfPlayer(account::UserData().GetUserId(), "party-round"); }

class ConnectedRooms : public account::ConnectedPartyRooms {
 public:
  std::vector<std::string> Ids() const override {
    std::vector<std::string> ids;
    // Before the multiplayer methods exist there are no rooms to ask for, and the answer is an
    // empty list.
    if (multiplayer::MultiplayerMethods::Instance())
      for (const auto& room : PartyEventBackend().GetConnectedRooms()) ids.push_back(room->GetRoomId());
    return ids;
  }
};

// Cuts off the fraction of a second: 12.7 seconds past the minute become 12.
DateTime InWholeSeconds(DateTime time) { return time - TimeSpan(time.Ticks() % TimeSpan::TicksPerSecond); }

// Happenings of every kind pass here. Those that are no parties name no template, or can't be read as one.
std::optional<PartyConfigSpecific> ReadConfig(const backend::HappeningData& happening) {
  try {
    return PartyConfigSpecific{FromText<EventCustomJsonData>(happening.CustomJson, happening.Name), happening.Id,
                               InWholeSeconds(happening.StartTimeUtc), InWholeSeconds(happening.EndTimeUtc())};
  } catch (const std::exception&) {
    // One unreadable happening is left out, and the others still get their parties.
    return std::nullopt;
  }
}

}  // namespace

VexmoPartyMethods& VexmoPartyMethods::Instance() { return Assets::Named<VexmoPartyMethods>("VexmoPartyMethods"); }

std::optional<PartyEventTemplates> VexmoPartyMethods::GetPartyTemplate(std::string_view key) {
  // Every party asks at every change of a room, a duel's too.
  struct LastRead {
    std::string text;
    std::vector<PartyEventTemplates> templates;
  };
  constexpr const char* property = "ArenaEventTemplates";
  auto* common = backend::FindModule<backend::CommonMethods>();
  const std::string* text = common ? common->SettingsData().TryGetClientPropertyRaw(property) : nullptr;
  if (!text) return std::nullopt;
  auto& [lastText, templates] = ProcessWide<LastRead>();
  // The text is parsed only when it differs from the last one read. The exchange stores the new
  // text and hands back the old one for the comparison.
  if (std::exchange(lastText, *text) != *text)
    templates = backend::ClientProperty<decltype(LastRead::templates)>(property);
  const auto found = std::ranges::find(templates, key, &PartyEventTemplates::Key);
  return found == templates.end() ? std::nullopt : std::optional(*found);
}

bool VexmoPartyMethods::IsSpecialCategory(std::string_view key) {
  return CategorySpriteMapper::Instance().IsSpecialCategory(key);
}

void VexmoPartyMethods::Init(const backend::VantorMethodsParams& params) {
  VantorMethods::Init(params);
  _storage = std::make_shared<PartyStorage>();
  services::Seam<account::ConnectedPartyRooms>::Fill(std::make_unique<ConnectedRooms>());
}

void VexmoPartyMethods::OnLogin(const backend::LoginResult&) {
  Broadcaster::Subscribe<RefreshRoomsCompleted>().Do({this, &VexmoPartyMethods::OnRoomsReceived});
  // Unsubscribing first keeps a repeated login from leaving two subscriptions, which would request
  // the happenings twice.
  QueueExecutor().UnsubscribeFromRequests<connector::RequestSettings>({this, &VexmoPartyMethods::OnSettings});
  QueueExecutor().ListenToRequests<connector::RequestSettings>({this, &VexmoPartyMethods::OnSettings});
}

void VexmoPartyMethods::OnLogout(bool) {
  // A build still held back must not run after the logout. With the rooms forgotten, GotData waits
  // for the next refresh, and that refresh books a kept round again.
  _heldBack.Cancel();
  _hasRooms = false;
  _events.reset();
  _storage->Clear();
}

void VexmoPartyMethods::OnSettings(const connector::Settings&) {
  if (!backend::FindModule<backend::CommonMethods>()->SettingsData().IsSet()) return;
  _partyConfig = ArenaConfigCommon::Read();
  backend::FindModule<backend::HappeningsMethods>()
      ->RequestListHappenings()
      .Then(this, [this](const std::vector<backend::HappeningData>& happenings) { OnHappenings(happenings); })
      .Catch([](const std::exception& error) { Log::Warning("The parties stay as they were: {}", error.what()); });
}

void VexmoPartyMethods::OnHappenings(const std::vector<backend::HappeningData>& happenings) {
  // The list exists from here on even if no happening can be read. GotData tells "none" from "not
  // yet received" by that.
  _configs.emplace();
  for (const auto& happening : happenings)
    if (auto config = ReadConfig(happening)) _configs->push_back(std::move(*config));
  // Forced, because new happenings should show without waiting out the pause between builds.
  GotData(true);
}

void VexmoPartyMethods::KeepRound(const PartyCompletedRoundData& round) { Persistence().Put(OpenRound(), round); }

void VexmoPartyMethods::BookRound() {
  // Reading, removing and adding belong to one transaction. The removal comes first and its result
  // decides, so a second call finds nothing and can't book the same round twice.
  const connector::Transaction together;
  const auto round = Persistence().Get<PartyCompletedRoundData>(OpenRound());
  if (!Persistence().Remove(OpenRound())) return;
  // If the room is no longer known, the round is dropped, since it has already been removed.
  if (const auto room = PartyEventBackend().GetRoom(round.RoomId)) room->AddRound(round);
}

void VexmoPartyMethods::OnRoomsReceived(const RefreshRoomsCompleted&) {
  // Only the first refresh since the login books the round. It has to come before the build, so
  // that the new list is made from rooms that include it.
  if (!std::exchange(_hasRooms, true)) BookRound();
  GotData(false);
}

void VexmoPartyMethods::GotData(bool force) {
  if (!_configs || !_hasRooms) return;
  // Seconds left until the next build is due: after a build at 100, a call at 112 gives 100 + 30 -
  // 112 = 18. Without a list it is 0, and the first build doesn't wait.
  const double early = _events ? _lastRefresh + SecondsBetweenBuilds - Clock::SinceStart() : 0;
  // At most one build is waiting: a new call either replaces it or builds now and makes it
  // needless.
  _heldBack.Cancel();
  if (!force && early > 0) {
    _heldBack = DelayedCall::After(early, {this, [this] { GotData(true); }});
    return;
  }
  const auto rooms = PartyEventBackend().GetConnectedRooms();  // also one that was joined since the last refresh
  PartyEvents events;
  for (const PartyConfigSpecific& happening : *_configs) CreateEventAndAddToList(happening, rooms, events);
  // A new object takes the place of the old one, so whoever still holds the previous list can go
  // on reading it. The version is raised after that, when the new list can be fetched.
  _events = std::make_shared<PartyHomeViewModel>(std::move(events));
  _lastRefresh = Clock::SinceStart();
  services::StateVersion::Raise();
}

void VexmoPartyMethods::CreateEventAndAddToList(const PartyConfigSpecific& happening, const Rooms& rooms,
                                                PartyEvents& list) const {
  const std::string locale = services::VXLanguageHelper::GetCurrentLocale();
  if (!happening.IsLanguageSupported(locale)) return Log::Information("{} not supported", locale);
  // Without categories there would be no event, so the template isn't even looked up.
  const auto partyTemplate = happening.Categories.empty() ? std::nullopt : GetPartyTemplate(happening.Template);
  if (!partyTemplate) return;
  if (partyTemplate->GameType != PartyModeGameType::Accumulator)
    return Log::Information("GameType: {} not supported.", int(partyTemplate->GameType));

  for (const ArenaEventCategory& category : happening.Categories) {
    // A category without a language is meant for all; one with a language must match the player's
    // exactly.
    if (!category.loc.empty() && category.loc != locale) continue;
    if (category.tag.empty() && !CategorySpriteMapper::Instance().IsCategorySupportedforLanguage(category.id)) return;
    const auto event =
        std::make_shared<PartyEventData>(PartyConfig{happening, category, *partyTemplate, _partyConfig}, _storage);
    event->SetRoom(PartyEventBackend::FindRoom(*event, rooms));
    list.push_back(event);
  }
}

const Register<VexmoPartyMethods> registered;

}  // namespace vexmo::party
