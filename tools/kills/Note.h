#pragma once

#include <map>

#include "engine/data/Fields.h"

namespace vexmo::kills {

using Amounts = std::map<std::string, int64_t>;

// What the game's process tells the one that kills it. It is on its way before the game goes on, so no kill loses it.
struct Note {
  enum Kind {
    Moment,     // the time for a kill; waits to be let go
    Answering,  // is about to tap `number` for the question that `name` places, as "room/round/question"
    Answered,
    Trying,   // is about to buy or claim `name`, which brings `amounts` of the server's products, experience or medals
    Done,     // the game has taken `name` on, or shows it as claimed
    Dropped,  // `name` won't be paid any more
    Scored,   // a run has brought the player to the score `number` in the room `name`
    Added,    // a round has added `number` to that in the room `name`, if the server hears of it by the `time`
    Report,   // all is quiet and the game shows `amounts` and `claims`; waits to be let go or to report again
    Asleep,   // is laid aside with the game open; waits for the next errand
    GivenUp,  // the game ends in the middle of a deed, because of `name`
    Fault,
  };

  int kind = Moment;
  std::string name;
  int number = 0;
  Amounts amounts;
  std::vector<std::string> claims;
  int64_t time = 0;  // of the game's clock

  static constexpr auto Fields() {
    return FieldTable(Field("kind", &Note::kind), Field("name", &Note::name), Field("number", &Note::number),
                      Field("amounts", &Note::amounts), Field("claims", &Note::claims), Field("time", &Note::time));
  }
};

// These go over a socket that keeps them apart.
void SendNote(int socket, const Note& note);
std::optional<Note> ReceiveNote(int socket);  // none once the other process has ended

}  // namespace vexmo::kills
