#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "engine_ext/widgets/page_indicator_view.h"
#include "foundation/time/date_time.h"
#include "screens/music/select/album_count_view.h"
#include "screens/music/select/headphone_event.h"
#include "screens/music/select/select_music_difficult_view.h"
#include "screens/music/select/select_music_list_view.h"
#include "screens/music/select/unit_bonus_view.h"
#include "shared_ui/events/game_event_extra_exp_view.h"

namespace velmorine {

// The song list, with a large view of the selected song.
class SelectMusicMainView : public View {
public:
    enum class TouchEvent { MusicGoalStatus, WatchLive, Sort, Start, ChangeAlbumImage };

    struct Param {
        int selectedUnitIndex = 0, unitCount = 0;
        bool isHeadphoneEvent = false;  // whether to show that an event changes the song price until `closeTime`
        DateTime closeTime;
        AlbumCountView::Param album;
    };
    void Refresh(const Param& param);

    using SongParam = SelectMusicListCellView::Param;
    void ChangeMusic(const SongParam& song, std::shared_ptr<host::Texture> albumImage, bool hasMoreImages);
    // `isOn` enables the "Choose", video and goal buttons; `isLocked` replaces "Choose" with the unlock button.
    void ViewButton(bool isOn, bool isLocked);
    void ViewNoMusicListMessage(bool isOn);  // shows or hides the message for an empty song list
    void UpdateAlbumImage(std::shared_ptr<host::Texture> image);
    // Switches between playing songs and watching live videos (concert recordings).
    void OnModeToggle(host::Toggle& toggle);
    void ChangeMode();  // updates the view after GameControl::PlayMode has changed

    SelectMusicListView& MusicListView() const { return *musicListView; }
    GameEventExtraExpView& ExtraExpView() const { return *extraExpView; }
    std::vector<Ref<SelectMusicDifficultView>> difficultView;  // indexed by difficulty
    std::vector<Ref<host::SceneObject>> musicListFrame;        // indexed by difficulty

    void Update() override;
    static void VisitFields(auto& visit) {
        using Self = SelectMusicMainView;
        View::VisitFields(visit), visit("difficultView", &Self::difficultView),
            visit("musicListFrame", &Self::musicListFrame);
        visit("musicListCell", &Self::musicListCell), visit("musicListView", &Self::musicListView);
        visit("extraExpView", &Self::extraExpView), visit("bonus", &Self::bonus);
        visit("toggleView", &Self::toggleView), visit("headphoneEventSpeech", &Self::headphoneEventSpeech);
        visit("albumImage", &Self::albumImage), visit("changeAlbumImageButton", &Self::changeAlbumImageButton);
        visit("DecisionButton", &Self::DecisionButton), visit("LiveButton", &Self::LiveButton);
        visit("MusicMissionButton", &Self::MusicMissionButton), visit("lockButton", &Self::lockButton);
        visit("NoMusicListMessage", &Self::NoMusicListMessage), visit("albumCounts", &Self::albumCounts);
        visit("OnModeToggle", &Self::OnModeToggle), visit("playModeText", &Self::playModeText, true);
        visit("movieModeText", &Self::movieModeText, true);
        visit("OnClickMusicMissionButton", &Self::RaiseEvent<TouchEvent::MusicGoalStatus>);
        visit("OnClickLiveViewButton", &Self::RaiseEvent<TouchEvent::WatchLive>);
        visit("OnClickMusicListSortButton", &Self::RaiseEvent<TouchEvent::Sort>);
        visit("OnClickStartButton", &Self::RaiseEvent<TouchEvent::Start>);
        visit("OnClickChangeAlbumImageButton", &Self::RaiseEvent<TouchEvent::ChangeAlbumImage>);
    }

private:
    template <TouchEvent event> void RaiseEvent() { DoEvent(event); }

    Ref<SelectMusicListCellView> musicListCell;
    Ref<SelectMusicListView> musicListView;
    Ref<GameEventExtraExpView> extraExpView;
    Ref<UnitBonusView> bonus;
    Ref<AlbumCountView> albumCounts;
    Ref<host::Text> playModeText, movieModeText;  // labels of the mode toggles
    Ref<host::SceneObject> NoMusicListMessage;
    Ref<PageIndicatorView> toggleView;
    Ref<HeadphoneEvent> headphoneEventSpeech;
    Ref<host::RawImage> albumImage;
    Ref<host::Button> changeAlbumImageButton, DecisionButton, LiveButton, MusicMissionButton, lockButton;

    bool isHeadphoneEvent_ = false;
    DateTime closeTime_;
    SongParam song_;  // the song in the large view
};

}
