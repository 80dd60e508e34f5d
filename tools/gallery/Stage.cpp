/*
 * Prepares the folders, the language, the view templates and a source of list cells in one call,
 * to be made before a scene needs them.
 */
#include "tools/gallery/Stage.h"

#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/objects/Template.h"
#include "services/language/VXLanguageHelper.h"
#include "ui/lists/ScrollerCellSource.h"

namespace vexmo::gallery {

void SetStage() {
  Folders::UseData(Folders::Data() / "gallery");
  services::VXLanguageHelper::SetLocale("en_GB");
  // Each file becomes a template named after its stem, so Round.json would be "Round"; subfolders
  // aren't entered.
  for (const auto& file : std::filesystem::directory_iterator(Folders::Assets().parent_path() / "tools/gallery/views"))
    Templates::Add(file.path().stem(), ParseJson(Files::Read(file.path()), file.path().string()));
  Assets::Make<ui::ScrollerCellSource>(
      "GallerySpareCells", ParseJson(R"({"source": ["@CellProfileNavbar", "@CellFacebookLogin", "@CellInviteFriends",
          "@CellViewFriend", "@RandomOpponentRow", "@StartClassicGameRow", "@HomeTallHeaderRow",
          "@SingleModeRow"]})"));
}

}  // namespace vexmo::gallery
