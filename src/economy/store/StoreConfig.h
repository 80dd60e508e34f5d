/*
 * Describes the shop as plain data: the currencies with their products, and a layout made of
 * product groups and sections. StoreConfig is the root, and the other structs nest inside it. Each
 * struct has a Fields table that pairs a name in the data with a member, so a member missing there
 * is not part of what is read or written.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "backend/VantorConfig.h"

namespace vexmo::economy {

enum class CurrencyKind { Wallet };  // the server may name others, which have no balance here

struct CurrencyConfig {
  // Inside the struct the member hides the type of the same name, so the type is written with its
  // namespace.
  backend::CurrencyId CurrencyId{};
  CurrencyKind CurrencyType = CurrencyKind::Wallet;
  std::string ProductId;

  static constexpr auto Fields() {
    using C = CurrencyConfig;
    // The strings are the names in the data and have to stay as the server writes them, even when
    // a member is renamed.
    return FieldTable(Field("CurrencyId", &C::CurrencyId), Field("CurrencyType", &C::CurrencyType),
                      Field("ProductId", &C::ProductId));
  }
};

// What ends in "Loca" is the key of a term.
struct SectionData {
  // ShopHelper::FindSection compares this with the ShopSection of a currency, so a section with
  // another spelling isn't found.
  std::string Id;
  backend::CurrencyId CurrencyId{};
  bool IsCurrencyBar = false;
  std::string StoreHeaderLoca;
  std::string CurrencyLoca;
  std::vector<std::string> DescriptionLocas;
  std::string IconPath;
  bool UseShineEffect = false;

  static constexpr auto Fields() {
    using S = SectionData;
    return FieldTable(Field("Id", &S::Id), Field("CurrencyId", &S::CurrencyId),
                      Field("IsCurrencyBar", &S::IsCurrencyBar), Field("StoreHeaderLoca", &S::StoreHeaderLoca),
                      Field("CurrencyLoca", &S::CurrencyLoca), Field("DescriptionLocas", &S::DescriptionLocas),
                      Field("IconPath", &S::IconPath), Field("UseShineEffect", &S::UseShineEffect));
  }
};

struct ProductLayoutData {
  std::string Id;  // the product's name in the catalogue
  std::string Icon;
  // A new one starts at 1, whereas a BundleProductConfig starts at 0.
  float IconScale = 1;
  bool UseShineEffect = false;

  static constexpr auto Fields() {
    using P = ProductLayoutData;
    return FieldTable(Field("Id", &P::Id), Field("Icon", &P::Icon), Field("IconScale", &P::IconScale),
                      Field("UseShineEffect", &P::UseShineEffect));
  }
};

// Single and Dynamic give each product a row; the others give one row of two or three.
enum class GroupLayoutType { Single, Double, Triple, Dynamic };

struct StoreLayoutGroup {
  std::string SectionName;
  GroupLayoutType SectionLayoutType = GroupLayoutType::Single;
  std::vector<ProductLayoutData> ProductLayouts;
  int AddedSpaceTop = 0;
  int AddedSpaceBottom = 0;

  static constexpr auto Fields() {
    using G = StoreLayoutGroup;
    return FieldTable(Field("SectionName", &G::SectionName), Field("SectionLayoutType", &G::SectionLayoutType),
                      Field("ProductLayouts", &G::ProductLayouts), Field("AddedSpaceTop", &G::AddedSpaceTop),
                      Field("AddedSpaceBottom", &G::AddedSpaceBottom));
  }
};

struct StoreLayout {
  std::vector<StoreLayoutGroup> LayoutGroups;
  std::vector<SectionData> Sections;

  static constexpr auto Fields() {
    return FieldTable(Field("LayoutGroups", &StoreLayout::LayoutGroups), Field("Sections", &StoreLayout::Sections));
  }
};

// The shop as the server describes it.
struct StoreConfig {
  // A constant beside the data; it is not in Fields.
  static constexpr const char* key = "DynamicStoreConfig";

  std::vector<CurrencyConfig> currencies;
  // Starts as an empty layout rather than none. A reader has to expect both: without a layout
  // there is nothing to look through, and in an empty one a search for a section finds nothing.
  std::optional<economy::StoreLayout> StoreLayout = economy::StoreLayout();

  static constexpr auto Fields() {
    return FieldTable(Field("currencies", &StoreConfig::currencies), Field("StoreLayout", &StoreConfig::StoreLayout));
  }
};

}  // namespace vexmo::economy
