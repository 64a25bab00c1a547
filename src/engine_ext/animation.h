#pragma once
#include "host/clips/clips.h"

// Playing clips that may be missing.
namespace velmorine::EngineExtension {

void ForcePlay(host::Clips* anim, bool rewind);  // the chosen clip; nothing happens without one
void ForcePlay(host::Clips* anim, float time);   // from that time on
void ForceStop(host::Clips* anim, bool rewind);  // where it stands, or at its first frame; it does not start by itself
void AnimationPlayAndShow(host::Clips* thiz, bool play, bool isRewind);  // or hides its object

}
