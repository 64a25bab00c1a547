/*
 * Plays a song preview and can fade it out over several frames. StopPreviewWithFadeOut() only
 * records how the fade starts, and UpdateStopPreviewVolume() lowers the volume until StopPreview()
 * resets everything.
 */
#include "screens/music/select/music_preview_assist.h"

#include "host/time/clock.h"
#include "native/sound/bgm_player.h"
#include "shell/services/sound_control.h"
#include "state/music/songs.h"

namespace velmorine {

void MusicPreviewAssist::PlayPreview(const Song* song) {
    // A null song leaves the current preview playing.
    if (!song || (song->Code() == previewMusicCode && previewHandle)) return;
    StopPreview();
    previewMusicCode = song->Code();
    previewHandle = SoundControl::PlayMusic(song->SoundPreviewDownloadPath(), 1);
}

void MusicPreviewAssist::StopPreview() {
    if (previewHandle) BgmPlayer::Stop(previewHandle->Uri());
    previewHandle = {}, previewMusicCode = -1;
    fadeSeconds_ = 0;
}

void MusicPreviewAssist::StopPreviewWithFadeOut(float seconds) {
    if (!previewHandle) return;
    fadeStartTime_ = host::Clock::now, fadeSeconds_ = seconds;
    fadeStartVolume_ = MinaAudio::GetVolume(previewHandle->Handle());
    // A silent preview or a fade without a duration stops at once.
    if (fadeStartVolume_ <= 0 || seconds <= 0) StopPreview();
}

void MusicPreviewAssist::UpdateStopPreviewVolume() {
    if (fadeSeconds_ <= 0) return;
    // In a fade of 2 seconds from volume 0.8, the progress after half a second is 0.25 and the
    // volume 0.6.
    const float progress = float(host::Clock::now - fadeStartTime_) / fadeSeconds_;
    if (progress >= 1 || !previewHandle) StopPreview();
    else MinaAudio::SetVolume(previewHandle->Handle(), (1 - progress) * fadeStartVolume_);
}

}
