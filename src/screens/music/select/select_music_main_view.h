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
        using T = SelectMusicMainView;
        View::VisitFields(visit), visit("difficultView", &T::difficultView),
            visit("musicListFrame", &T::musicListFrame);
        visit("musicListCell", &T::musicListCell), visit("musicListView", &T::musicListView);
        visit("extraExpView", &T::extraExpView), visit("bonus", &T::bonus), visit("toggleView", &T::toggleView);
        visit("headphoneEventSpeech", &T::headphoneEventSpeech), visit("albumImage", &T::albumImage);
        visit("changeAlbumImageButton", &T::changeAlbumImageButton), visit("DecisionButton", &T::DecisionButton);
        visit("LiveButton", &T::LiveButton), visit("MusicMissionButton", &T::MusicMissionButton);
        visit("lockButton", &T::lockButton), visit("NoMusicListMessage", &T::NoMusicListMessage);
        visit("albumCounts", &T::albumCounts), visit("OnModeToggle", &T::OnModeToggle);
        visit("playModeText", &T::playModeText, true), visit("movieModeText", &T::movieModeText, true);
        visit("OnClickMusicMissionButton", &T::RaiseEvent<TouchEvent::MusicGoalStatus>);
        visit("OnClickLiveViewButton", &T::RaiseEvent<TouchEvent::WatchLive>);
        visit("OnClickMusicListSortButton", &T::RaiseEvent<TouchEvent::Sort>);
        visit("OnClickStartButton", &T::RaiseEvent<TouchEvent::Start>);
        visit("OnClickChangeAlbumImageButton", &T::RaiseEvent<TouchEvent::ChangeAlbumImage>);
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
