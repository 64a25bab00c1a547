#pragma once
#include "host/clips/clips.h"

namespace velmorine::EngineExtension {

// Plays the selected clip; if it is already playing, `rewind` restarts it.
void ForcePlay(host::Clips* clips, bool rewind);
void ForcePlay(host::Clips* clips, float time);  // plays the selected clip from `time`, in seconds
// Stops the clips and disables autoplay. If `rewind` is true, returns to the first frame.
void ForceStop(host::Clips* clips, bool rewind);
// Shows the object and plays the selected clip. If `play` is false, hides the object instead.
void AnimationPlayAndShow(host::Clips* clips, bool play, bool isRewind);

}
