// kills [KILLS [SEED]]
// Lets the game play every mode, buy and claim rewards, kills it or its server at random moments, and starts them again
// on the same data. After each kill a second device of the player looks, wakes up or loses its connection, and
// sometimes plays. Fails when an answer is lost or asked for again, a reward isn't paid exactly once, a counter differs
// from the server's wallet, or the two devices show different things. Every 25 kills a new player begins, with the next
// seed; the folder of one who failed is kept. The seed repeats the choices, but the machine's timing has a say in where
// a kill lands.
#include <cstdlib>

#include "engine/core/Numbers.h"
#include "tools/kills/Career.h"

using namespace vexmo;

namespace {

constexpr int KillsPerPlayer = 25;

// False after a fault.
bool RunCareer(int kills, uint64_t seed, kills::Tally& tally) {
  std::string folder = std::filesystem::temp_directory_path() / "vexmo-kills-XXXXXX";
  if (!mkdtemp(folder.data())) throw std::runtime_error("The folder " + folder + " can't be made.");
  try {
    kills::Career(folder, seed, tally).Run(kills);
  } catch (const std::exception& fault) {
    fmt::print("Seed {}: {}\nSee {}\n", seed, fault.what(), folder);
    return false;
  }
  std::filesystem::remove_all(folder);
  return true;
}

}  // namespace

int main(int count, char** arguments) {
  const auto wanted = count > 1 ? ParseInteger(arguments[1]) : 1000;
  const auto firstSeed = count > 2 ? ParseInteger(arguments[2]) : 1;
  if (!wanted || !firstSeed || count > 3) {
    std::fputs("kills [KILLS [SEED]]\n", stderr);
    return 2;
  }
  std::setvbuf(stdout, nullptr, _IOLBF, 0);
  kills::Tally tally;
  int faults = 0;
  for (int left = *wanted, seed = *firstSeed; left > 0; left -= KillsPerPlayer)
    faults += !RunCareer(std::min(left, KillsPerPlayer), seed++, tally);
  for (const auto& [what, times] : tally) fmt::print("{:6} {}\n", times, what);
  fmt::print("{:6} faults\n", faults);
  return faults > 0;
}
