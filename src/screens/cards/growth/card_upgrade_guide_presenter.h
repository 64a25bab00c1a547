#pragma once
#include "foundation/time/date_time.h"
#include "screens/cards/growth/card_upgrade_guide_popup.h"
#include "shell/presenter/presenter.h"
#include "state/cards/card.h"

namespace velmorine {

// At most once a day, lists cards at their maximum level, which can be upgraded, and opens the selected one in the
// inventory. Reports OK unless the player has selected a card.
class CardUpgradeGuidePresenter : public IPresenter {
public:
    static DateTime LastOpenTime();
    static void SetLastOpenTime(DateTime time);

private:
    struct Tab {
        CardGrade before, after;
        CardList cards;
    };
    host::Routine Run() override;
    bool IsValid();
    void SetTab(CardUpgradeGuidePopup::Param& param, int index);
    void OnCard(CardUpgradeGuidePopup& popup, int index);

    std::vector<Tab> tabs_;
    int tabIndex_ = 0;
};

}
