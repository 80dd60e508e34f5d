/*
 * Keeps a ledger of what the devices report and checks it against the server's database. Enter
 * takes the notes one by one and turns them into answers, deeds and scores. Audit works out what
 * the wallets should hold, has AuditAnswers match the stored answers, and leaves AuditDeeds to
 * explain the gains that remain. What an audit settles about a deed is kept in _deeds, so later
 * audits build on it.
 */
#include "tools/kills/Books.h"

#include <set>

#include "connector/records/Products.h"
#include "duel/turn/Payloads.h"
#include "engine/core/Encoding.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "events/model/EventPlayerState.h"
#include "questions/models/SpecialQuizAnswersDataModel.h"
#include "server/core/Database.h"
#include "server/rooms/GameState.h"

namespace vexmo::kills {

namespace {

constexpr int64_t ThePlayer = 1;
// The name under which the game shows a currency, with the id of its wallet on the server.
constexpr std::pair<const char*, int> Currencies[] = {{"coins", 1}, {"stars", 2}, {"tickets", 9}};

void RequireEqual(const std::string& what, int64_t found, int64_t wanted) {
  if (found != wanted) throw std::runtime_error(fmt::format("{}: {} in place of {}", what, found, wanted));
}

void Add(Amounts& sum, const Amounts& amounts, int times = 1) {
  for (const auto& [name, amount] : amounts) sum[name] += times * amount;
  // Drops what has come to zero, so an empty sum means that everything is accounted for.
  // AuditDeeds relies on this.
  std::erase_if(sum, [](const auto& each) { return each.second == 0; });
}

template <class T>
T ServerData(const char* name) {
  return FromText<T>(Files::Read(Folders::Assets().parent_path() / "server/data" / name));
}

// By currency.
std::map<int, int64_t> BalancesAfter(const Amounts& purchases) {
  // Starts from the opening balances, takes off the price of each purchase and adds what it puts
  // in the wallet. A product bought twice for 30 coins that holds 1 star takes 60 from currency 1
  // and adds 2 to currency 2. Every name must be in the catalogue.
  std::map<int, int64_t> balances;
  for (const auto& [currency, amount] : ServerData<std::vector<connector::CommercePrice>>("startingBalances.json"))
    balances[currency] = amount;
  const auto catalogue = ServerData<connector::CommerceDetails>("catalogue.json");
  for (const auto& [name, count] : purchases) {
    const connector::CommerceProduct& product = *catalogue.GetProduct(name);
    for (const auto& [currency, amount] : product.prices.Items()) balances[currency] -= amount * count;
    if (product.walletAmount) balances[product.walletAmount->currency] += product.walletAmount->amount * count;
  }
  return balances;
}

int64_t WalletOf(server::Database& database, int currency) {
  const auto amount =
      database.Value<int64_t>("select amount from wallets where user = ? and currency = ?", ThePlayer, currency);
  // A wallet without a row counts as holding its opening balance.
  return amount ? *amount : BalancesAfter({})[currency];
}

}  // namespace

void Books::AuditWallets(const Amounts& shown) {
  server::Database database(_database);
  for (const auto& [name, currency] : Currencies)
    if (shown.contains(name))
      RequireEqual(fmt::format("the game's {}", name), shown.at(name), WalletOf(database, currency));
}

bool Books::Enter(const Note& note, bool isBehind) {
  switch (note.kind) {
    case Note::Answering:
      // A question may come again as long as its answer wasn't confirmed, since a kill can fall in
      // between; the newer index then replaces the older.
      if (_answers[note.name].isGiven) throw std::runtime_error("the question " + note.name + " is asked again");
      _answers[note.name].index = note.number;
      return true;
    case Note::Answered:
      return _answers.at(note.name).isGiven = true;
    case Note::Trying:
      // A name that is new here becomes an open deed with no amounts yet.
      if (_deeds[note.name].state == Deed::Done) {
        if (isBehind) return false;
        throw std::runtime_error(note.name + " is offered again");
      }
      // The amounts of a paid deed stay as they are, because audits already subtract them from
      // what the server shows.
      if (_deeds[note.name].state == Deed::Open) _deeds[note.name].amounts = note.amounts;
      return true;
    case Note::Dropped:
      return _deeds.erase(note.name) > 0;
    case Note::Added:
      return _scores[note.name] += note.number;
    case Note::Scored:
      _scores[note.name] = note.number;
      return true;
    default:
      if (!_deeds.contains(note.name)) throw std::runtime_error(note.name + " counts as claimed, but was never paid");
      // True the first time and false after that. The amounts remain in the deed, to be subtracted
      // in later audits.
      return std::exchange(_deeds[note.name].state, Deed::Done) != Deed::Done;
  }
}

void Books::Audit(const Amounts& shown, bool isFinal) {
  server::Database database(_database);
  Amounts purchases;
  for (const auto& [product, count] :
       database.Rows<std::string, int64_t>("select product, count from purchases where user = ?", ThePlayer))
    purchases[product] = count;

  // Must come before AuditAnswers, which adds rerolls to the purchases: BalancesAfter looks up
  // every name in the catalogue. The stars won in rounds are no purchase and are added to currency
  // 2 afterwards.
  auto balances = BalancesAfter(purchases);
  balances[2] += AuditAnswers(database, isFinal, purchases);
  for (const auto& [name, currency] : Currencies)
    RequireEqual(fmt::format("the server's {}", name), WalletOf(database, currency), balances[currency]);
  AuditWallets(shown);

  // The game converts the wallet's stars by itself, and the daily quiz gives others.
  Add(purchases, {{"quiz stars", shown.at("progress") - purchases["use_one_star"]}});
  purchases.erase("use_one_star");
  Add(purchases, {{"experience", shown.at("experience")}, {"medals", shown.at("medals")}});
  AuditDeeds(purchases);
}

int64_t Books::AuditAnswers(server::Database& database, bool isFinal, Amounts& found) {
  std::set<std::string> stored;
  int64_t stars = 0;
  for (const auto& [room, text] : database.Rows<int64_t, std::string>("select id, state from rooms")) {
    const server::GameState state = server::GameState::Read(text);
    AuditScore(fmt::format("r{}", room), state);
    for (const server::Invocation& invocation : state.history) {
      found["rerolls"] += invocation.userId == ThePlayer && invocation.command == "reroll";
      if (invocation.userId != ThePlayer || invocation.command != "submit_answers") continue;
      const auto round = invocation.Payload<duel::SubmitAnswersPayload>();
      _lastRoundTime = std::max(_lastRoundTime, invocation.time);
      // A round brings a star if it is the first or the final one.
      stars += round.RoundIndex == 0 || round.RoundIndex == duel::DuelRules::FinalRoundIndex;
      for (size_t question = 0; question < round.Answers.size(); ++question) {
        const std::string place = fmt::format("r{}/{}/{}", room, round.RoundIndex, question);
        // The name of an answer, such as r12/0/2 for room 12, round 0, question 2. It has to be
        // the same as in the notes, or the answer counts as one that nobody gave.
        if (!stored.insert(place).second) throw std::runtime_error(place + " is played twice");
        if (!_answers.contains(place)) throw std::runtime_error(place + " has an answer that nobody gave");
        // Compares with the index noted on answering, whether or not the answer was confirmed: the
        // server may have it although a kill cut the confirmation off.
        RequireEqual("the answer to " + place, round.Answers[question].AnswerIndex, _answers.at(place).index);
      }
    }
  }
  for (const auto& [quiz, text] :
       database.Rows<std::string, std::string>("select quiz, answers from quiz_answers where user = ?", ThePlayer)) {
    const auto answers = FromText<questions::SpecialQuizAnswersDataModel>(text).answers;
    for (size_t each = 0; each < answers.size(); ++each) {
      const std::string place = fmt::format("{}/{}/{}", quiz, each / duel::DuelRules::QuestionsPerRound,
                                            each % duel::DuelRules::QuestionsPerRound);
      stored.insert(place);
      if (!_answers.contains(place)) throw std::runtime_error(place + " has an answer that nobody gave");
      RequireEqual("the answer to " + place, answers[each].answer, _answers.at(place).index);
    }
  }
  // A quiz's round is handed over with its last answer, a duel's with the turn.
  const auto isQuizRound = [this](const std::string& place) {
    // Replaces the last character with 2, the round's last question: for quiz/1/0 it looks at
    // quiz/1/2. Until that one is given, the round's answers may still be missing on the server.
    return !place.starts_with("r") && _answers.contains(place.substr(0, place.size() - 1) + "2") &&
           _answers.at(place.substr(0, place.size() - 1) + "2").isGiven;
  };
  for (const auto& [place, answer] : _answers)
    if ((place.starts_with("r") ? isFinal : isQuizRound(place)) && answer.isGiven && !stored.contains(place))
      throw std::runtime_error("the answer to " + place + " is lost");
  return stars;
}

void Books::AuditScore(const std::string& room, const server::GameState& state) const {
  // A room without a noted score has nothing to compare. Otherwise the server may be ahead but not
  // behind, and a player without a saved state counts as 0.
  if (!_scores.contains(room)) return;
  const auto player = std::ranges::find(state.players, ThePlayer, &server::PlayerState::userId);
  const int score = player == state.players.end() || !player->bytes
                        ? 0
                        : FromText<events::EventPlayerState>(FromBase64(*player->bytes)).Score;
  if (score < _scores.at(room))
    throw std::runtime_error(fmt::format("the score {} in {} is lost: {}", _scores.at(room), room, score));
}

// Some choice of the open deeds must explain what the others don't. Those that each such choice agrees on are settled:
// of two that are worth the same, nobody can tell yet which was paid.
void Books::AuditDeeds(const Amounts& found) {
  Amounts unexplained = found;
  std::vector<std::string> open;
  // Paid and done deeds are certain and are subtracted at once; the open ones are tried below.
  for (const auto& [name, deed] : _deeds)
    deed.state == Deed::Open ? open.push_back(name) : Add(unexplained, deed.amounts, -1);

  // Each bit stands for an open deed. always keeps the bits set in every choice that fits, never
  // those set in none. If two open deeds are worth 50 experience each and 50 is unexplained,
  // choices 01 and 10 both fit, so neither bit survives in either mask and both deeds stay open.
  uint64_t always = ~uint64_t(0), never = always;
  // Goes through every subset, so each further open deed doubles the work, and their number must
  // stay below 64.
  for (uint64_t choice = 0; choice < uint64_t(1) << open.size(); ++choice) {
    Amounts rest = unexplained;
    for (size_t i = 0; i < open.size(); ++i) Add(rest, _deeds[open[i]].amounts, -int(choice >> i & 1));
    if (!rest.empty()) continue;
    always &= choice;
    never &= ~choice;
  }
  // One fitting choice is enough to leave the masks without a common bit, so an overlap means that
  // none was found.
  if (always & never)
    throw std::runtime_error(fmt::format("paid too much or too little: {}, with [{}] cut short", ToText(unexplained),
                                         fmt::join(open, ", ")));
  for (size_t i = 0; i < open.size(); ++i) {
    if (always >> i & 1) _deeds[open[i]].state = Deed::Paid;
    // A deed that was surely not paid is forgotten and may be tried afresh. One without amounts
    // fits every choice either way, so no audit could settle it.
    if (never >> i & 1 || _deeds[open[i]].amounts.empty()) _deeds.erase(open[i]);
  }
}

}  // namespace vexmo::kills
