/*
 * Declares the cell that offers one avatar item, adding a rigged preview and a mark for new
 * products to EditorChoice.
 */
#pragma once

#include "social/avatar/rig/AvatarRigged.h"
#include "social/editor/AvatarItemRowCellData.h"
#include "social/editor/EditorChoice.h"

namespace vexmo::social {

class CellViewAvatarItem : public EditorChoice {
 public:
  // The index counts within row.Items and must be below its size.
  void Show(const AvatarItemRowCellData& row, size_t index);

  static constexpr auto Fields() {
    return ExtendFields<EditorChoice>(Field("rig", &CellViewAvatarItem::_avatarRigged),
                                      Field("exclamation", &CellViewAvatarItem::_exclamation));
  }

 private:
  Ref<AvatarRigged> _avatarRigged;
  Ref<GameObject> _exclamation;
};

}  // namespace vexmo::social
