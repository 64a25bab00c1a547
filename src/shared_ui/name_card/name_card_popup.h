#pragma once
#include "shared_ui/name_card/name_card_view.h"
#include "shell/popup/popup.h"
#include "state/profile/name_card.h"

namespace velmorine {

// Shows another player's profile card, opened from a leaderboard.
class NameCardPopup : public Popup {
public:
    static constexpr auto layout = "Popup_NameCard";
    static constexpr int texts = 6037;
    using Param = NameCardParam;
    static void VisitFields(auto& visit) {
        Popup::VisitFields(visit), visit("nameCard", &NameCardPopup::nameCard),
            visit("nicknameText", &NameCardPopup::nicknameText);
        visit("commentText", &NameCardPopup::commentText);
    }

    void SetNamecard(const Param& param);  // can also be called while the popup is open

private:
    void OnPopupDidStart() override;
    Ref<NameCardView> nameCard;
    Ref<host::Text> nicknameText, commentText;
};

// Shows the name card of a player from a leaderboard, which is hidden in the meantime.
host::Routine ShowNameCard(Ref<Popup> ranking, User player, bool isSigned = false);

}
