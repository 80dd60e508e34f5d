/*
 * Mirrors the campaign JSON as nested plain structs, from the outer object down to the texts of
 * one language. Each struct has a Fields table that pairs a JSON key with the member holding its
 * value, and a struct used as a member brings its own table along. The values stay as raw as the
 * server sends them: units and locales are text, and pictures are names, so they differ in type
 * from CappingData, PacingData and AssetData.
 */
#pragma once

#include "engine/data/Fields.h"

namespace vexmo::ads {

// The custom JSON of a campaign's happening, as the server writes it.
struct HappeningCrossPromoData {
  struct Promoted {
    std::string gameId;
    float priority = 0;

    static constexpr auto Fields() {
      return FieldTable(Field("gameId", &Promoted::gameId), Field("priority", &Promoted::priority));
    }
  };

  struct Capping {
    bool active = false;
    uint16_t impressions = 0;
    // Text here, while CappingData holds a CappingTimeUnit, so it must be translated on the way
    // there.
    std::string timeUnit;

    static constexpr auto Fields() {
      return FieldTable(Field("active", &Capping::active), Field("impressions", &Capping::impressions),
                        Field("timeUnit", &Capping::timeUnit));
    }
  };

  struct Pacing {
    bool active = false;
    // A double here but a uint16_t in PacingData: a plain conversion turns 2.5 into 2, and
    // anything above 65535 doesn't fit.
    double minutes = 0;

    static constexpr auto Fields() {
      return FieldTable(Field("active", &Pacing::active), Field("minutes", &Pacing::minutes));
    }
  };

  struct Placement {
    std::string placementId;
    bool isActive = false;
    Capping capping;
    Pacing pacing;

    static constexpr auto Fields() {
      return FieldTable(Field("placementId", &Placement::placementId), Field("isActive", &Placement::isActive),
                        Field("capping", &Placement::capping), Field("pacing", &Placement::pacing));
    }
  };

  struct Placements {
    // The one unit type with a list of its own; Banner and Grid have no key here.
    std::vector<Placement> interstitial;

    static constexpr auto Fields() { return FieldTable(Field("interstitial", &Placements::interstitial)); }
  };

  struct LocalisedAsset {
    std::string locale;
    std::string overlayImage, creativeImage;  // names of the happening's resources
    std::string creativeTitle, creativeDescription, creativeCta;

    static constexpr auto Fields() {
      using A = LocalisedAsset;
      // The quoted names are the contract with the server. A member can be renamed freely, but
      // changing a key breaks the match with the JSON.
      return FieldTable(Field("locale", &A::locale), Field("overlayImage", &A::overlayImage),
                        Field("creativeImage", &A::creativeImage), Field("creativeTitle", &A::creativeTitle),
                        Field("creativeDescription", &A::creativeDescription), Field("creativeCta", &A::creativeCta));
    }
  };

  struct Creative {
    std::vector<std::string> placements;
    std::string adjustUrl;
    std::vector<LocalisedAsset> localisedAssets;

    static constexpr auto Fields() {
      return FieldTable(Field("placements", &Creative::placements), Field("adjustUrl", &Creative::adjustUrl),
                        Field("localisedAssets", &Creative::localisedAssets));
    }
  };

  struct Game {
    std::string gameId;
    // One Creative in spite of the plural name; the several placements and languages are lists
    // inside it.
    Creative interstitialCreatives;

    static constexpr auto Fields() {
      return FieldTable(Field("gameId", &Game::gameId), Field("interstitialCreatives", &Game::interstitialCreatives));
    }
  };

  struct Creatives {
    std::vector<Game> games;

    static constexpr auto Fields() { return FieldTable(Field("games", &Creatives::games)); }
  };

  struct Campaign {
    std::vector<Promoted> crossPromoteTo;
    Placements availablePlacements;
    Creatives campaignCreatives;

    static constexpr auto Fields() {
      return FieldTable(Field("crossPromoteTo", &Campaign::crossPromoteTo),
                        Field("availablePlacements", &Campaign::availablePlacements),
                        Field("campaignCreatives", &Campaign::campaignCreatives));
    }
  };

  // The top level of the JSON has this one key, so reading starts at the outer struct and not at
  // Campaign.
  Campaign campaign;

  static constexpr auto Fields() { return FieldTable(Field("campaign", &HappeningCrossPromoData::campaign)); }
};

}  // namespace vexmo::ads
