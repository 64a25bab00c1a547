#pragma once
#include "engine_ext/widgets/flow_title.h"
#include "screens/music/select/select_music_difficult_view.h"
#include "shell/popup/popup.h"
#include "state/music/music_goal_status_control.h"

namespace velmorine {

// Shows the player's progress towards a song's goals. After the song has been played, marks newly reached goals.
class MusicGoalStatusPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Music_Goal_Status";
    enum class EVENT { Home, Help, RefreshInfo, Reward };
    struct Param : Popup::Param {
        std::string statusLabel;  // shown above the value of each goal
        MusicGoalStatusParam musicGoalStatusPresenterParam;
    };

    // One level of a goal, with its target value and reward.
    struct StatusData : View {
        Ref<host::RawImage> ItemIcon;
        Ref<host::Text> Quantity, Status_Label, Status_Value;
        Ref<host::Clips> ClearAnime;  // marks a level that has been reached
        static void Fields(auto& field) {
            using T = StatusData;
            View::Fields(field), field("ItemIcon", &T::ItemIcon), field("Quantity", &T::Quantity);
            field("Status_Label", &T::Status_Label), field("Status_Value", &T::Status_Value),
                field("ClearAnime", &T::ClearAnime);
        }
    };
    // A type of goal (score, combo or clears), with the player's value and its four levels.
    struct ViewData : View {
        Ref<host::Text> Score;
        std::vector<Ref<StatusData>> Status;
        static void Fields(auto& field) {
            View::Fields(field), field("Score", &ViewData::Score), field("Status", &ViewData::Status);
        }
    };

    void SetDifficultStatus(Difficult difficulty);
    void ChangeDifficult(int index);
    void SetToggleCover(bool isOn);
    void CloseReward();  // enables the close button again after all rewards have been delivered
    static void Fields(auto& field) {
        using T = MusicGoalStatusPopup;
        Popup::Fields(field), field("musicAlbum", &T::musicAlbum), field("AlbumNamePanel", &T::AlbumNamePanel);
        field("albumName", &T::albumName), field("musicName", &T::musicName),
            field("DifficultToggle", &T::DifficultToggle);
        field("BackGround", &T::BackGround), field("HighScoreData", &T::HighScoreData),
            field("ComboData", &T::ComboData);
        field("ClearData", &T::ClearData), field("ToggleCover", &T::ToggleCover, true), field("OnToggle", &T::OnToggle);
        field("btnHome", &T::btnHome), field("OnHome", &T::RaiseEvent<EVENT::Home>),
            field("OnHelp", &T::RaiseEvent<EVENT::Help>);
    }

private:
    void OnPopupDidStart() override;
    void OnToggle(host::Toggle& toggle);
    void SetBtnCloseEnable(bool enable);
    template <EVENT event> void RaiseEvent() { DoEvent(event); }
    void ShowSong();
    host::Routine ShowRewards();

    struct GoalKind;
    std::array<GoalKind, 3> GoalKinds() const;

    Ref<host::RawImage> musicAlbum;
    Ref<host::SceneObject> AlbumNamePanel, ToggleCover;
    Ref<FlowTitle> albumName, musicName;
    Ref<host::Button> btnHome;
    std::vector<Ref<SelectMusicDifficultView>> DifficultToggle;  // indexed by difficulty, like `BackGround`
    std::vector<Ref<host::SceneObject>> BackGround;
    Ref<ViewData> HighScoreData, ComboData, ClearData;
    bool IsPlayEffectSound = false;
};

}
