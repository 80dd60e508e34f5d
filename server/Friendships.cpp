/*
 * Stores a friendship as two rows, one for each direction, so either player's friends are found by
 * user. Befriending again keeps the first date.
 */
#include "server/Friendships.h"

namespace vexmo::server {

namespace {
const Area friendships([](Handlers& handlers) {
  handlers.Table("friendships (user integer, friend integer, since integer, primary key (user, friend))");
});
}  // namespace

void Befriend(Call& call, int64_t one, int64_t other) {
  call.database.Run("insert or ignore into friendships values (?, ?, ?), (?, ?, ?)", one, other, call.now, other, one,
                    call.now);
}

}  // namespace vexmo::server
