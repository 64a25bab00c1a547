#pragma once
#include "shared_ui/events/ranking_view.h"
#include "shell/popup/message_popup.h"
#include "state/events/reversal.h"

namespace velmorine {

// Shows how two players swap places in a ranking. The popup can't be closed until the animation has ended. Some
// rankings derive from it to show more.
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
    host::Routine Unlock();
    Ref<host::Clips> anim;
    Ref<RankingView> topItem, bottomItem;
};

}
