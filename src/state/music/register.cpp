#include "state/register.h"

#include "masterdata/contents_registry.h"
#include "masterdata/download/resource_download.h"
#include "state/music/songs.h"

namespace velmorine {

void RegisterMusicState() {
    ContentsRegistry::Add<AlbumDataWrapper, LiveVideoDataWrapper, MusicGoalDataWrapper, MusicDataWrapper>();
    ResourceDownloadPresenter::GetNeedDownloadMusicData = &MusicDataWrapper::GetNeedDownloadMusicData;
}

}
