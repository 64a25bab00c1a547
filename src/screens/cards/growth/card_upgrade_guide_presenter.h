#pragma once
#include "foundation/time/date_time.h"
#include "screens/cards/growth/card_upgrade_guide_popup.h"
#include "shell/presenter/presenter.h"
#include "state/cards/card.h"

namespace velmorine {

// Suggests cards to upgrade, at most once a day. Clicking a card opens it in the inventory.
class CardUpgradeGuidePresenter : public IPresenter {
public:
    static DateTime LastOpenTime();
    static void SetLastOpenTime(DateTime time);

private:
    struct Tab {
        CardGrade gradeBefore, gradeAfter;
        CardList cards;
    };
    host::Routine Run() override;
    bool IsValid();
    void SetTab(CardUpgradeGuidePopup::Param& param, int tabIndex);
    void OnCard(CardUpgradeGuidePopup& popup, int cardIndex);

    std::vector<Tab> tabs_;
    int tabIndex_ = 0;
};

}
