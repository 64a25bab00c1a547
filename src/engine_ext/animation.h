#pragma once
#include "host/clips/clips.h"

// Functions that play clips. They do nothing if the clips are null.
namespace velmorine::EngineExtension {

void ForcePlay(host::Clips* clips, bool rewind);  // plays the chosen clip; `rewind` restarts it if it is playing
void ForcePlay(host::Clips* clips, float time);   // plays the chosen clip from `time`, in seconds
void ForceStop(host::Clips* clips, bool rewind);  // stops (at the first frame if `rewind`) and disables autoplay
void AnimationPlayAndShow(host::Clips* clips, bool play, bool isRewind);  // shows the object and plays, or hides it

}
