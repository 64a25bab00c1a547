#pragma once
#include "shared_ui/name_card/name_card_view.h"
#include "shell/popup/popup.h"
#include "state/profile/name_card.h"

namespace velmorine {

// Shows the name card of a player from a leaderboard.
class NameCardPopup : public Popup {
public:
    static constexpr auto layout = "Popup_NameCard";
    static constexpr int textId = 6037;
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

// Loads and shows a player's name card. The leaderboard is hidden while the name card is open.
host::Routine ShowNameCard(Ref<Popup> rankingPopup, User player, bool isSigned = false);

}
