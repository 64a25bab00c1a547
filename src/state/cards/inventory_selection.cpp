/*
 * Stores the selected album and unit by code or id and translates them to positions in the display
 * lists. A selection that cannot be shown is replaced by the first entry.
 */
#include "foundation/preferences.h"
#include "foundation/text/parse_integer.h"
#include "state/cards/inventory_control.h"

namespace velmorine {

using Inventory = InventoryControl;
static constexpr const char *selectedAlbumKey = "inven_selected_album", *selectedUnitKey = "inven_selected_unit";

int16_t Inventory::SelectedAlbumCode() {
    const auto code = int16_t(Preferences::GetInt(selectedAlbumKey, -1));
    // -1 stands for no stored selection. It is returned only if there is no album to fall back on.
    return code != -1 || DisplayAlbumList.empty() ? code : DisplayAlbumList[0]->Data->Code();
}
void Inventory::SelectAlbumCode(int16_t code) { Preferences::SetInt(selectedAlbumKey, code); }

int Inventory::SelectedAlbumIndex() {
    const Album* album = GetAlbum(SelectedAlbumCode());
    const bool isShown = album && album->IsDisplayed(TimeControl::CurrentTime());
    // The list may be older than the availability check above, so the position is checked too.
    if (isShown && size_t(album->DisplayIndex) < DisplayAlbumList.size()) return album->DisplayIndex;
    SelectAlbumIndex(0);
    return 0;
}
void Inventory::SelectAlbumIndex(int index) {
    if (size_t(index) < DisplayAlbumList.size()) SelectAlbumCode(DisplayAlbumList[index]->Data->Code());
}
Album* Inventory::SelectedAlbum() {
    // The test for an empty list is essential, because SelectedAlbumIndex() returns 0 even then.
    return DisplayAlbumList.empty() ? nullptr : DisplayAlbumList[SelectedAlbumIndex()];
}

int64_t Inventory::SelectedUnitCode() {
    const int64_t id = ParseInteger<int64_t>(Preferences::GetText(selectedUnitKey)).value_or(-1);
    return id != -1 || DisplayUnitList.empty() ? id : DisplayUnitList[0].ObjectId();
}
void Inventory::SelectUnitCode(int64_t id) { Preferences::SetText(selectedUnitKey, std::to_string(id)); }

int Inventory::SelectedUnitIndex() {
    const Unit* unit = GetUnit(SelectedUnitCode());
    // Uses the unit number as a position in DisplayUnitList, which is right only while the numbers
    // run from 0 without gaps.
    if (unit && GetUnitByNumber(unit->unitNo())) return unit->unitNo();
    SelectUnitIndex(0);
    return 0;
}
void Inventory::SelectUnitIndex(int index) {
    if (const Unit* unit = GetUnitByNumber(index)) SelectUnitCode(unit->ObjectId());
}
Unit* Inventory::SelectedUnit() { return GetUnitByNumber(SelectedUnitIndex()); }

}
