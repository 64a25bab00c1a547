/*
 * Registers the live video popups, cells and presenters, and adds both popups to the showcase. The
 * showcase entries first pick a song that has several videos.
 */
#include "screens/music/live_video_register.h"

#include "host/layout/layout.h"
#include "play/loading/game_control.h"
#include "screens/music/live_video_popup.h"
#include "screens/music/live_video_watch_popup.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/showcase.h"

namespace velmorine {

using Presenter = PresenterFactory::Type;

// The loop doesn't stop at a match, so the last displayed song with at least two videos is
// selected. If there is none, the selected song stays the same. As a template, it gives each
// presenter its own function without arguments.
template <Presenter presenter> static void OpenForSongWithVideos() {
    for (const Song* song : MusicDataWrapper::DisplayList())
        if (song->LiveVideoDatas().size() > 1) GameControl::SelectedMusicCode = song->Code();
    PresenterFactory::Open(presenter);
}

void RegisterLiveVideos() {
    using host::Register;
    Register<LiveVideoPopup>("LiveVideoPopup"), Register<LiveVideoCellView>("LiveVideoCellView");
    Register<WatchLiveVideoPopup>("WatchLiveVideoPopup");
    Register<WatchLiveVideoCellView>("WatchLiveVideoCellView");
    PresenterFactory::Register<LiveVideoPresenter>(Presenter::LiveVideo);
    PresenterFactory::Register<WatchLiveVideoPresenter>(Presenter::WatchLiveVideo);
    Showcase::AddPopup("LiveVideo", &OpenForSongWithVideos<Presenter::LiveVideo>);
    Showcase::AddPopup("WatchLiveVideo", &OpenForSongWithVideos<Presenter::WatchLiveVideo>);
}

}
