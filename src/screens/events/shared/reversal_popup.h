#pragma once
#include "shared_ui/events/ranking_view.h"
#include "shell/popup/message_popup.h"
#include "state/events/reversal.h"

namespace velmorine {

// Two players change their places before the player's eyes. It can be closed when they have. A ranking that wants more
// derives from it.
class ReversalPopup : public MessagePopup {
public:
    using Param = ReversalParam;
    static void Fields(auto& f) {
        using T = ReversalPopup;
        MessagePopup::Fields(f), f("anim", &T::anim), f("topItem", &T::topItem), f("bottomItem", &T::bottomItem);
    }

protected:
    void OnPopupDidStart() override;

private:
    host::Routine Unlock();
    Ref<host::Clips> anim;
    Ref<RankingView> topItem, bottomItem;
};

}
