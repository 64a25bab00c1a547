#pragma once
#include "shared_ui/name_card/name_card_view.h"
#include "shell/popup/popup.h"
#include "state/profile/name_card.h"

namespace velmorine {

// The card of another player, from a ranking.
class NameCardPopup : public Popup {
public:
    static constexpr auto layout = "Popup_NameCard";
    static constexpr int texts = 6037;
    using Param = NameCardParam;
    static void Fields(auto& f) {
        Popup::Fields(f), f("nameCard", &NameCardPopup::nameCard), f("nicknameText", &NameCardPopup::nicknameText);
        f("commentText", &NameCardPopup::commentText);
    }

    void SetNamecard(const Param& param);  // also while it is open

private:
    void OnPopupDidStart() override;
    Ref<NameCardView> nameCard;
    Ref<host::Text> nicknameText, commentText;
};

// What a touch on a player in a ranking leads to. The ranking is not seen meanwhile.
host::Routine ShowNameCard(Ref<Popup> ranking, User player, bool isSigned = false);

}
