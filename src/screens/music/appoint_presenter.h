#pragma once
#include "screens/music/appoint_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Tells of the league's song. OK: the player has gone to the store or to the song, and the scene there is open.
class AppointMusicPresenter : public IPresenter {
public:
    // Of any song; without a theme (-1) all cards may play it. True as above.
    static host::Async<bool> Show(AppointMusicPopup::PopupType type, int16_t music, int16_t theme);

private:
    host::Routine Run() override;
};

}
