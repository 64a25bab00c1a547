#include "screens/music/select/select_music_main_view.h"

#include "shell/time_control.h"
#include "state/music/select_music_control.h"

namespace velmorine {

void SelectMusicMainView::Refresh(const Param& param) {
    bonus->Refresh();
    toggleView->CreateDots(param.units), toggleView->SetIndex(param.unit);
    closeTime_ = param.closeTime;
    headphoneEventSpeech->object().SetActive(param.isHeadphoneEvent);
    if (param.isHeadphoneEvent) headphoneEventSpeech->halfEvent(SelectMusicControl::IsHeadphoneDiscountEvent());
}

void SelectMusicMainView::Update() {
    if (headphoneEventSpeech->IsActivate() && TimeControl::CurrentTime() >= closeTime_)
        headphoneEventSpeech->object().SetActive(false);
}

void SelectMusicMainView::ChangeMusic(const Cell& song, std::shared_ptr<host::Texture> image, bool hasMoreImages) {
    UpdateAlbumImage(std::move(image));
    song_ = song;
    musicListCell->SetItem(&large_);
    changeAlbumImageButton->object().SetActive(hasMoreImages);
    ViewButton(!song.isLock, song.isLock);
}

void SelectMusicMainView::UpdateAlbumImage(std::shared_ptr<host::Texture> image) {
    if (albumImage->texture == image) return;
    if (auto* leap = albumImage->object().GetInParents<host::Clips>(); leap && albumImage->texture) leap->Play("cover");
    albumImage->texture = std::move(image);
}

void SelectMusicMainView::ViewButton(bool isOn, bool isLocked) {
    if (!isOn) changeAlbumImageButton->object().SetActive(false);
    for (host::Button* button : {DecisionButton, LiveButton, MusicMissionButton}) button->SetUsable(isOn);
    DecisionButton->object().SetActive(!isLocked), lockButton->object().SetActive(isLocked);
    albumImage->object().SetActive(isOn || isLocked);
}

void SelectMusicMainView::ViewNoMusicListMessage(bool isOn) {
    NoMusicListMessage->SetActive(isOn);
    musicListCell->object().SetActive(!isOn);
}

}
