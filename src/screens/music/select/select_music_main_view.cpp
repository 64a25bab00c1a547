/*
 * Runs the large view of the selected song, its buttons, the mode toggles and the event notices.
 * ChangeMusic copies the song into song_, which the large cell reads when it refreshes. The play
 * mode is global: OnModeToggle writes it, and ChangeMode brings the view in line with it. Refresh
 * stores the closing time at which Update hides the event speech.
 */
#include "screens/music/select/select_music_main_view.h"

#include "basic/locale_control.h"
#include "play/loading/game_control.h"
#include "shell/time_control.h"
#include "state/events/game_event_control.h"
#include "state/music/select_music_control.h"

namespace velmorine {

void SelectMusicMainView::Refresh(const Param& param) {
    constexpr int playTextId = 20404072, videosTextId = 20404073;
    bonus->Refresh();
    toggleView->CreateDots(param.unitCount), toggleView->SetIndex(param.selectedUnitIndex);
    albumCounts->Refresh(param.album);
    if (playModeText) playModeText->text = LocaleControl::GetString(playTextId);
    if (movieModeText) movieModeText->text = LocaleControl::GetString(videosTextId);
    closeTime_ = param.closeTime, isHeadphoneEvent_ = param.isHeadphoneEvent;
    headphoneEventSpeech->object().SetActive(param.isHeadphoneEvent);
    if (param.isHeadphoneEvent) headphoneEventSpeech->halfEvent(SelectMusicControl::IsHeadphoneDiscountEvent());
}

void SelectMusicMainView::Update() {
    if (headphoneEventSpeech->IsActivate() && TimeControl::CurrentTime() >= closeTime_)
        headphoneEventSpeech->object().SetActive(false);
}

void SelectMusicMainView::ChangeMusic(const SongParam& song, std::shared_ptr<host::Texture> image, bool hasMoreImages) {
    UpdateAlbumImage(std::move(image));
    song_ = song;
    // Ignores the index and points to the member, because the `song` argument may be gone by the
    // next refresh.
    musicListCell->SetItem([this](int) { return &song_; });
    // Must come before ViewButton, which hides this button again if the song is locked.
    changeAlbumImageButton->object().SetActive(hasMoreImages);
    ViewButton(!song.isLock, song.isLock);
}

void SelectMusicMainView::UpdateAlbumImage(std::shared_ptr<host::Texture> image) {
    if (albumImage->texture == image) return;
    // The animation needs an earlier image to replace, so the first cover appears without it.
    if (auto* coverClips = albumImage->object().GetInParents<host::Clips>(); coverClips && albumImage->texture)
        coverClips->Play("cover");
    albumImage->texture = std::move(image);
}

void SelectMusicMainView::ViewButton(bool isOn, bool isLocked) {
    // Can only hide the button, since whether the song has more images is known in ChangeMusic.
    if (!isOn) changeAlbumImageButton->object().SetActive(false);
    for (host::Button* button : {DecisionButton, LiveButton, MusicMissionButton}) button->SetUsable(isOn);
    DecisionButton->object().SetActive(!isLocked), lockButton->object().SetActive(isLocked);
    // A locked song keeps its cover; it is hidden when both flags are false.
    albumImage->object().SetActive(isOn || isLocked);
}

void SelectMusicMainView::OnModeToggle(host::Toggle& toggle) {
    // The toggles are told apart by object name, so the layout must use exactly these names.
    if (toggle.isOn() && toggle.object().name == "PlayMode") GameControl::PlayMode = PLAYMODE_TYPE::Game;
    if (toggle.isOn() && toggle.object().name == "MovieMode") GameControl::PlayMode = PLAYMODE_TYPE::MoviePlayer;
    ChangeMode();
}

void SelectMusicMainView::ChangeMode() {
    // In AutoSync, the notices and tabs stay as they are.
    if (GameControl::PlayMode != PLAYMODE_TYPE::AutoSync) {
        const bool isGameMode = GameControl::PlayMode == PLAYMODE_TYPE::Game;
        headphoneEventSpeech->object().SetActive(isGameMode && isHeadphoneEvent_);
        extraExpView->object().SetActive(isGameMode &&
                                         GameEventControl::IsOpenGameEvent(GameEventType::RESULT_REWARD_GET_EVENT));
        for (SelectMusicDifficultView* tab : difficultView) tab->SetUsable(isGameMode);
    }
    // Needed because rows show or hide their event tags according to the play mode when they
    // refresh.
    musicListView->Refresh();
}

void SelectMusicMainView::ViewNoMusicListMessage(bool isOn) {
    NoMusicListMessage->SetActive(isOn);
    musicListCell->object().SetActive(!isOn);
}

}
