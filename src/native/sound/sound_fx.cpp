/*
 * Plays one-shot sounds through MinaAudio from a common folder. Create() sets this folder and has
 * to run first, since the other functions simply put it in front of the name.
 */
#include "native/sound/sound_fx.h"

#include "native/read_uri.h"

namespace velmorine {

static std::string baseFolder;

void SoundFx::Create(const std::string& folder) { baseFolder = NormalizeFolderPath(folder); }
void SoundFx::Destroy() { baseFolder.clear(); }

void SoundFx::Play(const std::string& name, float volume, float offset) {
    MinaAudio::OpenAndPlayOneshotStreaming(baseFolder + name, volume, 0.5, offset);
}

int SoundFx::PlayAndGetId(const std::string& name) {
    return MinaAudio::OpenAndPlayOneshotStreaming(baseFolder + name, SE_VOLUME, 0.5, 0);
}

std::unique_ptr<MinaAudio> SoundFx::Optimize(const std::string& name, bool streaming) {
    auto sound = MinaAudio::OpenOneshot(baseFolder + name, streaming);
    // Opening can fail; the caller then gets null.
    if (sound) sound->IsPlayNoExcept = true;
    return sound;
}

}
