/*
 * Shows a song's goals for score, combo and clears at one difficulty, and plays the animation for
 * newly reached levels. MusicGoalStatusControl holds the selected difficulty and two sets of
 * values, Before and After. SetDifficultStatus() draws the Before state, and ShowRewards() then
 * moves the display on to After. During this, the toggles are covered and closing is locked; the
 * lock is lifted separately, by CloseReward().
 */
#include "screens/music/goal_status_popup.h"

#include "basic/urls_control.h"
#include "foundation/text/number_text.h"
#include "state/music/songs.h"

namespace velmorine {

using StatusType = MusicGoalStatusDataType;
using StringExtension::ToCommaSeparatedStringL;

// The section for one type of goal, such as score: its view and the functions that provide its values.
struct MusicGoalStatusPopup::GoalSection {
    ViewData& view;
    // A std::function also accepts getters whose return type merely converts to int64_t. The plain
    // pointer below needs an exact match.
    std::function<int64_t(Difficult, StatusType)> getValue;
    int (*getRewardedLevelCount)(Difficult, StatusType);
    MusicGoal::Goal (MusicGoal::*getGoal)(MusicGoalCellType) const;
};
// ShowRewards() plays the animations in the order of this array: score, combo, clears.
std::array<MusicGoalStatusPopup::GoalSection, 3> MusicGoalStatusPopup::GoalSections() const {
    return {GoalSection{*HighScoreData, &MusicGoalStatusControl::GetScore, &MusicGoalStatusControl::GetScoreRewardLvl,
                        &MusicGoal::ScoreReached},
            GoalSection{*ComboData, &MusicGoalStatusControl::GetCombo, &MusicGoalStatusControl::GetComboRewardLvl,
                        &MusicGoal::ComboReached},
            GoalSection{*ClearData, &MusicGoalStatusControl::GetClear, &MusicGoalStatusControl::GetClearRewardLvl,
                        &MusicGoal::ClearCount}};
}

static void ShowReachedMark(host::Clips& reachedMark, bool isReached) {
    reachedMark.object().SetActive(isReached);
    if (!isReached) return;
    // Puts the clip on its last frame, so that a level reached earlier appears complete and
    // doesn't play its animation again.
    reachedMark.Play("reach"), reachedMark.Stop();
    reachedMark.currentState()->SetProgress(1);
    reachedMark.Sample();
}

void MusicGoalStatusPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    ShowSong();
    for (const GoalSection& section : GoalSections())
        for (StatusData* levelView : section.view.Status) levelView->Status_Label->text = param.statusLabel;
    // Must run before ShowRewards(), which recognises newly reached levels by the marks that are
    // set here.
    SetDifficultStatus(MusicGoalStatusControl::DifficultIndex);
    // Switched on only now, so that setting up the toggles makes no click sound.
    IsPlayEffectSound = true;
    const bool isReward = param.musicGoalStatusPresenterParam.isReward;
    SetToggleCover(isReward), SetBtnCloseEnable(!isReward);
    if (isReward) Start(ShowRewards());
}

void MusicGoalStatusPopup::ShowSong() {
    const Song* song = MusicDataWrapper::GetData(GetParam<Param>().musicGoalStatusPresenterParam.music);
    // An unknown song leaves the names and the image path empty, and the album panel is hidden if
    // there is no album name to show.
    const AlbumInfo* album = song ? song->Album() : nullptr;
    URLsControl::SetCdnTexture(musicAlbum, album ? album->ImageLargePath() : WWWFile::DownloadPath());
    musicName->SetText(song ? song->MusicName() : "");
    albumName->SetText(album ? album->Name() : "");
    AlbumNamePanel->SetActive(album && !album->Name().empty());
}

void MusicGoalStatusPopup::SetDifficultStatus(Difficult difficulty) {
    // Stored before the toggles are refreshed, because ChangeDifficult() ignores a toggle that
    // reports the difficulty already selected.
    MusicGoalStatusControl::DifficultIndex = difficulty;
    // The backgrounds and toggles must be in the order of the Difficult values, as the value is
    // used as their index.
    for (size_t i = 0; i < BackGround.size(); ++i) BackGround[i]->SetActive(i == size_t(difficulty));
    for (size_t i = 0; i < DifficultToggle.size(); ++i) DifficultToggle[i]->Refresh(i == size_t(difficulty));

    const Song* song = MusicDataWrapper::GetData(GetParam<Param>().musicGoalStatusPresenterParam.music);
    const MusicGoal* goals = song ? song->GetMusicGoalData(difficulty) : nullptr;
    for (const GoalSection& section : GoalSections()) {
        section.view.Score->text = ToCommaSeparatedStringL(section.getValue(difficulty, StatusType::Before));
        for (int level = 0; level < std::ssize(section.view.Status); ++level) {
            StatusData& levelView = *section.view.Status[size_t(level)];
            // Levels are reached in order, so a count is enough. With a count of 2, levels 0 and 1
            // get the mark.
            ShowReachedMark(*levelView.ClearAnime,
                            level < section.getRewardedLevelCount(difficulty, StatusType::Before));
            // Without goal data the score and the marks are still updated, but the icons,
            // quantities and target values stay as they were.
            if (!goals) continue;
            const MusicGoal::Goal goal = (goals->*section.getGoal)(MusicGoalCellType(level));
            URLsControl::SetCdnTexture(levelView.ItemIcon, goal.RewardIconImagePath());
            levelView.Quantity->text = ToCommaSeparatedStringL(goal.RewardQuantity);
            levelView.Status_Value->text = ToCommaSeparatedStringL(goal.Value);
        }
    }
}

void MusicGoalStatusPopup::OnToggle(host::Toggle& toggle) {
    // A toggle that was switched off is ignored, so a change of difficulty is handled once. The
    // tag of the toggle's object is the difficulty's number.
    if (toggle.isOn()) ChangeDifficult(toggle.object().tag);
}

void MusicGoalStatusPopup::ChangeDifficult(int index) {
    if (index == int(MusicGoalStatusControl::DifficultIndex)) return;
    MusicGoalStatusControl::DifficultIndex = Difficult(index);
    // Only stores the choice and raises the event. The values on screen change when
    // SetDifficultStatus() is called.
    DoEvent(EVENT::RefreshInfo);
    if (IsPlayEffectSound) PlaySound(PopupSoundType::Select);
}

void MusicGoalStatusPopup::SetToggleCover(bool isOn) {
    if (ToggleCover) ToggleCover->SetActive(isOn);
}

// Allows or prevents closing the popup, which must stay open until all rewards have been delivered.
void MusicGoalStatusPopup::SetBtnCloseEnable(bool enable) {
    btnClose->SetUsable(enable), btnHome->SetUsable(enable);
    GetParam().backBtnLock = !enable;
}
void MusicGoalStatusPopup::CloseReward() { SetBtnCloseEnable(true); }

// Expects the marks to show the Before state. It updates all scores first, then goes through the
// levels one by one, and reports the rewards at the end.
host::Routine MusicGoalStatusPopup::ShowRewards() {
    const Difficult difficulty = MusicGoalStatusControl::DifficultIndex;
    co_await host::Seconds(1);
    // The larger value is shown, so a weaker result doesn't lower the display: with 500 before and
    // 300 after, it stays at 500.
    for (const GoalSection& section : GoalSections())
        section.view.Score->text = ToCommaSeparatedStringL(std::max(section.getValue(difficulty, StatusType::Before),
                                                                    section.getValue(difficulty, StatusType::After)));
    for (const GoalSection& section : GoalSections())
        for (int level = 0; level < std::ssize(section.view.Status); ++level) {
            host::Clips& reachedMark = *section.view.Status[size_t(level)]->ClearAnime;
            const bool isReached = level < section.getRewardedLevelCount(difficulty, StatusType::After),
                       wasReached = reachedMark.object().isSelfActive();
            reachedMark.object().SetActive(isReached);
            // Plays only for new levels. If the count goes from 1 to 3, level 0 keeps its mark,
            // levels 1 and 2 play 0.2 seconds apart, and later levels stay hidden.
            if (!isReached || wasReached) continue;
            reachedMark.Play("reach");
            PlaySound(PopupSoundType::Select);
            co_await host::Seconds(0.2);
        }
    co_await host::Until([this] {
        return std::ranges::none_of(HighScoreData->Status,
                                    [](StatusData* levelView) { return levelView->ClearAnime->isPlaying(); });
    });
    co_await host::Seconds(0.5);
    DoEvent(EVENT::Reward);
    // Must come after the steps above, which still compare the Before values with the After
    // values.
    MusicGoalStatusControl::ChangeBeforeData();
    // The difficulty can be changed again from here on, but closing stays locked until
    // CloseReward() is called.
    SetToggleCover(false);
}

}
