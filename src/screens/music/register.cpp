/*
 * Registers the music screens and adds two entries to the showcase. RegisterMusicScreens() first
 * calls the registration functions for song selection, live videos and challenges, then registers
 * the unlock popup and two presenters itself.
 */
#include "screens/register.h"

#include "engine_ext/coroutine_task_manager.h"
#include "host/layout/layout.h"
#include "screens/music/challenge_register.h"
#include "screens/music/install_presenter.h"
#include "screens/music/live_video_register.h"
#include "screens/music/select/register.h"
#include "screens/music/unlock_popup.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/showcase.h"
#include "state/music/music_goal_status_control.h"
#include "state/music/songs.h"

namespace velmorine {
namespace {

using Presenter = PresenterFactory::Type;

void ShowUnlockPopup() {
    MusicUnlockParam param;
    // Each locked song overwrites the code, so the last one in the list is selected. If none is
    // locked, the param keeps its default.
    for (const Song* song : MusicDataWrapper::DisplayList())
        if (song->data.isLocked) param.selectedCode = song->Code();
    PresenterFactory::Open(Presenter::MusicUnlock, param);
}

}

void RegisterMusicScreens() {
    RegisterSelectMusic();
    RegisterLiveVideos();
    RegisterChallenges();
    host::Register<MusicUnlockPopup>("MusicUnlockPopup");
    PresenterFactory::Register<MusicUnlockPresenter>(Presenter::MusicUnlock);
    PresenterFactory::Register<InstallMusicPresenter>(Presenter::InstallMusic);
    Showcase::AddPopup("MusicUnlock", &ShowUnlockPopup);
    // The task manager runs the coroutine, because this plain callback can't await it.
    Showcase::AddPopup("GaugeFailed", [] { CoroutineTaskManager::AddTask(InstallMusicPresenter::ShowInstallError()); });
}

}
