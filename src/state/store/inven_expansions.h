#pragma once
#include "masterdata/tables/table_view.h"
#include "records/asset/stores.h"
#include "state/store/store_product.h"

namespace velmorine {

// An expansion of the card inventory that players can buy.
struct InvenExpansion : StoreProduct<CardInvenExpandStoreData> {
    using StoreProduct::StoreProduct;
};

class CardInvenExpandStoreDataWrapper : public TableView<CardInvenExpandStoreData, InvenExpansion> {
public:
    // Returns the offers for players who have already bought `expandCount` slots.
    static std::vector<Data*> GetDatas(int expandCount);
};

// For PresenterFactory::Type::InventoryExpand, which returns OK if the player wants to buy diamonds first.
struct InventoryExpandParam {
    enum class StateType { Inventory, GameStart, CardPack };
    StateType type{};  // what the player was doing when the popup opened
};

}
