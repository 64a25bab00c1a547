#pragma once
#include "engine_ext/widgets/flow_title.h"
#include "shell/popup/message_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Lets the player unlock a song with a ticket or diamonds, or go to an earlier song instead.
class MusicUnlockPopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_Music_Unlock";
    enum class TouchEvent { UseTicket, Previous };
    struct Param : MessagePopup::Param {
        std::string useTitle, ticketCount, nextMusicTitle;
    };
    void OnBack() override;
    static void VisitFields(auto& visit) {
        using Self = MusicUnlockPopup;
        MessagePopup::VisitFields(visit), visit("btnUse", &Self::btnUse), visit("ticketCount", &Self::ticketCount);
        visit("btnNextMusic", &Self::btnNextMusic), visit("nextMusicTitle", &Self::nextMusicTitle);
        visit("OnUse", &Self::OnUse), visit("OnNextMusic", &Self::OnNextMusic);
    }

private:
    void OnPopupDidStart() override;
    void OnUse() { PlaySound(PopupSoundType::Select), DoEvent(TouchEvent::UseTicket); }
    void OnNextMusic() { PlaySound(PopupSoundType::Select), DoEvent(TouchEvent::Previous); }

    Ref<ExpandButton> btnUse, btnNextMusic;
    Ref<host::Text> ticketCount;
    Ref<FlowTitle> nextMusicTitle;
};

// Lets the player unlock a song. The result is OK if the song was unlocked, and not OK if they want to go to an earlier
// song instead. If they dismiss the popup, there is no result.
class MusicUnlockPresenter : public IPresenter {
    host::Routine Run() override;
};

}
