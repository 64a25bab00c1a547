#pragma once
#include "native/sound/mina_audio.h"

#include <memory>
#include <string>

namespace velmorine {

// Details of one drift correction between a song and its chart. All values are in seconds.
struct AudioSyncInfo {
    float realSec, seqSec;
    float audioRealSec, audioSyncSec;
    float deltaSec, addedOffsetSec, seekSec;
    std::string ToString() const;
};

// The song of a play session, kept in sync with the chart. All times are chart times, in seconds.
class PlayMusic {
public:
    explicit PlayMusic(std::unique_ptr<MinaAudio> audio) : Audio(std::move(audio)) {}  // null for silence
    ~PlayMusic() { Stop(); }
    PlayMusic(const PlayMusic&) = delete;
    PlayMusic& operator=(const PlayMusic&) = delete;

    // Plays the song so that it begins at `songStartSec`. `chartSec` is the current time.
    void Start(float songStartSec, float chartSec, bool isPaused);
    void UpdateAudioSync(float chartSec);  // call every frame; corrects lasting drift
    void Pause(float chartSec);
    void Resume(float chartSec);
    void Stop();
    int PlayId() const { return AudioHandle; }  // -1 if the song hasn't been started or has been stopped

private:
    bool IsActive() const { return MinaAudio::GetState(AudioHandle) == MinaAudio::MINA_STATE_PLAYING; }

    std::unique_ptr<MinaAudio> Audio;
    int AudioHandle = -1;
    float AudioStartSec = 0;
    int AudioSyncCheckFrame = 0;  // how many frames in a row the song has been out of sync
};

}
