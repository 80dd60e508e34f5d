/*
 * Plays the puzzle levels of the Blaster event by real taps, well or badly, and can put the player
 * at a chosen node first. Blast waits for the table, lets the given function choose a cell and
 * taps it, until the moves asked for are made or the level is over. ReachNode writes the progress
 * straight into the service and saves it, without playing.
 */
#include "solo/blaster/BlasterModeService.h"
#include "solo/blaster/puzzle/Hint.h"
#include "solo/blaster/scene/LevelManager.h"
#include "walks/Walk.h"

namespace vexmo::walks {

namespace {

using namespace solo;

// The smallest group, and the one that is highest up: no way to win.
std::optional<puzzle::Cell> PoorTap(const puzzle::Puzzle& puzzle) {
  const puzzle::Board& board = puzzle.Board();
  std::optional<puzzle::Cell> poorest;
  for (const puzzle::Cell cell : board.Cells())
    if (board.CanTap(cell) && (!poorest || board.GroupAt(cell).size() < board.GroupAt(*poorest).size())) poorest = cell;
  // Among groups of equal size the first in the order of Cells stays, as only a smaller one
  // replaces it. Empty if no cell can be tapped.
  return poorest;
}

// So many moves, or until the level is won or out of moves.
void Blast(Walk& walk, const Step& step, std::optional<puzzle::Cell> (*choose)(const puzzle::Puzzle&)) {
  const auto isOver = [](const PuzzleTable& table) { return table.Puzzle().IsWon() || table.Puzzle().Moves() < 1; };
  const auto awaitsTap = [] {
    // There may be no level yet while a scene loads, so the wait goes on until one exists.
    const LevelManager* level = LevelManager::Instance();
    return level && level->Table().AwaitsTap() && level->Table().Puzzle().Board().HasMove();
  };
  // "blast well 5" makes at most five moves. Without a number 1000 stands for as many as the level
  // takes.
  for (int left = step.WordsFrom(2).empty() ? 1000 : int(step.Number(2)); left > 0; --left) {
    if (!walk.WaitUntil(awaitsTap)) throw std::runtime_error("no puzzle waits for a tap");
    const PuzzleTable& table = LevelManager::Instance()->Table();
    // The choice is dereferenced unchecked, which relies on awaitsTap having seen a move on the
    // board.
    walk.TapAt(table.Board().WorldPositionOf(*choose(table.Puzzle())));
    if (isOver(table)) return;
  }
}

// A chapter and a node, as if all before them were won.
void ReachNode(Walk& walk, const Step& step) {
  auto& service = BlasterModeService::Instance();
  if (!walk.WaitUntil([&] { return service.IsEnabledAndOngoing(); })) throw std::runtime_error("Blaster has no event");
  auto& progress = service.Progress();
  // Nodes and chapters count from 1, completed ones from 0: "reach blaster 3 4" sets two chapters
  // and three levels as completed. The seen counts are set to the same, so that none is left as
  // completed but unseen.
  progress.completedChapters = progress.seenCompletedChapters = int(step.Number(2)) - 1;
  progress.completedLevels = progress.seenCompletedLevels = int(step.Number(3)) - 1;
  // One entry with two stars for each level before the current one, counted over all chapters.
  progress.levelProgress.assign(service.GetCurrentAggregatedLevel() - 1, {.Stars = 2});
  service.Save();
}

const Steps registered([](Walk& walk) {
  walk.Teach("reach blaster", [&walk](const Step& step) { ReachNode(walk, step); });
  walk.Teach("blast well", [&walk](const Step& step) { Blast(walk, step, puzzle::Hint); });
  walk.Teach("blast badly", [&walk](const Step& step) { Blast(walk, step, PoorTap); });
  walk.Teach("expect lives", [](const Step& step) {
    Expect(std::to_string(BlasterModeService::Instance().GetCurrentFreeRetries()), step.Word(2));
  });
});

}  // namespace

}  // namespace vexmo::walks
