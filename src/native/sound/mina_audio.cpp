#include "native/sound/mina_audio.h"

#include "foundation/log.h"
#include "native/read_uri.h"
#include "native/sound/bgm_player.h"
#include "native/sound/library.h"

namespace velmorine {

static constexpr size_t mostSoundBytes = 64 << 20;

// Outlives all sounds; closed at the exit, before the device's own library ends.
static SoundLibrary& library = *new SoundLibrary;
static const int closesAtExit = std::atexit([] { library.Close(); });
static std::vector<std::unique_ptr<MinaAudio>> oneshots;

static void Report(const MinaAudio::LogFunction& sink, const std::string& line) { sink ? sink(line) : Log("{}", line); }

// What `use` returns for a play, or `otherwise` if there is no such play.
template <class Result, class Use> static Result With(int playId, Result otherwise, Use use) {
    const std::scoped_lock held(library.lock);
    const auto found = library.plays.find(playId);
    return found == library.plays.end() ? otherwise : static_cast<Result>(use(found->second));
}
template <class Result, class Use> static Result WithActive(int playId, Result otherwise, Use use) {
    return With(playId, otherwise,
                [&](Play& play) { return play.IsActive() ? static_cast<Result>(use(play)) : otherwise; });
}
template <class Change> static bool ChangeActive(int playId, Change change) {
    return WithActive(playId, false, [&](Play& play) { return change(play), true; });
}

std::unique_ptr<MinaAudio> MinaAudio::OpenOneshot(const std::string& uri, bool streaming, const LogFunction& error) {
    std::unique_ptr<MinaAudio> audio(new MinaAudio);
    std::string fault;
    const int result = audio->Open(uri, streaming, fault);
    if (result >= 0) return audio;
    if (result != MINA_ERR_LOAD_BUFFER_FULL && result != MINA_ERR_PLAY_FULL)
        Report(error, fmt::format("MINA_ERROR(mina_buffer_load_from_ov_{}_from_uri)_URI:{}, RET:{}: {}",
                                  streaming ? "streaming" : "oneshot", uri, result, fault));
    return nullptr;
}

int MinaAudio::Open(const std::string& uri, bool streaming, std::string& fault) {
    auto bytes = ReadUri(uri, mostSoundBytes);
    if (!bytes) return fault = "it cannot be read", MINA_ERR_IO_NOT_FOUND;
    std::unique_ptr<SampleReader> stream;
    std::shared_ptr<const DecodedSound> sound;
    if (streaming) stream = OpenVorbis(*std::move(bytes), fault);
    else sound = Decode(*std::move(bytes), fault);  // for a song, a while: others go on
    if (!fault.empty()) return MINA_ERR_OV_FAIL;

    const std::scoped_lock held(library.lock);
    if (!library.output) return fault = "there is no sound device", MINA_ERR_LOAD_AL_NOT_INIT;
    uri_ = uri;
    playType_ = streaming ? PLAYTYPE::PCMStreaming : PLAYTYPE::PCMFull;
    info_ = streaming ? stream->info : sound->info;
    return handle_ = streaming ? library.AddPlay(std::move(stream), -1) : library.AddSound(std::move(sound));
}

int MinaAudio::Play(float volume, float pan, float secOffset, bool looping) {
    const std::scoped_lock held(library.lock);
    int id = handle_;
    if (playType_ == PLAYTYPE::PCMFull) {
        const auto sound = library.sounds.find(handle_);
        if (sound == library.sounds.end()) return -1;
        id = library.AddPlay(ReadDecoded(sound->second), handle_);
    }
    const auto found = library.plays.find(id);
    if (found == library.plays.end()) return -1;
    auto& play = found->second;
    play.SetVolume(volume);
    if (playType_ == PLAYTYPE::PCMFull) play.SetPan(pan);
    play.loop = looping;
    play.Start(secOffset);
    return id;
}

void MinaAudio::Close() {
    const std::scoped_lock held(library.lock);
    if (playType_ == PLAYTYPE::PCMFull) library.EndSound(handle_);
    if (playType_ == PLAYTYPE::PCMStreaming) library.plays.erase(handle_);
    handle_ = -1;
    playType_ = PLAYTYPE::None;
}

int MinaAudio::OpenAndPlayOneshotStreaming(const std::string& uri, float volume, float pan, float secOffset) {
    auto audio = OpenOneshot(uri, true);
    if (!audio) return -1;
    const int id = audio->Play(BgmPlayer::isEffectSound ? volume : 0, pan, secOffset, false);
    oneshots.push_back(std::move(audio));
    return id;
}

int MinaAudio::StopOneshotPlayings() {
    const int count = static_cast<int>(oneshots.size());
    oneshots.clear();
    return count;
}

int MinaAudio::GetState(int playId) {
    return With(playId, int{MINA_ERR_PLAY_NOT_PLAYING}, [](auto& play) { return play.state(); });
}

bool MinaAudio::Stop(int playId) {
    return With(playId, true, [](auto& play) { return play.Stop(), true; });
}

bool MinaAudio::Pause(int playId) {
    return ChangeActive(playId, [](auto& play) { play.Pause(); });
}

bool MinaAudio::Resume(int playId) {
    return ChangeActive(playId, [](auto& play) { play.Resume(); });
}

bool MinaAudio::SetVolume(int playId, float volume) {
    return ChangeActive(playId, [&](auto& play) { play.SetVolume(volume); });
}

float MinaAudio::GetVolume(int playId) {
    return WithActive(playId, float{MINA_ERR_PLAY_NOT_PLAYING}, [](auto& play) { return play.volume(); });
}

bool MinaAudio::SetPanning(int playId, float pan) {
    return ChangeActive(playId, [&](auto& play) { play.SetPan(pan); });
}

float MinaAudio::GetPanning(int playId) {
    return WithActive(playId, float{MINA_ERR_PLAY_NOT_PLAYING}, [](auto& play) { return play.pan(); });
}

bool MinaAudio::SetSecTime(int playId, float seconds) {
    return ChangeActive(playId, [&](auto& play) { play.SetSeconds(seconds); });
}

float MinaAudio::GetSecTime(int playId) {
    return WithActive(playId, 0.f, [](auto& play) { return play.Seconds(); });
}

float MinaAudio::GetSecTimeTotal(int playId) {
    return WithActive(playId, 0.f, [](auto& play) { return play.Length(); });
}

bool MinaAudio::SetNormalizedTime(int playId, float part) {
    return ChangeActive(playId, [&](auto& play) { play.SetSeconds(part * play.Length()); });
}

float MinaAudio::GetNormalizedTime(int playId) {
    return WithActive(playId, 0.f, [](auto& play) { return play.Seconds() / play.Length(); });
}

bool MinaAudio::SetLoop(int playId, bool loop) {
    return ChangeActive(playId, [&](auto& play) { play.loop = loop; });
}

bool MinaAudio::IsLoop(int playId) {
    return WithActive(playId, false, [](auto& play) { return play.loop; });
}

bool MinaAudio::SetTextTag(int playId, const std::string& tag) {
    return With(playId, false, [&](auto& play) { return play.tag = tag, true; });
}

std::string MinaAudio::GetTextTag(int playId) {
    return With(playId, std::string(), [](auto& play) { return play.tag; });
}

int MinaAudio::GetUniqueKey(int playId) {
    return With(playId, int{MINA_ERR_PLAY_NOT_PLAYING}, [&](auto&) { return playId; });
}

int MinaAudio::mina_is_valid(int playId, int uniqueKey) {
    return playId == uniqueKey && GetUniqueKey(playId) >= 0 ? 0 : MINA_ERR_PLAY_NOT_PLAYING;
}

void MinaAudio::StartUp(LogFunction verbose, LogFunction warning, LogFunction error) {
    Verbose = std::move(verbose), Warning = std::move(warning), Error = std::move(error);
    Init(512, 32);
}

void MinaAudio::CleanUp() {
    StopOneshotPlayings();
    TerminateMina();
    Verbose = Warning = Error = nullptr;
}

bool MinaAudio::Init(int bufferMax, int playMax) {
    library.soundMax = bufferMax, library.playMax = playMax;
    const bool opened = InitMina();
    if (!opened) Report(Error, "MINA_ERROR(mina_init): no sound device opens");
    return opened;
}

bool MinaAudio::InitMina() { return library.Open(); }

void MinaAudio::TerminateMina() {
    oneshots.clear();
    library.Close();
}

bool MinaAudio::IsActivate() {
    const std::scoped_lock held(library.lock);
    return library.output != nullptr;
}

void MinaAudio::mina_restore() {
    const std::scoped_lock held(library.lock);
    library.Restore();
}

void MinaAudio::Update() {
    {
        const std::scoped_lock held(library.lock);
        if (library.output && library.output->IsByHand()) library.Step();
    }
    std::erase_if(oneshots, [](auto& audio) {
        const int state = GetState(audio->Handle());
        return state != MINA_STATE_PLAYING && state != MINA_STATE_PAUSED;
    });
}

void MinaAudio::Reset() {
    oneshots.clear();
    const std::scoped_lock held(library.lock);
    library.plays.clear();
}

int MinaAudio::StopAll() {
    const int count = StopOneshotPlayings();
    const std::scoped_lock held(library.lock);
    for (auto& [id, play] : library.plays) play.Stop();
    return count;
}

void MinaAudio::PauseAll(bool pause) {
    const std::scoped_lock held(library.lock);
    for (auto& [id, play] : library.plays) pause ? play.Pause() : play.Resume();
}

void MinaAudio::SetMasterVolume(float volume) {
    const std::scoped_lock held(library.lock);
    if (library.output) library.output->SetVolume(volume);
}

int MinaAudio::GetPlayCount() {
    const std::scoped_lock held(library.lock);
    return static_cast<int>(library.plays.size());
}

int MinaAudio::GetPlayMax() { return static_cast<int>(library.playMax); }

}
