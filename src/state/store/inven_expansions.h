#pragma once
#include "masterdata/tables/table_view.h"
#include "records/asset/stores.h"

namespace velmorine {

// More room for cards, as the store sells it.
struct InvenExpansion {
    explicit InvenExpansion(const CardInvenExpandStoreData& data) : data(data) {}
    const CardInvenExpandStoreData& data;
    ItemCategory PaymentType() const;
};

class CardInvenExpandStoreDataWrapper : public TableView<CardInvenExpandStoreData, InvenExpansion> {
public:
    static std::vector<Data*> GetDatas(int expandCount);  // for who has expanded so often; empty: no more
};

struct InventoryExpandParam {  // PresenterFactory::Type::InventoryExpand. OK: the player wants to buy diamonds for it
    enum class StateType { Inventory, GameStart, CardPack };
    StateType type{};  // where there was no room
};

}
