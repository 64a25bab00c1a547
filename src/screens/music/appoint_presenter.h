#pragma once
#include "screens/music/appoint_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Opens a popup about the weekly league's song of the week.
class AppointMusicPresenter : public IPresenter {
public:
    // Opens the popup for a song. `themeCode` is the required card theme, or -1 if any card will do. Returns true if
    // the player goes on to the store or the song.
    static host::Async<bool> Show(AppointMusicPopup::PopupType type, int16_t songCode, int16_t themeCode);

private:
    host::Routine Run() override;
};

}
