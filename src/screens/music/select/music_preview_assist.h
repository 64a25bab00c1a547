#pragma once
#include "native/sound/mina_audio.h"

namespace velmorine {

struct Song;

// Plays a piece of one song at a time, over and over.
class MusicPreviewAssist {
public:
    ~MusicPreviewAssist() { StopPreview(); }
    void PlayPreview(const Song* song);  // the one that plays already goes on
    void StopPreview();
    void StopPreviewWithFadeOut(float length);  // seconds
    void UpdateStopPreviewVolume();             // each frame

private:
    int16_t previewMusicCode = -1;
    Ref<MinaAudio> previewHandle;
    double fadeStart_ = 0;
    float fadeLength_ = 0, fadeVolume_ = 0;  // a length of 0: it doesn't fade
};

}
