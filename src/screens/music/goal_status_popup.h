#pragma once
#include "engine_ext/widgets/flow_title.h"
#include "screens/music/select/select_music_difficult_view.h"
#include "shell/popup/popup.h"
#include "state/music/music_goal_status_control.h"

namespace velmorine {

// Shows the player's progress towards a song's goals. After the song has been played, highlights newly reached goals
// one by one.
class MusicGoalStatusPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Music_Goal_Status";
    enum class EVENT { Home, Help, RefreshInfo, Reward };
    struct Param : Popup::Param {
        std::string statusLabel;  // label above each target value
        MusicGoalStatusParam musicGoalStatusPresenterParam;
    };

    // One level of a goal, with its target value and reward.
    struct StatusData : View {
        Ref<host::RawImage> ItemIcon;
        Ref<host::Text> Quantity, Status_Label, Status_Value;
        Ref<host::Clips> ClearAnime;  // stamp, shown once the reward has been granted
        static void VisitFields(auto& visit) {
            using Self = StatusData;
            View::VisitFields(visit), visit("ItemIcon", &Self::ItemIcon), visit("Quantity", &Self::Quantity);
            visit("Status_Label", &Self::Status_Label), visit("Status_Value", &Self::Status_Value);
            visit("ClearAnime", &Self::ClearAnime);
        }
    };
    // One type of goal (score, combo or clears): the player's value and the four levels.
    struct ViewData : View {
        Ref<host::Text> Score;
        std::vector<Ref<StatusData>> Status;
        static void VisitFields(auto& visit) {
            View::VisitFields(visit), visit("Score", &ViewData::Score), visit("Status", &ViewData::Status);
        }
    };

    void SetDifficultStatus(Difficult difficulty);
    void ChangeDifficult(int index);
    void SetToggleCover(bool isOn);
    void CloseReward();  // lets the player close the popup; call this once all rewards have been delivered
    static void VisitFields(auto& visit) {
        using Self = MusicGoalStatusPopup;
        Popup::VisitFields(visit), visit("musicAlbum", &Self::musicAlbum),
            visit("AlbumNamePanel", &Self::AlbumNamePanel);
        visit("albumName", &Self::albumName), visit("musicName", &Self::musicName);
        visit("DifficultToggle", &Self::DifficultToggle), visit("BackGround", &Self::BackGround);
        visit("HighScoreData", &Self::HighScoreData), visit("ComboData", &Self::ComboData);
        visit("ClearData", &Self::ClearData), visit("ToggleCover", &Self::ToggleCover, true);
        visit("OnToggle", &Self::OnToggle), visit("btnHome", &Self::btnHome);
        visit("OnHome", &Self::RaiseEvent<EVENT::Home>), visit("OnHelp", &Self::RaiseEvent<EVENT::Help>);
    }

private:
    void OnPopupDidStart() override;
    void OnToggle(host::Toggle& toggle);
    void SetBtnCloseEnable(bool enable);
    template <EVENT event> void RaiseEvent() { DoEvent(event); }
    void ShowSong();
    host::Routine ShowRewards();

    struct GoalSection;
    std::array<GoalSection, 3> GoalSections() const;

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
