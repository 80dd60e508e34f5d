/*
 * Finds the cell for a record by the record's exact type, then by its identifier, and reports when
 * none fits.
 */
#include "ui/lists/ScrollerCellSource.h"

#include "platform/CrashReporter.h"

namespace vexmo::ui {

ListCell* ScrollerCellSource::GetTemplate(const ICellData& cellData) const {
  const std::string& id = cellData.GetUniqueId();
  ListCell* fallback = nullptr;
  for (const Ref<ListCell>& cell : _source) {
    const auto* view = dynamic_cast<const ICellViewWithData*>(cell.Get());
    if (!view || view->DataType() != typeid(cellData)) continue;
    if (id.empty() || view->GetUniqueId() == id) return cell;
    // No match by identifier yet; the last cell of the type wins. An id of b among cells a and c
    // gives c, with a warning.
    fallback = cell;
  }
  if (!fallback)
    ReportMissing(typeid(cellData));
  else if (!fallback->CellIdentifier.empty())  // it was made for another record
    Log::Warning("{} names no cell with the identifier {}: {} is shown", Name(), id, fallback->Object().Name);
  return fallback;
}

void ScrollerCellSource::ReportMissing(const std::type_info& type) const {
  platform::CrashReporter::Get().Log(fmt::format("{}: no cell template was found for {}", Name(), TypeName(type)));
}

const Register<ScrollerCellSource> registered;

}  // namespace vexmo::ui
