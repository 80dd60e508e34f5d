#include "tools/gallery/Stage.h"

#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/objects/Template.h"
#include "services/language/VXLanguageHelper.h"
#include "services/texts/ScriptLocalization.h"
#include "tools/gallery/Players.h"
#include "ui/lists/ScrollerCellSource.h"
#include "ui/popups/GenericPopupData.h"
#include "ui/seams/Inbox.h"
#include "ui/seams/Shop.h"
#include "ui/system/UISystem.h"

namespace vexmo::gallery {

namespace {

using services::CurrencyType;

void Tell(const std::string& title, const std::string& text) {
  ui::UISystem::Instance()->ShowPopup(std::make_shared<ui::GenericPopupData>()->SetInformation(title, text));
}

class Messages : public ui::Inbox {
 public:
  bool HasUnreadMessages() const override { return _unread > 0; }
  int GetUnreadMessagesAmount() const override { return _unread; }
  void TryShowFirstUnreadMessage() override {
    if (_unread > 0) --_unread;
    Tell(Term("inbox_title")(), Term("daily_quiz_intro")());
  }

 private:
  using Term = services::Term;
  int _unread = 2;
};

class SmallShop : public ui::Shop {
 public:
  void OpenShopPopup(CurrencyType type) override {
    const std::string shelf = type == CurrencyType::Tickets ? "tickets" : "coins";
    Tell(services::Localisation::Text("shop_section_" + shelf), services::Localisation::Text("shop_info_" + shelf));
  }
};

}  // namespace

Stage::Stage() {
  Folders::UseData(Folders::Data() / "gallery");
  services::VXLanguageHelper::SetLocale("en_GB");
  for (const auto& file : std::filesystem::directory_iterator(Folders::Assets().parent_path() / "tools/gallery/views"))
    Templates::Add(file.path().stem(), ParseJson(Files::Read(file.path()), file.path().string()));
  Assets::Make<ui::ScrollerCellSource>(
      "GalleryCells", ParseJson(R"({"source": ["@CellLoaderSmall", "@CellComponentHeader", "@PlayerRow", "@HintRow",
                                               "@CellComponentFooter", "@CellDivider", "@CellEmpty"]})"));
  Assets::Make<ui::ScrollerCellSource>(
      "GallerySpareCells", ParseJson(R"({"source": ["@CellProfileNavbar", "@CellFacebookLogin", "@CellInviteFriends",
          "@CellViewFriend", "@RandomOpponentRow", "@StartClassicGameRow", "@HomeTallHeaderRow",
          "@SingleModeRow"]})"));
  services::Seam<ui::Inbox>::Fill(std::make_unique<Messages>());
  services::Seam<ui::Shop>::Fill(std::make_unique<SmallShop>());
  PlayersPage::Pictures() = _pictures.Url("");
}

}  // namespace vexmo::gallery
