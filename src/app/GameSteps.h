#pragma once

#include "app/LocalServer.h"
#include "app/Walk.h"

namespace vexmo::app {

// What walks of the game can do beside playing it:
//
//   server stop                       `server start` brings it back, perhaps with "{settings}"
//   server freeze                     it takes requests and answers none until `server thaw`
//   server clock 3600                 seconds pass there and due jobs are done; in a walk none is done by itself
//   server hurry opponents/           the jobs whose kind begins so are done now
//   server seed 7                     the server's chance
//   server do NAME WORDS…             what a field of the server offers by Handlers::Steering
//   server sql "update …"             behind the game's back
//   expect row "select …"             in the server's database
//   type mail "ada@example.org"       the last word of the last mail to that address
//   logout
//   earn 5 stars                      saved on the device and the server
//   expect stars 5
//   expect player "Marlene"
//   expect stores empty               the device's data and its cache; or `filled`
//   store "https://…"                 the game's page in the app store, until the next start
//   expect opened "https://…"         the last address that the game opened; a walk starts no browser
//
// Without a server of its own a walk has no steps that need it.
void TeachGameSteps(Walk& walk, LocalServer* server);

}  // namespace vexmo::app
