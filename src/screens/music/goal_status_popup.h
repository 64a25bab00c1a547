#pragma once
#include "engine_ext/widgets/flow_title.h"
#include "screens/music/select/select_music_difficult_view.h"
#include "shell/popup/popup.h"
#include "state/music/music_goal_status_control.h"

namespace velmorine {

// How far the player has come with the goals of a song. After a play, what was newly reached is marked here.
class MusicGoalStatusPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Music_Goal_Status";
    enum class EVENT { Home, Help, RefreshInfo, Reward };
    struct Param : Popup::Param {
        std::string statusLabel;  // above the number of each goal
        MusicGoalStatusParam musicGoalStatusPresenterParam;
    };

    // One level of a track: what is to be reached, and what it brings.
    struct StatusData : View {
        Ref<host::RawImage> ItemIcon;
        Ref<host::Text> Quantity, Status_Label, Status_Value;
        Ref<host::Clips> ClearAnime;  // the mark that it is reached
        static void Fields(auto& f) {
            using T = StatusData;
            View::Fields(f), f("ItemIcon", &T::ItemIcon), f("Quantity", &T::Quantity);
            f("Status_Label", &T::Status_Label), f("Status_Value", &T::Status_Value), f("ClearAnime", &T::ClearAnime);
        }
    };
    // The player's score, combo or clears, and the four levels.
    struct ViewData : View {
        Ref<host::Text> Score;
        std::vector<Ref<StatusData>> Status;
        static void Fields(auto& f) { View::Fields(f), f("Score", &ViewData::Score), f("Status", &ViewData::Status); }
    };

    void SetDifficultStatus(Difficult difficulty);
    void ChangeDifficult(int index);
    void SetToggleCover(bool isOn);
    void CloseReward();  // all that there was is handed out: the player may leave
    static void Fields(auto& f) {
        using T = MusicGoalStatusPopup;
        Popup::Fields(f), f("musicAlbum", &T::musicAlbum), f("AlbumNamePanel", &T::AlbumNamePanel);
        f("albumName", &T::albumName), f("musicName", &T::musicName), f("DifficultToggle", &T::DifficultToggle);
        f("BackGround", &T::BackGround), f("HighScoreData", &T::HighScoreData), f("ComboData", &T::ComboData);
        f("ClearData", &T::ClearData), f("ToggleCover", &T::ToggleCover, true), f("OnToggle", &T::OnToggle);
        f("btnHome", &T::btnHome), f("OnHome", &T::Tell<EVENT::Home>), f("OnHelp", &T::Tell<EVENT::Help>);
    }

private:
    void OnPopupDidStart() override;
    void OnToggle(host::Toggle& toggle);
    void SetBtnCloseEnable(bool enable);
    template <EVENT event> void Tell() { DoEvent(event); }
    void ShowSong();
    host::Routine ShowRewards();

    struct Track;
    std::array<Track, 3> Tracks() const;

    Ref<host::RawImage> musicAlbum;
    Ref<host::SceneObject> AlbumNamePanel, ToggleCover;
    Ref<FlowTitle> albumName, musicName;
    Ref<host::Button> btnHome;
    std::vector<Ref<SelectMusicDifficultView>> DifficultToggle;  // these by difficulty
    std::vector<Ref<host::SceneObject>> BackGround;
    Ref<ViewData> HighScoreData, ComboData, ClearData;
    bool IsPlayEffectSound = false;
};

}
