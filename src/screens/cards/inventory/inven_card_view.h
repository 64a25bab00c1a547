#pragma once
#include "shared_ui/cards/card_small_view.h"

namespace velmorine {

// A card in the inventory's lists, with its marks. Its object's tag is its index; a tap tells whether it was a long
// one.
class InvenCardView : public View {
public:
    enum class MarkType { New, Lock, Favorite, Equip, None };
    struct Param {
        std::string artistName;                         // in an empty place
        std::optional<CardSmallView::Param> cardParam;  // none: the place is empty
        bool isNew = false, isLock = false, isEquip = false, isFavorite = false;
        bool useLight = false, isSelected = false;
    };
    using Source = std::function<std::optional<Param>(int index)>;  // none: there is no such place
    using OnClick = std::function<void(int index, bool isLongTap)>;
};

}
