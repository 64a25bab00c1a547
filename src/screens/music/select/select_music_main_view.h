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
        int unit = 0, units = 0;        // index of the selected unit, and number of units
        bool isHeadphoneEvent = false;  // an event changes the price until `closeTime`
        DateTime closeTime;
        AlbumCountView::Param album;
    };
    void Refresh(const Param& param);

    using Cell = SelectMusicListCellView::Param;
    void ChangeMusic(const Cell& song, std::shared_ptr<host::Texture> albumImage, bool hasMoreImages);
    // `isOn` enables the buttons. `isLocked` shows a lock instead of the start button.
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
    static void Fields(auto& field) {
        using T = SelectMusicMainView;
        View::Fields(field), field("difficultView", &T::difficultView), field("musicListFrame", &T::musicListFrame);
        field("musicListCell", &T::musicListCell), field("musicListView", &T::musicListView);
        field("extraExpView", &T::extraExpView), field("bonus", &T::bonus), field("toggleView", &T::toggleView);
        field("headphoneEventSpeech", &T::headphoneEventSpeech), field("albumImage", &T::albumImage);
        field("changeAlbumImageButton", &T::changeAlbumImageButton), field("DecisionButton", &T::DecisionButton);
        field("LiveButton", &T::LiveButton), field("MusicMissionButton", &T::MusicMissionButton);
        field("lockButton", &T::lockButton), field("NoMusicListMessage", &T::NoMusicListMessage);
        field("albumCounts", &T::albumCounts), field("OnModeToggle", &T::OnModeToggle);
        field("playModeText", &T::playModeText, true), field("movieModeText", &T::movieModeText, true);
        field("OnClickMusicMissionButton", &T::RaiseEvent<TouchEvent::MusicGoalStatus>);
        field("OnClickLiveViewButton", &T::RaiseEvent<TouchEvent::WatchLive>);
        field("OnClickMusicListSortButton", &T::RaiseEvent<TouchEvent::Sort>);
        field("OnClickStartButton", &T::RaiseEvent<TouchEvent::Start>);
        field("OnClickChangeAlbumImageButton", &T::RaiseEvent<TouchEvent::ChangeAlbumImage>);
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
