#pragma once
#include "shared_ui/events/ranking_view.h"
#include "shell/popup/message_popup.h"
#include "state/events/reversal.h"

namespace velmorine {

// Animates two players swapping places in a ranking, and can't be closed until the animation ends.
class ReversalPopup : public MessagePopup {
public:
    using Param = ReversalParam;
    static void Fields(auto& field) {
        using T = ReversalPopup;
        MessagePopup::Fields(field), field("anim", &T::anim), field("topItem", &T::topItem),
            field("bottomItem", &T::bottomItem);
    }

protected:
    void OnPopupDidStart() override;

private:
    host::Routine UnlockAfterAnimation();
    Ref<host::Clips> anim;
    Ref<RankingView> topItem, bottomItem;
};

}
