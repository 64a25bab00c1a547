#pragma once
#include "native/sound/mina_audio.h"

#include <memory>
#include <string>

namespace velmorine {

// One correction of a song that has drifted away from its chart, all in seconds.
struct AudioSyncInfo {
    float realSec, seqSec;             // on the clock, and in the chart
    float audioRealSec, audioSyncSec;  // where the song was, and where it should have been
    float deltaSec, addedOffsetSec, seekSec;
    std::string ToString() const;  // for logs
};

// The song of a play, which keeps to the chart. All times are the sequencer's.
class PlayMusic {
public:
    explicit PlayMusic(std::unique_ptr<MinaAudio> audio) : Audio(std::move(audio)) {}  // none: a play in silence
    ~PlayMusic() { Stop(); }
    PlayMusic(const PlayMusic&) = delete;
    PlayMusic& operator=(const PlayMusic&) = delete;

    void Start(float startSec, float sec, bool isPaused);  // its beginning lies at `startSec`
    void UpdateAudioSync(float sec);                       // once a frame: corrects a drift that lasts
    void Pause(float sec);
    void Resume(float sec);
    void Stop();
    int PlayId() const { return AudioHandle; }  // -1: it does not play

private:
    bool IsActive() const { return MinaAudio::GetState(AudioHandle) == MinaAudio::MINA_STATE_PLAYING; }

    std::unique_ptr<MinaAudio> Audio;
    int AudioHandle = -1;
    float AudioStartSec = 0;
    int AudioSyncCheckFrame = 0;  // frames in a row that were out of time
};

}
