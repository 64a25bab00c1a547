/*
 * Plays a song and keeps its position tied to the chart clock. `Start` records the chart time at
 * which the song begins, and the other methods subtract it from the chart time to get a position
 * in the song.
 */
#include "play/rules/play_music.h"

#include <fmt/core.h>

#include <cmath>

namespace velmorine {

std::string AudioSyncInfo::ToString() const {
    return fmt::format("sec:{}, seqSec:{}, real:{}, sync:{}, delta:{}, off:{}, seek:{}, ", realSec, seqSec,
                       audioRealSec, audioSyncSec, deltaSec, addedOffsetSec, seekSec);
}

void PlayMusic::Start(float songStartSec, float chartSec, bool isPaused) {
    AudioStartSec = songStartSec;
    // With no audio, or once the chart is past the song's end, nothing plays and the handle stays
    // as it was.
    if (!Audio || chartSec - songStartSec >= Audio->Info().secTimeLength) return;
    AudioHandle = Audio->Play(1, 0.5f, chartSec - songStartSec, false);
    if (isPaused) MinaAudio::Pause(AudioHandle);
}

void PlayMusic::UpdateAudioSync(float chartSec) {
    const float expectedSec = chartSec - AudioStartSec, actualSec = MinaAudio::GetSecTime(AudioHandle);
    const float driftSec = std::abs(actualSec - expectedSec);
    constexpr float maxDriftSec = 0.05f;
    constexpr int maxDriftFrames = 20;  // a larger drift is corrected if it lasts for more frames than this
    // One frame within tolerance restarts the count, so a seek needs 21 drifting frames in a row.
    if (!IsActive() || driftSec < maxDriftSec) AudioSyncCheckFrame = 0;
    else if (++AudioSyncCheckFrame > maxDriftFrames) {
        AudioSyncCheckFrame = 0;
        // A song that lags is sent half the drift too far: at 9.9 s instead of 10 s, it moves to
        // 10.05 s. One that is ahead goes exactly to the expected time.
        MinaAudio::SetSecTime(AudioHandle, actualSec < expectedSec ? expectedSec + driftSec * 0.5f : expectedSec);
    }
}

void PlayMusic::Pause(float chartSec) {
    if (!IsActive()) return;
    MinaAudio::Pause(AudioHandle);
    MinaAudio::SetSecTime(AudioHandle, chartSec - AudioStartSec);
}

void PlayMusic::Resume(float chartSec) {
    const float songSec = chartSec - AudioStartSec;
    if (MinaAudio::GetState(AudioHandle) != MinaAudio::MINA_STATE_PAUSED || songSec >= Audio->Info().secTimeLength)
        return;
    MinaAudio::SetSecTime(AudioHandle, songSec);
    MinaAudio::Resume(AudioHandle);
}

void PlayMusic::Stop() {
    if (AudioHandle >= 0) MinaAudio::Stop(AudioHandle);
    // Makes a second call, such as the one from the destructor, do nothing.
    AudioHandle = -1;
}

}
