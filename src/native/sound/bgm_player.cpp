#include "native/sound/bgm_player.h"

#include "native/read_uri.h"

#include <algorithm>
#include <optional>
#include <stdexcept>
#include <utility>

namespace velmorine {

struct BgmData {
    std::string name;
    std::unique_ptr<MinaAudio> audio;
    int playId = -1;                 // id of the playback; -1 if the music hasn't been played yet
    float volume = 0;                // volume while no voice is playing
    int voiceCount = 0;              // number of voices currently playing over this music
    float maxVolumeDuringVoice = 1;  // upper limit for the volume while a voice is playing

    bool IsPreview() const { return name.find("sound/preview") != std::string::npos; }
    float CurrentVolume() const {
        return !BgmPlayer::isBGM ? 0 : voiceCount > 0 ? std::min(volume, maxVolumeDuringVoice) : volume;
    }
};

struct SavedBgm {
    std::string name;
    bool isLoop = false, isStreaming = false;
};

static std::vector<BgmData> bgmList;
static std::optional<std::string> bgmFolder;  // folder with the music; empty while the player is closed
static SavedBgm savedBgm;

void BgmPlayer::Create(const std::string& folder) {
    if (bgmFolder) throw std::logic_error("ERROR: BgmPlayer.Create()");
    bgmFolder = NormalizeFolderPath(folder);
}

void BgmPlayer::Destroy() {
    StopAll();
    bgmFolder.reset();
}

void BgmPlayer::Update() {
    std::erase_if(bgmList, [](auto& bgm) {
        const int state = MinaAudio::GetState(bgm.playId);
        return bgm.playId >= 0 && state != MinaAudio::MINA_STATE_PLAYING && state != MinaAudio::MINA_STATE_PAUSED;
    });
}

std::string BgmPlayer::GetPath(const std::string& name, bool useBaseFolder) {
    return useBaseFolder ? bgmFolder.value_or("") + name : name;
}

std::unique_ptr<MinaAudio> BgmPlayer::LoadAndPlayStreamingAudio(const std::string& path, bool isLoop, float volume) {
    auto audio = MinaAudio::OpenOneshot(path, /*isStreaming=*/true);
    if (audio) audio->Play(volume, 0.5, 0, isLoop);
    return audio;
}

bool BgmPlayer::Preload(const std::string& name, bool isStreaming, bool useBaseFolder,
                        const MinaAudio::LogFunction& error) {
    auto audio = MinaAudio::OpenOneshot(GetPath(name, useBaseFolder), isStreaming, error);
    if (!audio) return false;
    bgmList.push_back({name, std::move(audio)});
    return true;
}

MinaAudio* BgmPlayer::Play(const std::string& name, bool loop, float volume, bool isStreaming, bool useBaseFolder,
                           const MinaAudio::LogFunction& error) {
    Update();  // removes music that has ended, so that it starts again
    for (;;) {
        int index = FindIndex(name);
        const bool isNew = index < 0;
        if (isNew && !Preload(name, isStreaming, useBaseFolder, error)) return nullptr;
        if (isNew) index = Count() - 1;
        auto& bgm = bgmList[index];
        if (bgm.playId < 0) {
            bgm.audio->RewindStreaming(true);  // a preloaded stream may have to be reopened
            bgm.volume = volume, bgm.playId = bgm.audio->Play(bgm.CurrentVolume(), 0.5, 0, loop);
        }
        if (bgm.playId >= 0) return bgm.audio.get();
        bgmList.erase(bgmList.begin() + index);
        // Gives up if the file has only just been opened. Preloaded music may have become invalid, so the loop opens
        // its file again.
        if (isNew) return nullptr;
    }
}

MinaAudio* BgmPlayer::PlaySingle(const std::string& name, bool loop, float volume, bool isStreaming) {
    savedBgm = {name, loop, isStreaming};
    StopAllWithoutSelectedBgm(name);
    return PlaySaveBgm(volume);
}

MinaAudio* BgmPlayer::PlaySaveBgm(float volume) {
    return savedBgm.name.empty() ? nullptr : Play(savedBgm.name, savedBgm.isLoop, volume, savedBgm.isStreaming, true);
}

bool BgmPlayer::Stop(const std::string& name) {
    const int index = FindIndex(name);
    if (index >= 0) bgmList.erase(bgmList.begin() + index);
    return index >= 0;
}

void BgmPlayer::StopAll() { bgmList.clear(); }

void BgmPlayer::StopAllWithoutSelectedBgm(const std::string& exceptName) {
    const int keptIndex = FindIndex(exceptName);
    if (keptIndex > 0) std::swap(bgmList[0], bgmList[keptIndex]);
    bgmList.resize(keptIndex >= 0);
}

int BgmPlayer::FindIndex(const std::string& name) {
    const auto found = std::find_if(bgmList.begin(), bgmList.end(), [&](auto& bgm) { return bgm.name == name; });
    return found == bgmList.end() ? -1 : static_cast<int>(found - bgmList.begin());
}

int BgmPlayer::Count() { return static_cast<int>(bgmList.size()); }
MinaAudio* BgmPlayer::GetAt(int index) { return index >= 0 && index < Count() ? bgmList[index].audio.get() : nullptr; }

template <class Action> static void ForEachPlayingBgm(bool withoutPreviewMusic, Action action) {
    for (auto& bgm : bgmList)
        if (bgm.playId >= 0 && !(withoutPreviewMusic && bgm.IsPreview())) action(bgm);
}

// While a voice is playing, the volume can only be lowered, so that the voice stays audible.
void BgmPlayer::SetVolume(float volume, bool withoutPreviewMusic) {
    ForEachPlayingBgm(withoutPreviewMusic, [volume](auto& bgm) {
        if (bgm.voiceCount > 0) bgm.maxVolumeDuringVoice = std::min(bgm.maxVolumeDuringVoice, volume);
        else bgm.volume = volume;
        MinaAudio::SetVolume(bgm.playId, bgm.CurrentVolume());
    });
}

void BgmPlayer::StackVolume(bool withoutPreviewMusic) {
    ForEachPlayingBgm(withoutPreviewMusic, [](auto& bgm) {
        if (bgm.voiceCount++ > 0) return;
        bgm.maxVolumeDuringVoice = 1;
        if (isBGM) bgm.volume = MinaAudio::GetVolume(bgm.playId);  // a fade may have changed the volume
    });
}

void BgmPlayer::PopVolume(bool withoutPreviewMusic) {
    ForEachPlayingBgm(withoutPreviewMusic, [](auto& bgm) {
        if (bgm.voiceCount > 0 && --bgm.voiceCount == 0) MinaAudio::SetVolume(bgm.playId, bgm.CurrentVolume());
    });
}

void BgmPlayer::PauseAll() {
    Update();
    for (auto& bgm : bgmList) MinaAudio::Pause(bgm.playId);
}

void BgmPlayer::ResumeAll() {
    Update();
    for (auto& bgm : bgmList) MinaAudio::Resume(bgm.playId);
}

void BgmPlayer::TerminateMina() {
    StopAll();
    MinaAudio::CloseAll();  // makes Play() fail silently for sounds that were opened before
    MinaAudio::TerminateMina();
}

void BgmPlayer::InitMina() {
    if (!MinaAudio::IsActivate() && MinaAudio::InitMina()) MinaAudio::UpdateAsync(MinaAudio::UsualFrameRate);
}

}
