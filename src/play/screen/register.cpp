/*
 * Registers the play screen's components by name, after running the registration of the widgets
 * and of play drawing.
 */
#include "widgets/register.h"

#include "host/layout/layout.h"
#include "play/screen/game_option_view.h"
#include "play/screen/ingame_auto_sync.h"
#include "play/screen/ingame_view.h"
#include "play/screen/play_intro.h"
#include "play/screen/play_keys.h"

namespace velmorine {

void RegisterPlayScreen() {
    using host::Register;
    RegisterWidgets(), RegisterPlayDrawing();
    // The strings are independent of the C++ names, so renaming a class doesn't change its
    // registered name.
    Register<IngameView>("IngameView"), Register<IngameAndroidEscape>("IngameAndroidEscape");
    Register<PlayIntro>("PlayIntro"), Register<PlayKeyNames>("PlayKeyNames");
    Register<GameOptionView>("GameOptionView");
    Register<IngameAutoSync>("IngameAutoSync"), Register<SyncNote>("SyncNote");
}

}
