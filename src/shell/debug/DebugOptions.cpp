/*
 * Builds the rows of the debug panel, grouped in categories whose commands and values are lambdas
 * over the game's services. Text and Number tie a row to an input field of DebugOptions, and the
 * commands beside it read that field when they are tapped. PropertyChanged, called with a row's
 * name, announces a new value. Categories puts everything together and, outside debug builds,
 * takes out whatever is marked as a cheat. The rows hold this object and references to its fields,
 * so it has to outlive them.
 */
#include "shell/debug/DebugOptions.h"

#include "account/LocalPlayer.h"
#include "ads/AdsService.h"
#include "backend/commerce/WalletPersistedData.h"
#include "duel/invites/ClassicGameUtilities.h"
#include "duel/session/MultiplayerFrameworkProvider.h"
#include "economy/currency/CurrencyMethods.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Template.h"
#include "events/views/list/EventListController.h"
#include "platform/AdNetwork.h"
#include "platform/AddressOpener.h"
#include "platform/Attribution.h"
#include "platform/Clipboard.h"
#include "platform/Device.h"
#include "privacy/hub/LicensesWrapper.h"
#include "privacy/hub/ZephCenter.h"
#include "questions/answers/HighlightCorrectAnswerHelper.h"
#include "questions/fetching/GetQuestionsHelper.h"
#include "questions/fetching/RequestVexmoGetImageQuestion.h"
#include "questions/view/TestClassicQuestionViewController.h"
#include "services/language/VXLanguageHelper.h"
#include "services/routines/RoutineManager.h"
#include "services/time/CommonHelper.h"
#include "shell/debug/DebugHelper.h"
#include "shell/debug/DebugPanel.h"
#include "shell/links/DeepLinkingService.h"
#include "shell/rating/RateusPopupHelper.h"
#include "social/profile/ProfileViewController.h"
#include "solo/blaster/BlockPuzzleBridge.h"

namespace vexmo::shell {

namespace {

using ads::AdsConfig;
using ads::AdsService;
using ads::PlacementName;
using backend::CurrencyId;
using duel::ClassicGameUtilities;
using economy::CurrencyMethods;
using Switch = DebugOption::Value<bool>;
using Shown = DebugOption::Value<std::string>;

// The switch is on when the ads are disabled. Both lambdas keep only a view of the key, so its
// characters must live as long as the row.
DebugOption AdOverride(const char* name, std::string_view key, const char* label) {
  return {name,
          Switch{[key] { return AdsConfig::GetDisableLocalOverride(key); },
                 [key](bool isOff) { AdsConfig::SetDisableLocalOverride(key, isOff); }},
          label};
}

DebugCategory Ads() {
  AdsService* const ads = &AdsService::Instance();
  return {"Ads",
          {AdOverride("DisableInterstitials", AdsConfig::DisableInterstitialsKey, "Disable interstitials"),
           AdOverride("DisableRewardedVideos", AdsConfig::DisableRewardedVideosKey, "Disable rewarded videos"),
           {"LoadInterstitial", [ads] { ads->Interstital.Load(); }, "Load interstitial"},
           {"ShowInterstitial", [ads] { ads->Interstital.TryShow(PlacementName::InterstitialClassicTurnCompleted); },
            "Show interstitial"},
           {"LoadRewardedVideo", [ads] { ads->RewardedVideo.Load(); }, "Load rewarded video"},
           // Whoever waits for a video would pay for this one, whatever the cap says.
           {"ShowRewardedVideo", [ads] { ads->RewardedVideo.TryShow(PlacementName::RewardedVideoTickets); },
            "Show rewarded video", true},
           {"ShowBanner", [ads] { ads->Banner.TryShow(PlacementName::BannerClassic); }, "Show banner"},
           {"HideBanner", [ads] { ads->Banner.Hide(); }, "Hide banner"},
           {"ShowMediationDebugger", [] { platform::AdNetwork::Get().ShowDebugger(); }, "Show mediation debugger"}}};
}

DebugCategory Cheats() {
  using Helper = questions::HighlightCorrectAnswerHelper;
  // Getter and setter are handed over as plain functions. The flag at the end marks the whole
  // category as a cheat, so its rows need none of their own.
  return {"Cheats",
          {{"HighlightCorrectAnswer", Switch{Helper::HighlightCorrectAnswer, Helper::SetHighlightCorrectAnswer}},
           {"WinOpenBlasterLevel", solo::BlockPuzzleBridge::CheatWin}},
          true};
}

DebugCategory Share() {
  return {"Share",
          {{"ShareLog", DebugHelper::ShareLog}, {"ShareScreenshot", [] {
                                                   // Hidden first, or the panel would be in the
                                                   // picture; ShareScreenshot waits a moment before it
                                                   // takes it.
                                                   DebugPanel::Hide();
                                                   // The routine spans several frames, so it is given
                                                   // to the manager instead of running inside the tap.
                                                   services::RoutineManager::Start(DebugHelper::ShareScreenshot());
                                                 }}}};
}

// Makes a row that opens a full screen found by its view type. The panel goes first, so that it
// doesn't stay over the screen.
template <class View>
DebugOption Screen(const char* name) {
  return {name, [] {
            DebugPanel::Hide();
            ui::UISystem::Instance()->ShowFullScreen<View>();
          }};
}

// Those that nothing in the game leads to.
DebugCategory Screens() {
  return {"Screens",
          {Screen<social::ProfileViewController>("Profile"),
           {"Friends statistics",
            [] {
              DebugPanel::Hide();
              // This view is fetched by the name of its template and shown through the general
              // controller type, which is why it can't use Screen above.
              ui::UISystem::Instance()->ShowFullScreen(
                  Templates::Named("FriendsStatsView").GetComponent<ui::UIViewController>());
            }},
           Screen<events::EventListController>("Events"),
           {"Licences", [] { privacy::ZephCenter::Licenses().Open(services::CurrentCentreLanguage()); }}}};
}

// Looked up on each call, and called only from within commands, so building the rows doesn't yet
// need the service.
duel::MultiplayerFramework& Duels() { return *duel::MultiplayerFrameworkProvider::Instance().GetService(); }

// Throws on text that isn't a number. As the id is worked out before the invite call is made, no
// request leaves with a wrong one.
int64_t ToUserId(const std::string& text) {
  const auto id = ParseInteger<int64_t>(text);
  if (!id) throw std::invalid_argument("not a user id: " + text);
  return *id;
}

// A missing wallet counts as 0, which also makes 0 the most that can be entered for spending.
int Balance(CurrencyId currency) {
  auto* wallet = CurrencyMethods::Instance().GetWallet(currency);
  return wallet ? int(wallet->GetAmount()) : 0;
}

// Shows the questions of the first category only; an answer without categories leaves the panel
// open and does nothing.
void ShowImageQuestion(const connector::QuestionsWithDifficultyResponse& answer) {
  if (answer.Categories.Items().empty()) return;
  const auto& category = answer.Categories.Items().front();
  const auto model = std::make_shared<questions::TestQuestionViewModel>();
  model->Questions =
      questions::GetQuestionsHelper::MapToVXType(category.Questions.Items(), std::to_string(category.categoryId));
  DebugPanel::Hide();
  ui::UISystem::Instance()->ShowPopup<questions::TestClassicQuestionViewController>(model);
}

// Adds two rows for one value: "PushToken" gives a row that shows it and "CopyPushToken", which
// copies it. Both call the getter when used, so a value that arrives after the rows were built is
// still picked up.
void AddCopyable(DebugCategory& category, const std::string& name, const std::string& what,
                 std::function<std::string()> get) {
  category.options.push_back({name, Shown{get}, what});
  category.options.push_back({"Copy" + name,
                              [=] {
                                platform::Clipboard::Get().SetText(get());
                                Log::Information("Copied to the clipboard: {}", what);
                              },
                              "Copy: " + what});
}

}  // namespace

// The one shared object, so that typed ids and amounts outlast a single list of rows.
DebugOptions& DebugOptions::Current() { return ProcessWide<DebugOptions>(); }

// Makes all rows anew on each call, in the order in which the categories are listed. The call to
// System also asks for the advertising id again.
std::vector<DebugCategory> DebugOptions::Categories() {
  std::vector<DebugCategory> all{Ads(),
                                 _progress.BlasterMode(),
                                 Cheats(),
                                 Classic(),
                                 Currency(),
                                 ProgressOptions::DailyReward(),
                                 DeepLinking(),
                                 ImageQuestion(),
                                 ProgressOptions::Progression(),
                                 Screens(),
                                 Share(),
                                 _progress.SingleMode(),
                                 System(),
                                 Address()};
  // Device tells at run time whether this is a debug build; only there do the cheats stay.
  if (platform::Device::Get().IsDebugBuild()) return all;
  // Whole categories go first, such as Currency, then single rows in those that remain: Ads loses
  // only its rewarded video, and System its three time offsets.
  std::erase_if(all, [](const DebugCategory& each) { return each.isCheat; });
  for (DebugCategory& category : all)
    std::erase_if(category.options, [](const DebugOption& each) { return each.isCheat; });
  return all;
}

DebugCategory DebugOptions::Classic() {
  // Reads the user id at the tap, not when the row is made. An error from the server is shown to
  // the user.
  const auto invite = [this] {
    Duels()
        .InviteModule.InviteUser(ClassicGameUtilities::GetDefaultInviteParameters(ToUserId(_userId)))
        .Catch([](const std::exception& error) { ClassicGameUtilities::ShowServerError(error); })
        .OnSettled([](const std::exception_ptr&) {});
  };
  // The rows for user and room id feed the commands around them: InviteUser needs only the user,
  // GiveUp only the room, and answering an invite needs both.
  return {"Classic",
          {{"CreateNewGame",
            [] { Duels().MatchMakingModule.StartMatchmaking({{"vx_classic_game_matchmaking_template"}}); }},
           {"InviteUser", invite},
           {"DeclineInvite", [this] { Duels().InviteModule.DeclineInvite(_roomId, ToUserId(_userId)); }},
           Text("UserId", _userId),
           {"AcceptInvite", [this] { Duels().InviteModule.AcceptInvite(_roomId, ToUserId(_userId)); }},
           {"GiveUp", [this] { Duels().GameSessionModule.GiveUp(_roomId); }},
           Text("RoomId", _roomId)}};
}

DebugCategory DebugOptions::Currency() {
  // Waits until the purchase is settled, whether it succeeded or failed, and then has the balance
  // row read again. The name must be that of the row.
  const auto announce = [this](const CurrencyMethods::Purchase& purchase, const char* name) {
    purchase.OnSettled(
        Action<const std::exception_ptr&>{this, [this, name](const std::exception_ptr&) { PropertyChanged(name); }});
  };
  const auto give = [announce] {
    Log::Information("Giving myself five tickets");
    announce(CurrencyMethods::Instance().RewardTickets(5), "CurrentTickets");
  };
  const auto spendTickets = [this, announce] {
    // The amount is set to 0 as it is taken, so a second tap doesn't spend the same number again.
    // The input row is told separately below, without waiting for the purchase.
    announce(CurrencyMethods::Instance().SpendTickets(std::exchange(_ridMeOfTicketsNumber, 0)), "CurrentTickets");
    PropertyChanged("RidMeOfTicketsNumber");
  };
  const auto spendCoins = [this, announce] {
    announce(CurrencyMethods::Instance().SpendGlints(_ridMeOfGlintsNumber, "test"), "CurrentGlints");
  };
  // Makes a limit for Number: with a balance of 12, an entry of 50 becomes 12. The balance is read
  // at each entry, so it follows earlier purchases.
  const auto atMost = [](CurrencyId currency) {
    return [currency](int number) { return std::min(number, Balance(currency)); };
  };
  // The rows speak of tickets and glints, while the wallets behind them are Stamp and Coin.
  return {"Currency",
          {{"CurrentTickets", Shown{[] { return std::to_string(Balance(CurrencyId::Stamp)); }}},
           {"CurrentGlints", Shown{[] { return std::to_string(Balance(CurrencyId::Coin)); }}},
           {"GiveMeFiveTickets", give},
           {"RidMeOfTickets", spendTickets},
           Number("RidMeOfTicketsNumber", _ridMeOfTicketsNumber, atMost(CurrencyId::Stamp)),
           {"RidMeOfGlints", spendCoins},
           Number("RidMeOfGlintsNumber", _ridMeOfGlintsNumber, atMost(CurrencyId::Coin))},
          true};
}

DebugCategory DebugOptions::DeepLinking() {
  // Only the part after the scheme is typed; the command puts the scheme in front.
  return {
      "DeepLinking",
      {{"TestDeepLinking", [this] { DeepLinkingService::Instance().InvokeDeepLink("vexmo://" + _deepLinkURL, true); }},
       Text("DeepLinkURL", _deepLinkURL)},
      true};
}

DebugCategory DebugOptions::ImageQuestion() {
  // Sends the entered image id through the backend's queue, and ShowImageQuestion opens the answer
  // in a popup.
  const auto fetch = [this] {
    questions::RequestVexmoGetImageQuestion request;
    request.questionId = _imageId;
    backend::Vantor::Instance()
        ->QueueExecutor()
        .QueueRequest(request)
        .Then(this, ShowImageQuestion)
        .OnSettled([](const std::exception_ptr&) {});
  };
  return {"GetImageQuestion", {{"GetImageQuestion", fetch}, Number("ImageId", _imageId)}, true};
}

DebugCategory DebugOptions::Address() {
  // Unlike the deep link above, the address is opened exactly as typed, so it has to include its
  // scheme.
  return {"URL", {{"OpenURL", [this] { platform::AddressOpener::Get().Open(_url); }}, Text("URL", _url)}};
}

DebugCategory DebugOptions::System() {
  using platform::Device;
  // The id comes later, through a callback. Until then its row shows what the field holds, and
  // PropertyChanged has it read again.
  Device::Get().AdvertisingId().Then(this, [this](const std::string& id) {
    _advertisingId = id;
    PropertyChanged("AdvertisingId");
  });
  DebugCategory system{
      "System",
      {{"Logout", [] { Scenes::Load("LogoutScene"); }},
       {"AppVersion", Shown{[] { return Device::Get().AppVersion(); }}, "Version"},
       {"DeviceLanguage", Shown{[] { return Device::Get().Language(); }}, "System language"},
       {"ThrowTestException", [] { throw std::runtime_error("[DebugConsole] - Test exception, please ignore"); },
        "Throw a test exception"},
       {"TriggerRateUsPopup",
        [] {
          // Makes room for the popup that opens next.
          DebugPanel::Hide();
          RateusPopupHelper::TriggerPopup(RateusGameMode::Debug);
        },
        "Show Rate Us Popup"}}};
  AddCopyable(system, "PushToken", "Push token", [] { return account::UserData().GetToken(); });
  // Reads the field at each call instead of copying the text now, when the id may not have arrived
  // yet.
  AddCopyable(system, "AdvertisingId", "Advertising id", [this] { return _advertisingId; });
  AddCopyable(system, "AttributionDeviceId", "Attribution device id",
              [] { return platform::Attribution::Get().DeviceId(); });
  // A reference, because the rows write straight into the service's own offsets; a copy would
  // leave them unchanged.
  auto& offsets = services::CommonHelper::Offsets();
  // Elements of a braced list are const, so each option is copied, marked and then moved into the
  // category.
  for (DebugOption offset :
       {Number("Days", offsets.DaysOffset, {}, "Day Offset"), Number("Hours", offsets.HoursOffset, {}, "Hours Offset"),
        Number("Minutes", offsets.MinutesOffset, {}, "Minutes Offset")}) {
    // Marked one by one, as the rest of the category stays available to builds for players.
    offset.isCheat = true;
    system.options.push_back(std::move(offset));
  }
  return system;
}

// Ties a row to a text field by reference: the getter reads it, and the setter stores the new text
// before announcing it, so whoever reacts reads the new one. The name is kept as a pointer and
// must outlive the row, as a literal does.
DebugOption DebugOptions::Text(const char* name, std::string& input) {
  return {name, Shown{[&input] { return input; },
                      [this, name, &input](std::string text) {
                        input = std::move(text);
                        PropertyChanged(name);
                      }}};
}

// Like Text, for a whole number with an optional limit. An empty limit takes the number as it is,
// as for the time offsets. Otherwise the limited number is stored, and the announcement lets the
// panel replace what was typed with it.
DebugOption DebugOptions::Number(const char* name, int& input, std::function<int(int)> limit, const char* label) {
  const auto set = [this, name, limit, &input](int number) {
    input = limit ? limit(number) : number;
    PropertyChanged(name);
  };
  return {name, DebugOption::Value<int>{[&input] { return input; }, set}, label};
}

}  // namespace vexmo::shell
