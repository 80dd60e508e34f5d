/*
 * Checks two small parts of the duel's header on objects built from a template written here,
 * without a game or a server. Each test builds its own header, calls one component and then looks
 * at the images that the component controls.
 */
#include <gtest/gtest.h>

#include "duel/spare/ClassicHeaderSafeArea.h"
#include "duel/spare/VersusDoor.h"
#include "engine/objects/Template.h"

namespace vexmo::duel {

namespace {

// The values under each component are paths below the root, such as "Strip/Glow", and have to
// match the names of the children.
GameObject& MakeHeaderPieces() {
  Templates::Add("Pieces", ParseJson(R"({
      "ClassicHeaderSafeArea": {"strip": "Strip", "glow": "Strip/Glow"},
      "VersusDoor": {"image": "Door", "gradient": "Door/Colours"},
      "children": [{"name": "Strip", "Image": {"colour": "Ground"}, "children": [{"name": "Glow", "Image": {}}]},
                   {"name": "Door", "Image": {}, "children": [{"name": "Colours", "Image": {}, "UIGradient": {}}]}]})"));
  return Instantiate(Templates::Named("Pieces"));
}

TEST(HeaderPieces, TheStripComesBackFromTheSearchInItsOwnColour) {
  GameObject& header = MakeHeaderPieces();
  Image& strip = *header.Find("Strip")->GetComponent<Image>();
  const Colour own = strip.Colour();
  header.GetComponent<ClassicHeaderSafeArea>()->SetViewState(RoundViewState::Matching);
  EXPECT_FALSE(strip.Object().IsActive());
  // The strip is made transparent while it is hidden, so the last check passes only if its alpha
  // is restored along with its colour.
  strip.SetAlpha(0);
  header.GetComponent<ClassicHeaderSafeArea>()->SetViewState(RoundViewState::StatsView);
  EXPECT_TRUE(strip.Object().IsActive());
  EXPECT_EQ(strip.Colour(), own);
}

TEST(HeaderPieces, ADoorShowsAPictureOrColoursNeverBoth) {
  GameObject& header = MakeHeaderPieces();
  header.GetComponent<VersusDoor>()->SetDoorSprite(Sprite::Named("Icons/home"));
  EXPECT_FALSE(header.Find("Door/Colours")->IsActive());
  header.GetComponent<VersusDoor>()->SetDoorColor({}, {});
  EXPECT_TRUE(header.Find("Door/Colours")->IsActive());
  // Choosing colours also has to take away the picture that was set before.
  EXPECT_FALSE(header.Find("Door")->GetComponent<Image>()->Sprite());
}

}  // namespace

}  // namespace vexmo::duel
