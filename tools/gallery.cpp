// gallery [--walk FILE] [--pictures FOLDER] [--size 1080x2160]
// Shows what no screen of the game does: the spare rows and widgets, the avatar tools, the eases and the scripts.
#include "app/Program.h"
#include "tools/gallery/Stage.h"

int main(int count, char** arguments) {
  vexmo::gallery::SetStage();
  return vexmo::app::Run(vexmo::app::Options::Read(count, arguments), "Gallery");
}
