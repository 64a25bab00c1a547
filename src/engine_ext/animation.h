#pragma once
#include "host/clips/clips.h"

namespace velmorine::EngineExtension {

// Plays the selected clip from the start. If it is already playing, it continues unless `rewind` is true.
void ForcePlay(host::Clips* clips, bool rewind);
void ForcePlay(host::Clips* clips, float time);  // plays the selected clip, starting `time` seconds into it
// Stops playback until ForcePlay() is called. If `rewind` is true, also returns to the first frame of the selected
// clip.
void ForceStop(host::Clips* clips, bool rewind);
// Activates the object and plays its selected clip, or deactivates the object if `play` is false. A clip that is
// already playing continues unless `isRewind` is true.
void AnimationPlayAndShow(host::Clips* clips, bool play, bool isRewind);

}
