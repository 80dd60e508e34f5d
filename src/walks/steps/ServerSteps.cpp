/*
 * Teaches a walk the steps that steer its own server, move the time on, and look into the server's
 * database and mail. Words for the server pass through Steer, which fails when the walk has none.
 * The skips work out a number of seconds and leave the rest to Skip, which moves the server's
 * clock and the walk's time by the same amount. The steps for rows and mail go straight to the
 * files in the server's folder.
 */
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/input/Input.h"
#include "engine/net/SlowLine.h"
#include "server/core/Database.h"
#include "walks/Walk.h"

namespace vexmo::walks {

namespace {

void Steer(Walk& walk, const std::vector<std::string>& words) {
  if (!walk.SteerServer) throw std::runtime_error("this walk has no server of its own");
  walk.SteerServer(words);
}

// Only the beginning has to match, so the plural works too: "skip 2 hours" gives 2 * 3600 = 7200
// seconds.
double SecondsIn(const std::string& unit) {
  constexpr std::pair<std::string_view, double> units[] = {
      {"second", 1}, {"minute", 60}, {"hour", 3600}, {"day", 86400}};
  for (const auto& [name, seconds] : units)
    if (unit.starts_with(name)) return seconds;
  throw std::invalid_argument(unit + " is no unit of time");
}

void Skip(Walk& walk, double seconds) {
  if (SlowLine::HoldsAnswer()) walk.PassQuietTime(1);  // one from before would tell the old time
  // The server comes first: when Steer throws, the walk's own time has not moved yet.
  Steer(walk, {"clock", fmt::format("{}", seconds)});
  walk.Time.Advance(seconds);
}

std::string LastWordMailedTo(const std::string& address, const std::filesystem::path& folder) {
  std::string last;
  // A later file in the list replaces an earlier one. The line break in the comparison keeps an
  // address from matching a longer one that begins alike.
  for (const auto& file : Files::List(folder))
    if (std::string mail = Files::Read(file); mail.starts_with("To: " + address + "\n")) last = Trim(mail);
  if (last.empty()) throw std::runtime_error("there is no mail to " + address);
  // The mail was trimmed above; otherwise a line break at its end would leave an empty last word.
  return last.substr(last.find_last_of(" \n") + 1);
}

const Steps registered([](Walk& walk) {
  for (const std::string word : {"clock", "hurry", "seed", "do"})
    walk.Teach("server " + word, [&walk](const Step& step) { Steer(walk, step.WordsFrom(1)); });
  walk.Teach("skip", [&walk](const Step& step) { Skip(walk, step.Number(1) * SecondsIn(step.Word(2))); });
  walk.Teach("skip until", [&walk](const Step& step) {
    const DateTime now = Clock::UtcNow();
    const DateTime then = DateTime(now.Year(), now.Month(), now.Day(), int(step.Number(2))).WithKind(DateTimeKind::Utc);
    // The hour is always tomorrow's: at 10:00, "skip until 12" passes 26 hours, not 2.
    Skip(walk, (then.AddDays(1) - now).TotalSeconds());
  });
  walk.Teach("skip to-day", [&walk](const Step& step) {
    const DateTime now = Clock::UtcNow();
    const DateTime then(now.Year(), now.Month(), int(step.Number(2)), 12);
    // Noon of that day in this month, or in the next one when it is already past.
    Skip(walk, ((then > now ? then : then.AddMonths(1)) - now).TotalSeconds());
  });
  walk.Teach("seed", [&walk](const Step& step) {
    walk.Seed(uint64_t(step.Number(1)));
    // Unlike the steps that use Steer, this one also works in a walk without a server.
    if (walk.SteerServer) walk.SteerServer(step.words);
  });
  walk.Teach("as", [&walk](const Step& step) {
    std::vector<std::string> words = step.words;
    words.insert(words.begin(), "do");
    Steer(walk, words);
  });

  const auto folder = Folders::Data() / "server";  // it stays there when the walk goes on with another device
  walk.Teach("server sql", [folder](const Step& step) { server::Database(folder / "server.db").Run(step.Word(2)); });
  walk.Teach("expect row", [folder](const Step& step) {
    if (!server::Database(folder / "server.db").Value<std::string>(step.Word(2)))
      throw std::runtime_error("there is none");
  });
  walk.Teach("type mail",
             [folder](const Step& step) { Input::Typed(LastWordMailedTo(step.Word(2), folder / "mail")); });
});

}  // namespace

}  // namespace vexmo::walks
