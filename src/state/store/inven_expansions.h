#pragma once
#include "masterdata/tables/table_view.h"
#include "records/asset/stores.h"
#include "state/store/store_product.h"

namespace velmorine {

// More room for cards, as the store sells it.
struct InvenExpansion : StoreProduct<CardInvenExpandStoreData> {
    using StoreProduct::StoreProduct;
};

class CardInvenExpandStoreDataWrapper : public TableView<CardInvenExpandStoreData, InvenExpansion> {
public:
    static std::vector<Data*> GetDatas(int expandCount);  // for who has expanded so often, at any time; empty: no more
};

struct InventoryExpandParam {  // PresenterFactory::Type::InventoryExpand. OK: the player wants to buy diamonds for it
    enum class StateType { Inventory, GameStart, CardPack };
    StateType type{};  // where there was no room
};

}
