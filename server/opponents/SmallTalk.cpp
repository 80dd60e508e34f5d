// The cast in the chat: now and then a greeting, a word on the result, an answer. For tests and walks:
//
//   server hurry smallTalk/
//   server do say NAME OTHER TEXT [TIMES]    anybody writes to anybody
#include "account/state/Documents.h"
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "server/accounts/Accounts.h"
#include "server/accounts/VexmoAccounts.h"
#include "server/core/Limits.h"
#include "server/opponents/Cast.h"
#include "server/rooms/Lobby.h"
#include "server/rooms/duel/Duel.h"
#include "server/social/Chats.h"
#include "server/social/OtherUsers.h"

namespace vexmo::server {

namespace {

using namespace std::chrono_literals;
using Lines = std::map<std::string, std::vector<std::string>>;  // by occasion

// Speak splits this subject at its spaces, so an occasion must be a single word.
constexpr const char* SpeakJob = "smallTalk/speak";  // about "SPEAKER LISTENER OCCASION"
constexpr int CloseResult = 2;                       // questions between the two

// By their own switch and their level.
bool ReadsChat(account::VexmoUser user) {
  // Without a public state there is no switch or level to look at, so such a player counts as
  // reading. Likewise a state without a list of unlocked features counts as having the chat, while
  // a list that lacks "chat" doesn't.
  if (!user.publicUserState) return true;
  const auto& state = *user.publicUserState->GetUserState();
  const auto& features = state.Progress->unlockedFeatures;
  return state.chatEnabled && (!features || std::ranges::count(*features, "chat") > 0);
}

// What there is to say about a duel for somebody who leads by so many questions.
std::string OccasionOf(const Duel& duel, int lead) {
  // The score counts only once the last round is reached; until then any lead gives a greeting.
  if (duel.CurrentRound() < Duel::Rounds) return "greeting";
  if (lead == 0) return "tied";
  // The lead is the speaker's own: 2 gives "wonClosely", 3 gives "won", -2 gives "lostClosely".
  return std::string(lead > 0 ? "won" : "lost") + (std::abs(lead) <= CloseResult ? "Closely" : "");
}

class SmallTalk {
 public:
  // An explicit opponentRemarkChance goes first. Without it a steered server remarks on each new
  // occasion, so that a walk needn't rely on luck, and others on about half of them.
  explicit SmallTalk(Handlers& handlers)
      : _chats(handlers.Shared<Chats>()),
        _lines(handlers.DataFile<std::map<std::string, Lines>>("smallTalk.json")),
        _remarkChance(handlers.Setting("opponentRemarkChance", handlers.Setting("isSteered", false) ? 1.0 : 0.5)) {
    handlers.Table("small_talk (room integer, occasion text, primary key (room, occasion))");
    handlers.Table("small_talk_heard (user integer, line text, time integer, primary key (user, line))");
    handlers.Shared<Lobby>().OnChange(std::bind_front(&SmallTalk::OnRoomChanged, this));
    _chats.OnMessage(std::bind_front(&SmallTalk::OnMessage, this));
    handlers.Job(SpeakJob, std::bind_front(&SmallTalk::Speak, this));
  }

 private:
  void OnRoomChanged(Call& call, const Room& room) {
    if (room.gameType != Duel::GameType) return;
    const Duel duel(room);
    // A duel that finishes before its last round gets no remark, as its score says little about
    // who was better.
    const bool isPlayedOut = duel.CurrentRound() == Duel::Rounds;
    if (duel.joined.size() < 2 || (room.status == RoomStatus::Finished && !isPlayedOut)) return;

    for (const int64_t speaker : duel.joined) {
      const int64_t listener = duel.OpponentOf(speaker);
      const int lead = duel.ScoreOf(speaker) - duel.ScoreOf(listener);
      const std::string occasion = OccasionOf(duel, lead);
      const auto member = CastMemberOf(call, speaker);
      // The order matters: IsFirstTime notes the occasion before the dice are thrown, so a lost
      // throw uses it up. Otherwise each further change of the room would throw again, and at 0.5
      // a remark would come almost surely. For a person's seat nothing is noted, because `member`
      // is checked first.
      if (member && IsFirstTime(call, room, occasion) && call.chance.Happens(_remarkChance))
        Plan(call, *member, listener, occasion);
    }
  }

  // Several messages in a row get one answer.
  void OnMessage(Call& call, int64_t recipient) {
    // The roles turn round here: the recipient becomes the speaker, and whoever wrote,
    // `call.userId`, the listener.
    if (const auto member = CastMemberOf(call, recipient)) Plan(call, *member, call.userId, "answer");
  }

  static bool IsFirstTime(Call& call, const Room& room, const std::string& occasion) {
    if (call.database.Value<int>("select 1 from small_talk where room = ? and occasion = ?", room.number, occasion))
      return false;
    // Rows of rooms that are gone are cleared whenever a new occasion is noted, so the table needs
    // no job of its own.
    call.database.Run("delete from small_talk where room not in (select id from rooms)");
    call.database.Run("insert into small_talk values (?, ?)", room.number, occasion);
    return true;
  }

  static void Plan(Call& call, const CastMember& speaker, int64_t listener, const std::string& occasion) {
    // The cast speak to persons alone. Without this, two of them could go on answering each other.
    if (CastMemberOf(call, listener)) return;
    call.Schedule(SpeakJob, fmt::format("{} {} {}", speaker.userId, listener, occasion),
                  speaker.Takes(3s, 12s, call.chance));
  }

  void Speak(Call& call, const std::string& subject) {
    const auto words = Split(subject, " ");
    const int64_t speaker = std::stoll(words.at(0)), listenerId = std::stoll(words.at(1));
    // Checked when the line is due, not when it was planned: in the seconds between, the account
    // may have gone or one may have blocked the other.
    if (!HasAccount(call, listenerId) || IsBlockedBetween(call, speaker, listenerId)) return;
    const account::VexmoUser listener = DescribePlayer(call, listenerId);
    if (!ReadsChat(listener) || !ReadsChat(DescribePlayer(call, speaker))) return;

    // "de_DE" looks for "de", and a language that the file lacks falls back to "en". So the file
    // must have "en", and each language in it needs lines for every occasion that OccasionOf
    // returns and for "answer", since `at` throws otherwise.
    const std::string language = listener.locale.value_or("").substr(0, 2);
    const Lines& lines = _lines.at(_lines.contains(language) ? language : "en");
    const ActingAs acting(call, speaker);
    _chats.WriteTo(call, listenerId, Choose(call, listenerId, lines.at(words.at(2))));
  }

  // One that the listener has heard from nobody yet, else the one that is longest ago.
  static std::string Choose(Call& call, int64_t listener, const std::vector<std::string>& lines) {
    // An empty optional sorts before any number, so the first group holds the unheard lines if
    // there are any, else those heard longest ago. With times none, 100 and 50 the unheard one is
    // taken; once that is heard at 200, the one from 50 is next. `lines` must not be empty, or
    // there is no first group.
    std::map<std::optional<int64_t>, std::vector<std::string>> byTime;
    for (const std::string& line : lines)
      byTime[call.database.Value<int64_t>("select time from small_talk_heard where user = ? and line = ?", listener,
                                          line)]
          .push_back(line);
    const std::string& line = call.chance.OneOf(byTime.begin()->second);
    call.database.Run("insert or replace into small_talk_heard values (?, ?, ?)", listener, line, call.now);
    return line;
  }

  Chats& _chats;
  std::map<std::string, Lines> _lines;  // by language
  double _remarkChance;
};

// Asking for the shared SmallTalk builds it, and its constructor hooks it up to rooms, messages
// and jobs.
const Area smallTalk([](Handlers& handlers) {
  handlers.Shared<SmallTalk>();
  handlers.Steering("say", [&chats = handlers.Shared<Chats>()](Call& call, const std::vector<std::string>& words) {
    Require(words.size() >= 3, "words are missing");
    const auto speaker = AccountNamed(call, words[0]), listener = AccountNamed(call, words[1]);
    Require(speaker && listener, "there is no such player");
    const ActingAs acting(call, *speaker);
    // A missing or unreadable TIMES means once; zero or less writes nothing.
    for (int times = words.size() > 3 ? ParseInteger(words[3]).value_or(1) : 1; times > 0; --times)
      chats.WriteTo(call, *listener, words[2]);
  });
});

}  // namespace

}  // namespace vexmo::server
