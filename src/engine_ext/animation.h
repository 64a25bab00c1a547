#pragma once
#include "host/clips/clips.h"

namespace velmorine::EngineExtension {

// Plays the selected clip; if it is already playing, `rewind` restarts it.
void ForcePlay(host::Clips* clips, bool rewind);
void ForcePlay(host::Clips* clips, float time);  // plays the selected clip from `time`, in seconds
// Stops the current clip and disables autoplay. If `rewind` is true, returns to the first frame of the selected clip.
void ForceStop(host::Clips* clips, bool rewind);
// Activates the object and plays its selected clip. If a clip is already playing, it continues unless `isRewind` is
// true. If `play` is false, deactivates the object instead.
void AnimationPlayAndShow(host::Clips* clips, bool play, bool isRewind);

}
