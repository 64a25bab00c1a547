#pragma once
#include "screens/cards/inventory/inven_status_view.h"
#include "shared_ui/cards/card_ability_view.h"

namespace velmorine {

// All about one card, and what can be done with it.
class InvenInfoView : public View {
public:
    enum class EventType { Detail, Favorite, Lock, Levelup, Upgrade, Equip, Unequip, Benefit };
    struct Param {
        bool isEmpty = false, isFavorite = false, isLock = false, isEquip = false, isMaxLevel = false;
        std::string albumName;
        WWWFile::DownloadPath albumPath;
        InvenStatusView::Param statusParam;
        CardAbilityView::Param abilityParam;
        std::string notice, upgradeText, levelupText, benefitText, unequipText, equipText, skillText, skillInfo;
        bool isOpenProbabilityEvent = false, isOpenDiscountEvent = false, isNewBenefit = false;
    };
    void Refresh(const Param& param);
    void ShowLayout();
    void HideLayout();
};

}
