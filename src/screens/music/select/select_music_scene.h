#pragma once
#include "foundation/event/subscription.h"
#include "screens/music/select/covers.h"
#include "screens/music/select/music_preview_assist.h"
#include "screens/music/select/select_music_view.h"
#include "shell/scene/scene.h"
#include "state/account/tutorial_control.h"
#include "state/account/tutorial_help_control.h"
#include "state/music/select_music_control.h"

namespace velmorine {

// The song selection screen. In state `Main`, the player browses the songs. In `Info`, they view one song and start it.
class SelectMusicScene : public Scene {
public:
    enum class StateType { Main, Info, InstallCheck, GoToIngame };

private:
    using View = SelectMusicView;
    void OnPreload(std::function<void()> callback) override;
    void OnOpen() override;
    void OnClose() override;
    void OnLayout() override { Start(Enter()); }
    void OnAppResume() override;
    void OnUpdate() override;
    void OnBack() override;
    void BindViews();

    // Functions for the list of songs
    host::Routine Enter();
    host::Async<bool> LoadRecords();
    void EnterMain();
    void ReturnToMain();
    void RefreshMainView();
    void ShowLeagueRank();
    void ShowSongList();  // lists the songs that match the current filters
    const SelectMusicListCellView::Param* GetCellParam(int index);
    Song* HighlightedSong() const { return SelectMusicControl::GetDisplayData(SongListView().SelectedIndex()); }
    Song* SelectedSong() const { return MusicDataWrapper::GetData(GameControl::SelectedMusicCode); }
    bool TrySelectSong(const Song* song);  // also selects its album; false if `song` is null
    bool TrySelectHighlightedSong() { return TrySelectSong(HighlightedSong()); }
    void ChangeMusic();
    void ChangeDifficult(int difficult);
    void ChangeAlbumImage();
    host::Routine OpenSortPopup();
    host::Routine Unlock();  // lets the player unlock the selected song
    host::Routine ShowGoals();

    // Functions for the details of the selected song
    host::Routine OpenSong(int16_t songCode);
    void ShowInfo();
    void StopPreview();
    void SelectUnitPage(int page);
    void EditUnits();
    host::Routine ShowRanking();

    // Functions that start the selected song or its live video
    host::Routine StartSong();
    host::Async<bool> CheckStartConditions();
    host::Routine StartLiveVideo();
    host::Routine WatchLive();
    host::Routine InstallCheck();
    host::Routine GoToIngame();

    SelectMusicView& view() const { return static_cast<SelectMusicView&>(*SceneViewComponent); }
    SelectMusicListView& SongListView() const { return view().SelectMusicMain().MusicListView(); }
    bool IsIn(StateType state) const { return State() == int(state); }
    static void PlayBackgroundMusic();
    static void OpenHelp(TutorialHelpControl::STATE state);

    Covers covers_;
    MusicPreviewAssist preview_;
    SelectMusicListCellView::Param cellParam_;  // returned by GetCellParam()
    int16_t selectAlbumCode = -1;
    Difficult selectDiffcult{};
    // Index of the selected song in the list. If filters hide the song, the song that is now at this index is selected,
    // or the last one if the list has become too short.
    static inline int selectedIndex_ = 0;
    std::vector<Subscription> subscriptions_;
};

}
