/*
 * Opens sounds, plays them and controls playbacks by ID, on top of one shared SoundLibrary. Open()
 * reads and decodes a file, then registers a decoded sound in `sounds` or a stream directly as a
 * playback. Play() adds a playback for a decoded sound, or starts the stream's own one. The static
 * functions look up a playback by its ID under library.mutex and return a fallback value if it is
 * gone. This mutex isn't recursive, so code that holds it must not call Close(), destroy a
 * MinaAudio or append to the error log.
 */
#include "native/sound/mina_audio.h"

#include "foundation/log.h"
#include "native/read_uri.h"
#include "native/sound/bgm_player.h"
#include "native/sound/library.h"

#include <utility>

namespace velmorine {

// Limits the encoded file that Load() reads to 64 * 1,048,576 = 67,108,864 bytes. It doesn't limit
// the size of the decoded samples.
static constexpr size_t maxSoundBytes = 64 << 20;

// Never destroyed, because sounds may still use it when the program exits.
static SoundLibrary& library = *new SoundLibrary;
// The library's destructor never runs, so this handler closes it instead. It must be defined after
// `library`, which it uses.
static const int closesAtExit = std::atexit([] { library.Close(); });
// Keeps one-shot streams alive until they end. library.mutex doesn't protect this list, so the
// functions that use it must run on the same thread. Removing an element calls Close(), which
// locks the mutex, so the caller must not hold it.
static std::vector<std::unique_ptr<MinaAudio>> oneshots;
static std::vector<MinaAudio::ErrLogData> errorLog;  // protected by library.mutex

// An empty LogFunction converts to false, and the message then goes to the log.
static void Report(const MinaAudio::LogFunction& log, const std::string& message) {
    log ? log(message) : Log("{}", message);
}

// Returns the result of `action` for a playback, or `fallback` if there is no playback with this ID.
template <class Result, class Action> static Result WithPlayback(int playId, Result fallback, Action action) {
    // The lock is held while `action` runs, so that no other thread can remove the playback
    // meanwhile. For the same reason `action` must not call anything that locks the mutex again.
    const std::scoped_lock lock(library.mutex);
    const auto found = library.playbacks.find(playId);
    return found == library.playbacks.end() ? fallback : static_cast<Result>(action(found->second));
}
// Also returns `fallback` if the playback exists but isn't active, so callers can't tell this case
// from an unknown ID.
template <class Result, class Action> static Result WithActivePlayback(int playId, Result fallback, Action action) {
    return WithPlayback(playId, fallback, [&](Playback& playback) {
        return playback.IsActive() ? static_cast<Result>(action(playback)) : fallback;
    });
}
// The result only tells whether an active playback was found, because `change` returns nothing.
template <class Change> static bool ChangeActivePlayback(int playId, Change change) {
    return WithActivePlayback(playId, false, [&](Playback& playback) { return change(playback), true; });
}

// Whether the error is harmless: too many sounds are playing, or no sound device is open. The game can continue without
// the sound.
static bool IsHarmlessError(int result) {
    return result == MinaAudio::MINA_ERR_PLAY_FULL || result == MinaAudio::MINA_ERR_PLAY_BAD_CONTEXT;
}

std::unique_ptr<MinaAudio> MinaAudio::OpenOneshot(const std::string& uri, bool streaming, const LogFunction& error) {
    auto audio = std::make_unique<MinaAudio>();
    return audio->Open(uri, streaming, error) ? std::move(audio) : nullptr;
}

// `uri` is taken by value because RewindStreaming() passes this object's own `uri_`, which Close()
// clears. Load() runs after the old sound is closed, so a failure doesn't bring the old one back.
bool MinaAudio::Open(std::string uri, bool streaming, const LogFunction& error) {
    Close();
    uri_ = std::move(uri);
    generation_ = GenerationCurrent;
    playType_ = streaming ? PLAYTYPE::PCMStreaming : PLAYTYPE::PCMFull;
    std::string loadError;
    handle_ = Load(loadError);
    if (IsSuccess(handle_)) return true;
    if (UseErrLogDataList) AppendErrLog(ErrLogData::State::Open, handle_);
    // Load() returns an ID or an error code through the same value. The code must not stay in
    // `handle_`, which is -1 whenever no sound is open.
    const int errorCode = std::exchange(handle_, -1);
    // These errors aren't reported, and Close() clears the URI and type. After other errors both
    // are kept, so RewindStreaming() can try to open a stream again.
    if (errorCode == MINA_ERR_LOAD_BUFFER_FULL || IsHarmlessError(errorCode)) Close();
    else
        Report(error, fmt::format("MINA_ERROR(mina_buffer_load_from_ov_{}_from_uri)_URI:{}, RET:{}: {}",
                                  streaming ? "streaming" : "oneshot", uri_, errorCode, loadError));
    return false;
}

// Returns the ID of a decoded sound or of a stream's playback, or a negative error code.
// `loadError` must be empty at the start, because any text in it after decoding counts as a
// failure.
int MinaAudio::Load(std::string& loadError) {
    const bool streaming = playType_ == PLAYTYPE::PCMStreaming;
    auto bytes = ReadUri(uri_, maxSoundBytes);
    if (!bytes) return loadError = "the file can't be read", MINA_ERR_IO_NOT_FOUND;
    std::unique_ptr<SampleReader> stream;
    std::shared_ptr<const DecodedSound> sound;
    // Doesn't hold the lock, because decoding a song takes a while.
    if (streaming) stream = OpenVorbis(*std::move(bytes), loadError);
    else sound = DecodeVorbis(*std::move(bytes), loadError);
    if (!loadError.empty()) return MINA_ERR_OV_FAIL;

    const std::scoped_lock lock(library.mutex);
    // Without an output, a stream fails with a code that IsHarmlessError() accepts, so Open()
    // stays quiet. A decoded sound fails with a code that is reported.
    if (!library.output && streaming) return MINA_ERR_PLAY_BAD_CONTEXT;
    if (!library.output) return loadError = "no sound device", MINA_ERR_LOAD_AL_NOT_INIT;
    // Read again under the lock, because CloseAll() may have run during decoding. The sound is
    // only added now, so it belongs to the new generation.
    generation_ = GenerationCurrent;  // if CloseAll is called later, this generation no longer matches
    // Must come before the next line, which moves `stream` or `sound` away.
    info_ = streaming ? stream->info : sound->info;
    // The sound ID -1 marks the playback as a stream. GetPlayType() and StopPCMAll() rely on this.
    return streaming ? library.AddPlayback(std::move(stream), -1) : library.AddSound(std::move(sound));
}

// Callers get -1 for every failure, and the actual code only reaches the error log and messages.
// If the object was opened in generation 2 and CloseAll() has since raised the counter to 3, it
// fails here without any message.
int MinaAudio::Play(float volume, float pan, float secOffset, bool looping) {
    if (handle_ < 0 || generation_ != GenerationCurrent) return -1;
    const int playIdOrError = Start(volume, pan, secOffset, looping);
    if (IsSuccess(playIdOrError)) return playIdOrError;
    // Start() has released the lock by now, which AppendErrLog() needs to take itself.
    if (UseErrLogDataList) AppendErrLog(ErrLogData::State::Play, playIdOrError);
    // The library no longer has the sound or stream, for example because Reset() removed the
    // stream's playback. The object is then closed, but only after the message is built, because
    // Close() clears the URI and handle used in it.
    if (playIdOrError == MINA_ERR_PLAY_INVALID_BUFFER || playIdOrError == MINA_ERR_PLAY_INVALID_PLAY) {
        const bool streaming = playType_ == PLAYTYPE::PCMStreaming;
        Report(Warning, fmt::format("MINA_WARNING_PLAY_{}_INVALID_OBJECT_URI:{}, {}:{}, UKEY:{}, REAL_UKEY:{}",
                                    streaming ? "STREAMING" : "PCM", uri_, streaming ? "HANDLE" : "BUFFER", handle_,
                                    UniqueKey(), playIdOrError));
        Close();
    } else if (!IsHarmlessError(playIdOrError) && !IsPlayNoExcept) {
        // Only an error from AddPlayback() can get here, since the other codes that Start()
        // returns are handled above or harmless.
        Report(Error, fmt::format("MINA_ERROR(mina_play_advanced)_HANDLE:{}, RET:{}, LOOP:{}", handle_, playIdOrError,
                                  looping ? "True" : "False"));
    }
    return -1;
}

// Returns the ID of the started playback or an error code. The lock is held throughout, so that
// the update thread doesn't see a playback that is only partly set up.
int MinaAudio::Start(float volume, float pan, float secOffset, bool looping) {
    const std::scoped_lock lock(library.mutex);
    if (!library.output) return MINA_ERR_PLAY_BAD_CONTEXT;
    // A stream's handle is already the ID of its playback, so Play() returns the same ID each
    // time. A decoded sound gets a new playback, and so a new ID, for each call.
    int playbackId = handle_;
    if (playType_ == PLAYTYPE::PCMFull) {
        const auto foundSound = library.sounds.find(handle_);
        if (foundSound == library.sounds.end()) return MINA_ERR_PLAY_INVALID_BUFFER;
        playbackId = library.AddPlayback(CreateDecodedReader(foundSound->second), handle_);
        if (IsError(playbackId)) return playbackId;
    }
    // A new playback is always found, but a stream's playback may have been removed since it was
    // opened.
    const auto foundPlayback = library.playbacks.find(playbackId);
    if (foundPlayback == library.playbacks.end()) return MINA_ERR_PLAY_INVALID_PLAY;
    auto& playback = foundPlayback->second;
    playback.SetVolume(volume);
    if (playType_ == PLAYTYPE::PCMFull) playback.SetPan(pan);
    playback.loop = looping;
    playback.Start(secOffset);
    return playbackId;
}

MinaAudio::REWIND_STREAMING_RESULT MinaAudio::RewindStreaming(bool reused) {
    using enum REWIND_STREAMING_RESULT;
    if (playType_ != PLAYTYPE::PCMStreaming || generation_ != GenerationCurrent) return Failed;
    // Load() has already added the playback, and it hasn't been started yet, so there is nothing
    // to rewind.
    if (reused && GetState(handle_) == MINA_ERR_STREAMING_NOT_PLAYING) return Succeed_Initial;
    // Both calls return false if the playback isn't active, so a stream that has ended is reopened
    // below. On success, the stream stays paused at 0 until it is played.
    if (reused && Pause(handle_) && SetSecTime(handle_, 0)) return Succeed_Seek;
    return Open(uri_, true, Error) ? Succeed_Open : Failed;
}

// Safe to repeat: `handle_` is -1 after the first call, which matches no sound or playback. IDs
// are never reused, so an outdated handle can't match someone else's sound either.
bool MinaAudio::Close() {
    const std::scoped_lock lock(library.mutex);
    const auto foundStream = library.playbacks.find(playType_ == PLAYTYPE::PCMStreaming ? handle_ : -1);
    const bool hasStream = foundStream != library.playbacks.end();
    // Must be determined before the erase, which invalidates `foundStream`.
    const bool wasOpen =
        handle_ >= 0 && generation_ == GenerationCurrent && (!hasStream || foundStream->second.IsActive());
    if (hasStream) library.playbacks.erase(foundStream);
    if (handle_ >= 0 && playType_ == PLAYTYPE::PCMFull) library.RemoveSound(handle_);
    handle_ = -1;
    uri_.clear();
    playType_ = PLAYTYPE::None;
    info_ = {};
    return wasOpen;
}

int MinaAudio::OpenAndPlayOneshotStreaming(const std::string& uri, float volume, float pan, float secOffset,
                                           const LogFunction& error) {
    auto audio = OpenOneshot(uri, /*streaming=*/true, error);
    if (!audio) return -1;
    // If isEffectSound is false, the stream plays at volume 0, so the caller still gets an ID.
    const int id = audio->Play(BgmPlayer::isEffectSound ? volume : 0, pan, secOffset, /*looping=*/false);
    // Without this, `audio` would be destroyed on return and its stream closed. If Play() failed,
    // the next Update() removes the entry.
    oneshots.push_back(std::move(audio));
    return id;
}

// Destroying each MinaAudio closes its stream. The count includes streams that have ended but
// haven't been removed by Update() yet.
int MinaAudio::StopOneshotPlayings() {
    const int count = static_cast<int>(oneshots.size());
    oneshots.clear();
    return count;
}

// Doesn't require an active playback, so the states of stopped and unplayed ones can be read too.
// `int{...}` is needed because `Result` would otherwise be the type of the enum.
int MinaAudio::GetState(int playId) {
    return WithPlayback(playId, int{MINA_ERR_PLAY_NOT_PLAYING}, [](auto& playback) { return playback.state(); });
}

bool MinaAudio::Stop(int playId) {
    return WithPlayback(playId, true, [](auto& playback) { return playback.Stop(), true; });
}

bool MinaAudio::Pause(int playId) {
    return ChangeActivePlayback(playId, [](auto& playback) { playback.Pause(); });
}

bool MinaAudio::Resume(int playId) {
    return ChangeActivePlayback(playId, [](auto& playback) { playback.Resume(); });
}

bool MinaAudio::SetVolume(int playId, float volume) {
    return ChangeActivePlayback(playId, [&](auto& playback) { playback.SetVolume(volume); });
}

// Without an active playback, the result is the error code as a float, -10205, so callers must
// check for negative values.
float MinaAudio::GetVolume(int playId) {
    return WithActivePlayback(playId, float{MINA_ERR_PLAY_NOT_PLAYING},
                              [](auto& playback) { return playback.volume(); });
}

bool MinaAudio::SetPanning(int playId, float pan) {
    return ChangeActivePlayback(playId, [&](auto& playback) { playback.SetPan(pan); });
}

float MinaAudio::GetPanning(int playId) {
    return WithActivePlayback(playId, float{MINA_ERR_PLAY_NOT_PLAYING}, [](auto& playback) { return playback.pan(); });
}

bool MinaAudio::SetSecTime(int playId, float seconds) {
    return ChangeActivePlayback(playId, [&](auto& playback) { playback.SetPosition(seconds); });
}

// The result 0 can mean the start of the sound or that no active playback was found.
float MinaAudio::GetSecTime(int playId) {
    return WithActivePlayback(playId, 0.f, [](auto& playback) { return playback.MeasurePosition(); });
}

float MinaAudio::GetSecTimeTotal(int playId) {
    return WithActivePlayback(playId, 0.f, [](auto& playback) { return playback.Length(); });
}

// The fraction is relative to the whole length: 0.25 of a 120-second sound seeks to 30 seconds.
bool MinaAudio::SetNormalizedTime(int playId, float fraction) {
    return ChangeActivePlayback(playId, [&](auto& playback) { playback.SetPosition(fraction * playback.Length()); });
}

float MinaAudio::GetNormalizedTime(int playId) {
    return WithActivePlayback(playId, 0.f,
                              [](auto& playback) { return playback.MeasurePosition() / playback.Length(); });
}

bool MinaAudio::SetLoop(int playId, bool loop) {
    return ChangeActivePlayback(playId, [&](auto& playback) { playback.loop = loop; });
}

bool MinaAudio::IsLoop(int playId) {
    return WithActivePlayback(playId, false, [](auto& playback) { return playback.loop; });
}

// Tags can be set and read on inactive playbacks too, as long as the library still has them.
bool MinaAudio::SetTextTag(int playId, const std::string& tag) {
    return WithPlayback(playId, false, [&](auto& playback) { return playback.tag = tag, true; });
}

std::string MinaAudio::GetTextTag(int playId) {
    return WithPlayback(playId, std::string(), [](auto& playback) { return playback.tag; });
}

// The key is the ID itself, which is enough because IDs are never reused.
int MinaAudio::GetUniqueKey(int playId) {
    return WithPlayback(playId, int{MINA_ERR_PLAY_NOT_PLAYING}, [&](auto&) { return playId; });
}

// For example, (7, 7) gives 0 while playback 7 exists and -10205 afterwards, and (7, 8) always
// gives -10205.
int MinaAudio::mina_is_valid(int playId, int uniqueKey) {
    return playId == uniqueKey && GetUniqueKey(playId) >= 0 ? 0 : MINA_ERR_PLAY_NOT_PLAYING;
}

int MinaAudio::GetPlayType(int playId) {
    return WithPlayback(playId, int{MINA_ERR_PLAY_NOT_PLAYING},
                        [](auto& playback) { return playback.soundId < 0 ? MINA_TYPE_STREAMING : MINA_TYPE_PLAY; });
}

// A stream gives -1 and a missing playback gives -10205, so a test for negative values alone
// doesn't distinguish them.
int MinaAudio::GetPlayIdToBufferId(int playId) {
    return WithPlayback(playId, int{MINA_ERR_PLAY_NOT_PLAYING}, [](auto& playback) { return playback.soundId; });
}

bool MinaAudio::IsValidBuffer(int bufferId, int uniqueKey) {
    const std::scoped_lock lock(library.mutex);
    return bufferId == uniqueKey && library.sounds.contains(bufferId);
}

// The log functions are set first so that Init() can report errors to them. Raising the generation
// makes objects opened earlier refuse to play. Init() must come before UpdateAsync(), because the
// thread can't start while the library is closed.
void MinaAudio::StartUp(LogFunction verbose, LogFunction warning, LogFunction error) {
    Verbose = std::move(verbose), Warning = std::move(warning), Error = std::move(error);
    ++GenerationCurrent;
    Init(512, 32);
    UpdateAsync(UsualFrameRate);
}

void MinaAudio::CleanUp() {
    CloseAll();
    TerminateMina();
    Verbose = Warning = Error = nullptr;
}

std::vector<std::string> MinaAudio::GetDeviceList(int& defaultIdx) { return Output::ListDeviceNames(defaultIdx); }

// Stores the settings in the library, where InitMina() finds them when it opens the library again.
// The inner block releases the lock before Open(), which InitMina() also calls without it.
static bool OpenLibrary(const std::string& deviceName, int bufferMax, int playMax) {
    {
        const std::scoped_lock lock(library.mutex);
        library.deviceName = deviceName, library.maxSounds = bufferMax, library.maxPlaybacks = playMax,
        library.volume = 1;
    }
    return library.Open();
}

bool MinaAudio::InitAdvanced(int deviceIdx, int bufferMax, int playMax) {
    int defaultIndex;
    const auto devices = GetDeviceList(defaultIndex);
    const bool isValidIndex = deviceIdx >= 0 && deviceIdx < std::ssize(devices);
    if (isValidIndex && OpenLibrary(devices[deviceIdx], bufferMax, playMax)) return true;
    // With two devices, the indices 0 and 1 are valid, and 2 gives -10002 without trying to open
    // anything.
    const int errorCode = isValidIndex ? Output::lastError.result : MINA_ERR_INIT_INVALID_DEVICE_ID;
    Report(Error, fmt::format("MINA_ERROR(mina_init_advanced)_RET:{}", errorCode));
    return false;
}

bool MinaAudio::Init(int bufferMax, int playMax) {
    const bool opened = OpenLibrary("", bufferMax, playMax);
    const auto& [result, alcError, alError] = Output::lastError;
    if (!opened)
        Report(Error, fmt::format("MINA_ERROR(mina_init):{}, ALC_ERROR:{}, AL_ERROR:{}", result, alcError, alError));
    return opened;
}

bool MinaAudio::InitMina() { return library.Open(); }

void MinaAudio::TerminateMina() {
    oneshots.clear();
    library.Close();
}

// Also true for a silent output.
bool MinaAudio::IsActivate() {
    const std::scoped_lock lock(library.mutex);
    return library.output != nullptr;
}

void MinaAudio::mina_restore() {
    SoundLibrary::Lock lock(library.mutex);
    library.ReplaceLostOutput(lock);
}

// `frameRate` is an interval in seconds, not a frequency: 0.025 means 40 updates per second.
bool MinaAudio::UpdateAsync(float frameRate) {
    library.SetUpdateInterval(frameRate);
    return library.TryStartThread();
}

// Waits until the thread has ended, because assigning to a std::jthread joins it. From then on,
// Update() updates the playbacks itself.
void MinaAudio::UpdateAsyncStop() { library.StopThread(); }
void MinaAudio::SetFrameRate(float frameRate) { library.SetUpdateInterval(frameRate); }

// Only sets a flag. The mutex is released again on return.
void MinaAudio::UpdateLock(bool pause) {
    const std::scoped_lock lock(library.mutex);
    library.isPaused = pause;
}

void MinaAudio::Update() {
    // The lock must end with this block, because GetState() and the destructors of removed streams
    // below lock the mutex themselves.
    if (!library.HasThread()) {
        SoundLibrary::Lock lock(library.mutex);
        library.Update(lock);
    }
    // Paused streams are kept so that they can be resumed. Streams whose playback is gone give an
    // error code and are removed too.
    std::erase_if(oneshots, [](auto& audio) {
        const int state = GetState(audio->Handle());
        return state != MINA_STATE_PLAYING && state != MINA_STATE_PAUSED;
    });
}

void MinaAudio::Reset() {
    // Must be done before locking, because each destructor calls Close(). The same order is used
    // in StopAll() and CloseAll().
    oneshots.clear();
    const std::scoped_lock lock(library.mutex);
    library.playbacks.clear();
}

// Only the one-shot streams are counted. Other playbacks are stopped but stay in the library's map
// here.
int MinaAudio::StopAll() {
    const int count = StopOneshotPlayings();
    const std::scoped_lock lock(library.mutex);
    for (auto& [id, playback] : library.playbacks) playback.Stop();
    return count;
}

int MinaAudio::StopPCMAll() {
    const std::scoped_lock lock(library.mutex);
    int count = 0;
    for (auto& [id, playback] : library.playbacks)
        if (playback.soundId >= 0) playback.Stop(), ++count;
    return count;
}

int MinaAudio::CloseAll() {
    StopOneshotPlayings();
    const std::scoped_lock lock(library.mutex);
    // Raised under the lock, so that Load() adds its sound either before this, to be removed
    // below, or in the new generation. Streams aren't removed here, but their objects can no
    // longer play or rewind them.
    ++GenerationCurrent;
    const int count = static_cast<int>(library.sounds.size());
    while (!library.sounds.empty()) library.RemoveSound(library.sounds.begin()->first);
    return count;
}

void MinaAudio::PauseAll(bool pause) {
    const std::scoped_lock lock(library.mutex);
    for (auto& [id, playback] : library.playbacks) pause ? playback.Pause() : playback.Resume();
}

void MinaAudio::SetMasterVolume(float volume) {
    const std::scoped_lock lock(library.mutex);
    library.volume = volume;
    if (library.output) library.output->MakeCurrent(volume);
}

int MinaAudio::GetPlayCount() {
    const std::scoped_lock lock(library.mutex);
    return static_cast<int>(library.playbacks.size());
}

int MinaAudio::GetPlayMax() { return static_cast<int>(library.maxPlaybacks); }

// With a maximum of 32 and 5 playbacks, the result is 27. Opened streams count even before they
// are played.
int MinaAudio::QueryIdleCount() {
    const std::scoped_lock lock(library.mutex);
    return library.output ? static_cast<int>(library.maxPlaybacks - library.playbacks.size()) : 0;
}

// This is the device's own limit, which is independent of `maxPlaybacks`.
int MinaAudio::GetPlayLimit() {
    const std::scoped_lock lock(library.mutex);
    return library.output ? library.output->MaxPlaybacks() : 0;
}

// Returns a copy, so the caller can read it while other threads add entries.
std::vector<MinaAudio::ErrLogData> MinaAudio::ErrLogBuffer() {
    const std::scoped_lock lock(library.mutex);
    return errorLog;
}

void MinaAudio::AppendErrLog(ErrLogData::State state, int ret) const {
    const std::scoped_lock lock(library.mutex);
    errorLog.push_back({.state = state,
                        .ret = ret,
                        .playType = playType_,
                        .handle = handle_,
                        .uri = uri_,
                        .time = std::chrono::system_clock::now()});
}

// Adds the entry even if UseErrLogDataList is false. The other fields keep their defaults, so
// `state` is Open although no sound was involved.
void MinaAudio::AppendErrLogCustom(const std::string& msg) {
    const std::scoped_lock lock(library.mutex);
    errorLog.push_back({.msg = msg});
}

}
