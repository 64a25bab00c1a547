/*
 * Fills in the details of the selected song and handles what changes while they are shown: the
 * background, the price, unlocking and the end of an event. Refresh stores the song code, video
 * count and closing time, and later calls work from these instead of the Param. Play mode,
 * difficulty and item count are read from global state at each call. The unit pages are separate:
 * SetSlot fills the scroller, and page changes go out through PageJumpListener.
 */
#include "screens/music/select/select_music_info_view.h"

#include "masterdata/player/user_control.h"
#include "play/loading/game_control.h"
#include "shared_ui/events/remaining_time.h"
#include "state/cards/inventory_control.h"
#include "state/music/select_music_control.h"

namespace velmorine {

void SelectMusicInfoView::Refresh(const Param& param) {
    // Must come before ShowBackgrounds and ShowButtons, which reach these fields through
    // SetVideoOnOff and ShowPrice.
    songCode_ = param.code, liveVideoCount_ = param.liveVideoCount, closeTime_ = param.closeTime;
    musicAlbum->texture = param.albumImage;
    musicName->SetText(param.name), albumTitle->SetText(param.albumName);
    for (size_t i = 0; i < difficult.size(); ++i) difficult[i]->SetActive(i == size_t(param.difficult));
    // The default attribute, -1, matches no index and so hides every icon.
    for (size_t i = 0; i < attributeList.size(); ++i) attributeList[i]->SetActive(int(i) == param.musicAttribute);
    stars->Refresh(param.star, /*isSmall=*/false, param.difficult);
    appointMusicBorder->SetActive(param.isAppointMusic);
    topRecord->Refresh(param.topRecordParam), myRecord->Refresh(param.myRecordParam);
    SetVideoName(param.liveVideoTitle);
    ShowBackgrounds(param);
    ShowButtons(param.isLock);
    headphoneEvent->SetActive(param.isHeadphoneEvent && GameControl::PlayMode == PLAYMODE_TYPE::Game);
}

// Falls back to QV_MODE if the video background is asked for but the song has no video. For
// example, MOVIE_MODE with a count of 0 hides the video toggle and switches on the QV_MODE one.
void SelectMusicInfoView::ShowBackgrounds(const Param& param) {
    using enum GAMELIVEMODE_TYPE;
    const bool hasVideo = param.liveVideoCount > 0;
    const GAMELIVEMODE_TYPE mode =
        param.liveBackgroundValue == MOVIE_MODE && !hasVideo ? QV_MODE : param.liveBackgroundValue;
    backgrounds[size_t(MOVIE_MODE)]->object().SetActive(hasVideo);
    // Doesn't notify, so filling the view isn't reported as a choice by the player.
    for (size_t i = 0; i < backgrounds.size(); ++i) backgrounds[i]->SetWithoutNotifying(i == size_t(mode));
    SetVideoOnOff(mode == MOVIE_MODE);
}

void SelectMusicInfoView::OnLiveBackground(host::Toggle& toggle) {
    // Ignores a toggle that was switched off, so that only the newly chosen background is
    // reported.
    if (!toggle.isOn()) return;
    // The tag holds a GAMELIVEMODE_TYPE value, so it must equal the toggle's index in
    // `backgrounds`.
    SetVideoOnOff(GAMELIVEMODE_TYPE(toggle.object().tag) == GAMELIVEMODE_TYPE::MOVIE_MODE);
    DoEvent(TouchEvent::LiveBackground, {.number = double(toggle.object().tag)});
}

// With a single video there is nothing to choose, so the selection stays hidden even in
// MOVIE_MODE.
void SelectMusicInfoView::SetVideoOnOff(bool isOn) { liveVideo->SetActive(isOn && liveVideoCount_ > 1); }

void SelectMusicInfoView::ShowPrice() {
    startButton->SetPrice(
        "-" + std::to_string(SelectMusicControl::GetPlayHeadphoneCount(songCode_, GameControl::SelectedDifficult)));
}

void SelectMusicInfoView::ShowButtons(bool isLocked) {
    const bool isVideoMode = GameControl::PlayMode == PLAYMODE_TYPE::MoviePlayer;
    ShowPrice();
    // Exactly one of the next three buttons is visible: watch in video mode, otherwise unlock or
    // start.
    lockButton->object().SetActive(isLocked && !isVideoMode);
    startButton->object().SetActive(!isLocked && !isVideoMode);
    videoWatchStartButton->object().SetActive(isVideoMode);  // even if the song is locked
    const int ticketPrice = SelectMusicControl::GetVideoWatchItemCount(songCode_);
    videoWatchStartButton->SetPrice("-" + std::to_string(ticketPrice));
    videoWatchStartButton->SetUsable(UserControl::VideoWatchItem() >= ticketPrice);
    for (host::SceneObject* modeObject : playModeObjects) modeObject->SetActive(!isVideoMode);
    videoWatchItem->SetActive(isVideoMode);
    videoWatchItemCount->text = StringExtension::ToCommaSeparatedStringI(UserControl::VideoWatchItem());
}

void SelectMusicInfoView::UnlockMusicComplete() {
    ShowButtons(false);
    changeAnim->Play("unlocked");
}

void SelectMusicInfoView::Update() {
    constexpr int timeLeftTextId = 20403600;
    if (headphoneEvent->isSelfActive()) remainingTime->text = FormatRemainingTime(timeLeftTextId, closeTime_);
    if (TimeControl::CurrentTime() < closeTime_) return;
    closeTime_ = DateTime::MaxValue;  // prevents the code below from running in every frame
    headphoneEvent->SetActive(false);
    // Asks for the price again, because the event that changed it is over.
    ShowPrice();
}

// The functions below show the player's units (sets of cards).

void SelectMusicInfoView::OnStarted() {
    const auto notifyPage = [this](int page) { PageJumpListener(page); };
    scroller->onJumpEnded.Add(notifyPage, this);
    scroller->onSnapped.Add([notifyPage](int, int page) { notifyPage(page); }, this);
}

void SelectMusicInfoView::SetSlot(int unitCount, SelectMusicUnitCellView::RefreshDelegate getPage) {
    scroller->Show<SelectMusicUnitCellView>(unitCount,
                                            [this, getPage = std::move(getPage)](SelectMusicUnitCellView& page, int) {
                                                page.SetData(0, getPage, [this](auto&) { DoEvent(TouchEvent::Unit); });
                                            });
    toggleView->CreateDots(unitCount);
    // A single unit has no other page to turn to.
    arrows->SetActive(unitCount > 1);
}

// Wraps the index, so TurnPage can pass one below the first or above the last. In C++, % keeps the
// sign of the left side, hence the added count: with 3 units, -1 gives -1 + 3 = 2, the last unit,
// and 3 gives 0. The check for a count of 0 also prevents a division by zero.
void SelectMusicInfoView::JumpToDataIndex(int dataIndex, bool isAnimated) {
    if (const int count = scroller->count()) scroller->JumpToItem((dataIndex % count + count) % count, isAnimated);
}

void SelectMusicInfoView::SetToggleTarget(int index) {
    toggleView->SetIndex(index);
    bonus->Refresh();
}

void SelectMusicInfoView::SetScrollArrow(ScrollState state) {
    if (state == ScrollState::None) return;
    arrowLeft->SetActive(state != ScrollState::First), arrowRight->SetActive(state != ScrollState::Last);
}

}
