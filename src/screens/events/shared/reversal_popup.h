#pragma once
#include "shared_ui/events/ranking_view.h"
#include "shell/popup/message_popup.h"
#include "state/events/reversal.h"

namespace velmorine {

// Animates two players swapping places in a ranking. Can't be closed until the animation ends.
class ReversalPopup : public MessagePopup {
public:
    using Param = ReversalParam;
    static void VisitFields(auto& visit) {
        using Self = ReversalPopup;
        MessagePopup::VisitFields(visit), visit("anim", &Self::anim), visit("topItem", &Self::topItem),
            visit("bottomItem", &Self::bottomItem);
    }

protected:
    void OnPopupDidStart() override;

private:
    host::Routine UnlockAfterAnimation();
    Ref<host::Clips> anim;
    Ref<RankingView> topItem, bottomItem;
};

}
