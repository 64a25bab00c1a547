/*
 * Connects the music state to the rest of the program, where it registers tables, a source of
 * files to download and account callbacks.
 */
#include "state/register.h"

#include "masterdata/contents_registry.h"
#include "masterdata/download/resource_download.h"
#include "masterdata/player/user_control.h"
#include "state/music/music_goal_status_control.h"
#include "state/music/music_ranking_control.h"
#include "state/music/select_music_control.h"

namespace velmorine {
namespace {

struct SongSelection {  // the song selection screen calls Open() itself, so only Close() is registered
    static void Close() { SelectMusicControl::Close(); }
};

}

void RegisterMusicState() {
    ContentsRegistry::Add<AlbumDataWrapper, LiveVideoDataWrapper, MusicGoalDataWrapper, MusicDataWrapper,
                          SongSelection>();
    ResourceDownloadPresenter::GetNeedDownloadMusicData = &MusicDataWrapper::GetNeedDownloadMusicData;
    // The song selection screen opens its own state, but rankings follow the account, so both
    // callbacks are needed here. MusicGoalStatusControl below registers only a close callback.
    UserControl::AddAccountCallbacks({.open = &MusicRankingControl::Open, .close = &MusicRankingControl::Close});
    UserControl::AddAccountCallbacks({.close = &MusicGoalStatusControl::Close});
}

}
