/*
 * Decides which cards count as new by comparing CardMap with the ids stored on the device.
 */
#include "basic/asset_path_control.h"
#include "foundation/event/broadcast_tunnel.h"
#include "foundation/file/file_control.h"
#include "state/cards/inventory_control.h"

#include <unordered_set>

namespace velmorine {

void InventoryControl::CardLoadSync() {
    if (!IsOpened) return;
    // If nothing can be loaded, the list is empty and every card counts as new.
    const auto storedIds = FileControl::Load<std::vector<int64_t>>(AssetPathControl::INVENTORY_CACHE_PATH)
                               .value_or(std::vector<int64_t>());
    const std::unordered_set<int64_t> seenIds(storedIds.begin(), storedIds.end());
    bool isAnyNew = false;
    // This only sets marks, so a card that is already marked stays new even if its id is stored.
    for (const CardRef& card : CardMap)
        if (!seenIds.contains(card->ObjectId())) card->IsNew = isAnyNew = true;
    IsNewMark.Set(isAnyNew);
}

void InventoryControl::CardSaveSync() {
    // After Close() the map is empty, and saving it would wipe the stored ids.
    if (!IsOpened) return;
    IsNewMark.Set(false);
    FileControl::Save(AssetPathControl::INVENTORY_CACHE_PATH, GetObjectIdList({CardMap.begin(), CardMap.end()}));
}

void InventoryControl::HideNewMark() {
    for (const CardRef& card : CardMap) card->IsNew = false;
    IsNewMark.Set(false);
}

void InventoryControl::CheckNewMark() { UpdateDisplayAlbumList(), UpdateDisplayUnitList(), CardLoadSync(); }

}
