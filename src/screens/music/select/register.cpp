/*
 * Makes the views, the scene and the sort popup of song selection known to the shared registries,
 * each under a string or an enum value. It also adds showcase entries that open the scene, its
 * song details or the popup directly.
 */
#include "screens/music/select/register.h"

#include "host/layout/layout.h"
#include "screens/music/select/album_carousel.h"
#include "screens/music/select/album_count_view.h"
#include "screens/music/select/music_list_sort_popup.h"
#include "screens/music/select/select_music_scene.h"
#include "screens/music/select/select_music_unit_cell_view.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/scene/scene_control.h"
#include "shell/showcase.h"
#include "state/music/select_music_control.h"

namespace velmorine {

void RegisterSelectMusic() {
    using host::Register;
    // Each string is the key for its type and is independent of the C++ name, so renaming a class
    // leaves its key unchanged.
    Register<SelectMusicView>("SelectMusicView"), Register<SelectMusicMainView>("SelectMusicMainView");
    Register<SelectMusicListView>("SelectMusicListView"), Register<SelectMusicInfoView>("SelectMusicInfoView");
    Register<SelectMusicListCellView>("SelectMusicListCellView"), Register<Star>("Star");
    Register<SelectMusicDifficultView>("SelectMusicDifficultView"), Register<RecordView>("RecordView");
    Register<SelectMusicUnitCellView>("SelectMusicUnitCellView"), Register<UnitBonusView>("UnitBonusView");
    Register<HeadphoneEvent>("HeadphoneEvent"), Register<LightView>("LightView");
    Register<CarouselAlbumScrollView>("CarouselAlbumScrollView");
    Register<SelectMusicAlbumCellView>("SelectMusicAlbumCellView"), Register<AlbumCountView>("AlbumCountView");
    Register<SelectMusicCardView>("SelectMusicCardView");
    Register<SelectMusicEmptyCardView>("SelectMusicEmptyCardView");
    SceneControl::Register<SelectMusicScene>(SCENE_TYPE::SelectMusic);
    Showcase::AddScene(SCENE_TYPE::SelectMusic);
    // Opens the same scene as the entry above, but sets the flag first so that it is already set
    // when the scene starts to open.
    Showcase::scenes["SongInfo"] = [] {
        SelectMusicControl::ForcedSelectMusicInfo = true;
        SceneControl::OpenScene(SCENE_TYPE::SelectMusic);
    };
    Register<MusicListSortPopup>("MusicListSortPopup");
    // The showcase entry below opens the popup by this same enum value, so the two must match.
    PresenterFactory::Register<MusicListSortPresenter>(PresenterFactory::Type::SortMusicList);
    Showcase::AddPopup("SortMusicList", [] { PresenterFactory::Open(PresenterFactory::Type::SortMusicList); });
}

}
