// gallery [--walk FILE] [--pictures FOLDER] [--size 1080x1920]
// A frame of the game with pages that show what its screens are made of.
#include "app/Program.h"
#include "tools/gallery/Stage.h"

int main(int count, char** arguments) {
  vexmo::gallery::Stage stage;
  return vexmo::app::Run(vexmo::app::Options::Read(count, arguments), "Gallery");
}
