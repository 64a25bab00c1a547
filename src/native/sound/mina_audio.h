#pragma once
#include "foundation/ref.h"
#include "native/sound/sample_reader.h"

#include <atomic>
#include <chrono>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace velmorine {

// An open sound, and functions for everything that is playing. A decoded sound can have several playbacks at once, each
// with its own play id. A stream can only have one, whose play id is the stream's handle.
//
// Ids are never reused. For a playback that has ended, the functions simply report that it isn't playing.
class MinaAudio : public Object {
public:
    enum {
        MINA_OK = 0,
        MINA_ERR_INIT_INVALID_DEVICE_ID = -10002,
        MINA_ERR_INIT_FAILED_ALC_OPEN_DEVICE = -10005,
        MINA_ERR_INIT_FAILED_ALC_CREATE_CONTEXT = -10006,
        MINA_ERR_PLAY_FULL = -10201,
        MINA_ERR_PLAY_INVALID_BUFFER = -10202,
        MINA_ERR_PLAY_INVALID_PLAY = -10203,
        MINA_ERR_PLAY_NOT_PLAYING = -10205,
        MINA_ERR_PLAY_BAD_CONTEXT = -10208,       // no device is open
        MINA_ERR_STREAMING_NOT_PLAYING = -10310,  // opened, but never played
        MINA_ERR_LOAD_BUFFER_FULL = -10101,
        MINA_ERR_LOAD_AL_NOT_INIT = -10104,
        MINA_ERR_IO_NOT_FOUND = -10606,
        MINA_ERR_OV_FAIL = -10701,
    };
    static constexpr bool IsSuccess(int ret) { return ret >= MINA_OK; }  // success: an id, a state or a count
    static constexpr bool IsError(int ret) { return ret < MINA_OK; }
    enum { MINA_STATE_PLAYING = 101, MINA_STATE_PAUSED = 102, MINA_STATE_STOPPED = 103 };
    enum { MINA_TYPE_NONE = 0, MINA_TYPE_PLAY = 1, MINA_TYPE_STREAMING = 2 };  // returned by GetPlayType
    enum class PLAYTYPE { None, PCMFull, PCMStreaming };
    enum class REWIND_STREAMING_RESULT { Succeed_Initial, Succeed_Seek, Succeed_Open, Failed };
    using LogFunction = std::function<void(const std::string&)>;  // may be called on any thread

    MinaAudio() = default;
    ~MinaAudio() override { Close(); }

    // Closes the previous sound first. Unexpected errors are passed to `error`, so callers can replace it if the sound
    // is optional. Can be called on any thread.
    bool Open(std::string uri, bool streaming, const LogFunction& error = Error);
    static std::unique_ptr<MinaAudio> OpenOneshot(const std::string& uri, bool streaming,
                                                  const LogFunction& error = Error);  // null on failure
    // `volume` ranges from 0 to 1, and `pan` from 0 (left) to 1 (right); `pan` is ignored for streams. Returns the play
    // id, or -1 if the sound can't be played. A stream that is already playing restarts at `secOffset`. If the sound is
    // no longer in the library, it is closed with a warning; after CloseAll, this fails silently.
    int Play(float volume, float pan, float secOffset, bool looping);
    // Prepares a stream to be played from its start. If `reused` is true, rewinds the open stream if possible.
    // Otherwise opens the file again, which changes the handle.
    REWIND_STREAMING_RESULT RewindStreaming(bool reused);
    // Closes the sound and stops its playbacks. Returns false if nothing was open, or only a stream that was neither
    // playing nor paused.
    bool Close();

    bool IsPlayNoExcept = false;  // if true, Play reports warnings, but no errors

    int Handle() const { return handle_; }  // -1 if closed
    int UniqueKey() const { return handle_; }
    const std::string& Uri() const { return uri_; }
    PLAYTYPE PlayType() const { return playType_; }
    const BufferInfo& Info() const { return info_; }

    // Plays a stream that closes itself when it ends. It is silent if sound effects are switched off.
    static int OpenAndPlayOneshotStreaming(const std::string& uri, float volume, float pan, float secOffset,
                                           const LogFunction& error = Error);
    static int StopOneshotPlayings();  // returns how many one-shots there were

    // Functions for one playback. Most of them require it to be playing or paused, and otherwise return false, 0 or a
    // negative error code.
    static int GetState(int playId);
    static bool Stop(int playId);  // always returns true
    static bool Pause(int playId);
    static bool Resume(int playId);
    static bool SetVolume(int playId, float volume);
    static float GetVolume(int playId);
    static bool SetPanning(int playId, float pan);
    static float GetPanning(int playId);
    static bool SetSecTime(int playId, float seconds);
    static float GetSecTime(int playId);  // the position that is audible now
    static float GetSecTimeTotal(int playId);
    static bool SetNormalizedTime(int playId, float fraction);
    static float GetNormalizedTime(int playId);
    static bool SetLoop(int playId, bool loop);
    static bool IsLoop(int playId);
    static bool SetTextTag(int playId, const std::string& tag);
    static std::string GetTextTag(int playId);
    static int GetUniqueKey(int playId);
    static int mina_is_valid(int playId, int uniqueKey);  // MINA_OK if the playback exists and has that key
    static bool IsValidPlay(int playId, int uniqueKey) { return mina_is_valid(playId, uniqueKey) == MINA_OK; }
    static int GetPlayType(int playId);
    static int GetPlayIdToBufferId(int playId);              // handle of the decoded sound, or -1 for a stream
    static bool IsValidBuffer(int bufferId, int uniqueKey);  // whether the decoded sound is still open

    // Functions for the whole library.
    static void StartUp(LogFunction verbose, LogFunction warning, LogFunction error);
    static void CleanUp();
    static std::vector<std::string> GetDeviceList(int& defaultIdx);
    // Opens a device from GetDeviceList or, if that fails, the default device. Returns false if the index is invalid.
    static bool InitAdvanced(int deviceIdx, int bufferMax, int playMax);
    static bool Init(int bufferMax, int playMax);  // opens the default device
    static bool InitMina();                        // reopens the library with the same settings
    static void TerminateMina();
    static bool IsActivate();
    static void mina_restore();  // looks for a real device if the current one is lost or silent
    static void Reset();         // ends all playbacks, but keeps decoded sounds
    static int StopAll();
    static int StopPCMAll();  // stops decoded sounds, but not streams; returns how many it stopped
    static int CloseAll();    // stops one-shots, then closes all decoded sounds and returns their number
    static void PauseAll(bool pause);
    static void SetMasterVolume(float volume);
    static int GetPlayCount();
    static int GetPlayMax();
    static int QueryIdleCount();  // how many more sounds can play
    static int GetPlayLimit();    // how many sounds the device can play at once

    // A thread supplies playbacks with data every `frameRate` seconds. If the thread isn't running, Update does this.
    static constexpr float UsualFrameRate = 0.025f;
    static bool UpdateAsync(float frameRate);
    static void UpdateAsyncStop();
    static void SetFrameRate(float frameRate);
    static void UpdateLock(bool lock);  // true pauses all updates, false resumes them
    static void Update();               // call this once a frame

    // An entry of the error log: a custom message, or a sound that couldn't be opened or played. Such sounds are only
    // recorded while UseErrLogDataList is true.
    struct ErrLogData {
        enum class State { Open, Play };
        State state{};
        int ret = 0;
        PLAYTYPE playType{};
        int handle = 0;
        std::string uri;
        std::chrono::system_clock::time_point time;
        std::string msg;
    };
    static inline std::atomic<bool> UseErrLogDataList = false;
    static std::vector<ErrLogData> ErrLogBuffer();
    void AppendErrLog(ErrLogData::State state, int ret) const;
    static void AppendErrLogCustom(const std::string& msg);

    static inline LogFunction Verbose, Warning, Error;  // if not set, messages go to the log

private:
    int Load(std::string& error);
    int Start(float volume, float pan, float secOffset, bool looping);

    static inline std::atomic<int> GenerationCurrent = 0;
    int generation_ = 0;
    int handle_ = -1;
    std::string uri_;
    PLAYTYPE playType_ = PLAYTYPE::None;
    BufferInfo info_;
};

}
