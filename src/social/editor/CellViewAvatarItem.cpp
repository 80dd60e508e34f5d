/*
 * Fills one cell with an item to choose and a rig that wears the row's preview with that item put
 * on.
 */
#include "social/editor/CellViewAvatarItem.h"

namespace vexmo::social {

void CellViewAvatarItem::Show(const AvatarItemRowCellData& row, size_t index) {
  const AvatarComponent& item = *row.Items[index];
  // The worn colour is kept, so a tap changes the item alone.
  const CosmeticComponentPublicData entry{row.Worn.tID, item.Name(), row.Worn.cID};
  Offer(item, item.Name(), row.Worn.iID == entry.iID, [chosen = row.CellSelected, entry] { chosen(entry); });
  // Counted over the page: with First 6, index 1 gives 7, spoken as 8.
  Describe(SpokenNameOfPart(row.Worn.tID.value_or("")), row.First + index);
  _exclamation->SetActive(item.IsNewProduct());

  CosmeticsAvatarPublicData preview = row.Preview;
  Add(preview, entry);
  _avatarRigged->EditorMode = true;
  _avatarRigged->SetAvatar(preview);
}

const Register<CellViewAvatarItem> registered;

}  // namespace vexmo::social
