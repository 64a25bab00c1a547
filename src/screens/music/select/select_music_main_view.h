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

// The list of songs, with a large view of the selected one.
class SelectMusicMainView : public View {
public:
    enum class TouchEvent { MusicGoalStatus, WatchLive, Sort, Start, ChangeAlbumImage };

    struct Param {
        int unit = 0, units = 0;        // index of the selected unit, and the number of units
        bool isHeadphoneEvent = false;  // an event changes the price until `closeTime`
        DateTime closeTime;
        AlbumCountView::Param album;
    };
    void Refresh(const Param& param);

    using Cell = SelectMusicListCellView::Param;
    void ChangeMusic(const Cell& song, std::shared_ptr<host::Texture> albumImage, bool hasMoreImages);
    // `isOn` enables the buttons for the selected song. `isLocked` replaces the start button with a lock.
    void ViewButton(bool isOn, bool isLocked);
    void ViewNoMusicListMessage(bool isOn);  // for an empty list
    void UpdateAlbumImage(std::shared_ptr<host::Texture> image);
    // For layouts with toggles named "PlayMode" and "MovieMode", which switch between playing songs and watching live
    // videos.
    void OnModeToggle(host::Toggle& toggle);
    void ChangeMode();  // updates this view for the current GameControl::PlayMode

    SelectMusicListView& MusicListView() const { return *musicListView; }
    GameEventExtraExpView& ExtraExpView() const { return *extraExpView; }
    std::vector<Ref<SelectMusicDifficultView>> difficultView;  // by difficulty
    std::vector<Ref<host::SceneObject>> musicListFrame;        // by difficulty

    void Update() override;
    static void Fields(auto& f) {
        using T = SelectMusicMainView;
        View::Fields(f), f("difficultView", &T::difficultView), f("musicListFrame", &T::musicListFrame);
        f("musicListCell", &T::musicListCell), f("musicListView", &T::musicListView);
        f("extraExpView", &T::extraExpView), f("bonus", &T::bonus), f("toggleView", &T::toggleView);
        f("headphoneEventSpeech", &T::headphoneEventSpeech), f("albumImage", &T::albumImage);
        f("changeAlbumImageButton", &T::changeAlbumImageButton), f("DecisionButton", &T::DecisionButton);
        f("LiveButton", &T::LiveButton), f("MusicMissionButton", &T::MusicMissionButton);
        f("lockButton", &T::lockButton), f("NoMusicListMessage", &T::NoMusicListMessage);
        f("albumCounts", &T::albumCounts), f("OnModeToggle", &T::OnModeToggle);
        f("playModeText", &T::playModeText, true), f("movieModeText", &T::movieModeText, true);
        f("OnClickMusicMissionButton", &T::RaiseEvent<TouchEvent::MusicGoalStatus>);
        f("OnClickLiveViewButton", &T::RaiseEvent<TouchEvent::WatchLive>);
        f("OnClickMusicListSortButton", &T::RaiseEvent<TouchEvent::Sort>);
        f("OnClickStartButton", &T::RaiseEvent<TouchEvent::Start>);
        f("OnClickChangeAlbumImageButton", &T::RaiseEvent<TouchEvent::ChangeAlbumImage>);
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
    Cell song_;  // the song in the large view
};

}
