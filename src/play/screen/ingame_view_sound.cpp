/*
 * Plays the sound effects of a song, starts its music and measures how far the music is ahead of
 * the sequencer. PlaySfx thins out hit sounds, while PlaySfxAndGetId plays each request and
 * returns an id for stopping the sound.
 */
#include "native/platform_clock.h"
#include "native/sound/sound_fx.h"
#include "play/screen/ingame_view.h"
#include "shell/services/sound_control.h"

#include <numeric>

namespace velmorine {

int IngameView::PlaySfxAndGetId(INGAME_SFX sound) const {
    const auto index = static_cast<size_t>(sound);
    if (index >= datas_.LoadedIngameSfxs.size() || !datas_.LoadedIngameSfxs[index]) return -1;
    // With effects turned off, the sound still plays at volume 0, so callers get an id as usual.
    const float volume = SoundControl::isEffectSound() ? SoundFx::INGAME_SE_VOLUME : 0;
    return datas_.LoadedIngameSfxs[index]->Play(volume, 0.5f, 0, false);
}

// Skips some hit sounds while a long note is held, because it adds to the combo several times per beat.
bool IngameView::ShouldPlaySfx(INGAME_SFX sound) {
    if (sound < INGAME_SFX::GOOD || sound > INGAME_SFX::SUPERPERFECT) return true;
    const auto& counts = session_->State().JudgementCount;
    const int judgedCount = std::accumulate(counts.begin(), counts.end(), 0);
    // A new judgement restarts the count, so its first sound is heard. If six requests follow
    // without another judgement, the first and fourth play.
    if (std::exchange(lastJudgedCount_, judgedCount) != judgedCount) hitSoundRequestCount_ = 0;
    return hitSoundRequestCount_++ % 3 == 0;
}

void IngameView::PlaySfx(INGAME_SFX sound) {
    if (ShouldPlaySfx(sound)) PlaySfxAndGetId(sound);
}

void IngameView::StartMusic(float startSec) {
    musicStartSec_ = startSec;
    music_->Start(startSec, datas_.LoadedSequencer->Sec(), IsSuspended || PopupPanelObj.IsActive());
}

std::optional<double> IngameView::MusicAheadSec() const {
    if (!IsLoaded() || MinaAudio::GetState(music_->PlayId()) != MinaAudio::MINA_STATE_PLAYING) return std::nullopt;
    const double readStart = PlatformClock::now(), musicSec = MinaAudio::GetSecTime(music_->PlayId());
    const double readEnd = PlatformClock::now();
    // The result would be inexact if the thread was interrupted between two clock readings.
    if (!isUpdateTimeExact_ || readEnd - readStart > kMaxClockGap) return std::nullopt;
    // Example: the sequencer was at 10.00 when updated 0.01 s ago, and the music started at 2.00,
    // so 8.01 is expected. A music time of 8.03 gives 0.02; a negative result means that the music
    // lags.
    return musicSec - (datas_.LoadedSequencer->Sec() + readEnd - sequencerUpdateTime_ - musicStartSec_);
}

}
