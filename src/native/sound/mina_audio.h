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

// A sound, and functions that control playbacks. A decoded sound can be played several times at once, and each playback
// has its own ID. A stream, which is decoded while it plays, can only be played once at a time.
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
        MINA_ERR_PLAY_BAD_CONTEXT = -10208,       // no sound device is open, not even a silent one
        MINA_ERR_STREAMING_NOT_PLAYING = -10310,  // the stream hasn't been played yet
        MINA_ERR_LOAD_BUFFER_FULL = -10101,
        MINA_ERR_LOAD_AL_NOT_INIT = -10104,
        MINA_ERR_IO_NOT_FOUND = -10606,
        MINA_ERR_OV_FAIL = -10701,
    };
    static constexpr bool IsSuccess(int ret) { return ret >= MINA_OK; }  // errors are negative numbers
    static constexpr bool IsError(int ret) { return ret < MINA_OK; }
    enum { MINA_STATE_PLAYING = 101, MINA_STATE_PAUSED = 102, MINA_STATE_STOPPED = 103 };
    enum { MINA_TYPE_NONE = 0, MINA_TYPE_PLAY = 1, MINA_TYPE_STREAMING = 2 };  // types of playbacks
    enum class PLAYTYPE { None, PCMFull, PCMStreaming };
    enum class REWIND_STREAMING_RESULT { Succeed_Initial, Succeed_Seek, Succeed_Open, Failed };
    using LogFunction = std::function<void(const std::string&)>;  // can be called on any thread

    MinaAudio() = default;
    ~MinaAudio() override { Close(); }

    // Opens a sound and closes the previous one. On failure, returns false and passes the reason to `error`, unless the
    // failure is harmless, such as too many open sounds. Can be called on any thread.
    bool Open(std::string uri, bool streaming, const LogFunction& error = Error);
    static std::unique_ptr<MinaAudio> OpenOneshot(const std::string& uri, bool streaming,
                                                  const LogFunction& error = Error);  // returns null on failure
    // Plays the sound and returns the ID of the playback, or -1 on failure. `volume` ranges from 0 to 1, and `pan` from
    // 0 (left) to 1 (right). Streams ignore `pan`.
    int Play(float volume, float pan, float secOffset, bool looping);
    // Prepares a stream to be played from its start. If `reused` is false or the stream has ended, reopens the file,
    // which changes the handle.
    REWIND_STREAMING_RESULT RewindStreaming(bool reused);
    // Closes the sound and stops its playbacks. Returns false if no sound was open, and in some cases for a stream,
    // such as before it is first played.
    bool Close();

    bool IsPlayNoExcept = false;  // if true, Play() doesn't report errors, only warnings

    int Handle() const { return handle_; }  // -1 before Open() and after Close()
    int UniqueKey() const { return handle_; }
    const std::string& Uri() const { return uri_; }
    PLAYTYPE PlayType() const { return playType_; }
    const BufferInfo& Info() const { return info_; }

    // Plays a sound once and closes it when it ends.
    static int OpenAndPlayOneshotStreaming(const std::string& uri, float volume, float pan, float secOffset,
                                           const LogFunction& error = Error);
    static int StopOneshotPlayings();  // stops the sounds of OpenAndPlayOneshotStreaming(); returns their number

    // These functions apply to one playback. If it no longer exists, most of them return false, 0 or a negative error
    // code.
    static int GetState(int playId);
    static bool Stop(int playId);  // returns true even if nothing was playing
    static bool Pause(int playId);
    static bool Resume(int playId);
    static bool SetVolume(int playId, float volume);
    static float GetVolume(int playId);
    static bool SetPanning(int playId, float pan);
    static float GetPanning(int playId);
    static bool SetSecTime(int playId, float seconds);
    static float GetSecTime(int playId);  // returns the position that the player hears now, in seconds
    static float GetSecTimeTotal(int playId);
    static bool SetNormalizedTime(int playId, float fraction);
    static float GetNormalizedTime(int playId);
    static bool SetLoop(int playId, bool loop);
    static bool IsLoop(int playId);
    static bool SetTextTag(int playId, const std::string& tag);
    static std::string GetTextTag(int playId);
    static int GetUniqueKey(int playId);
    // Returns MINA_OK if the playback exists and has this key, as returned by GetUniqueKey().
    static int mina_is_valid(int playId, int uniqueKey);
    static bool IsValidPlay(int playId, int uniqueKey) { return mina_is_valid(playId, uniqueKey) == MINA_OK; }
    static int GetPlayType(int playId);
    // Returns the handle of the playback's sound, or -1 for a stream.
    static int GetPlayIdToBufferId(int playId);
    static bool IsValidBuffer(int bufferId, int uniqueKey);  // returns whether a decoded sound is still open

    // These functions apply to the whole sound library.
    static void StartUp(LogFunction verbose, LogFunction warning, LogFunction error);
    static void CleanUp();
    static std::vector<std::string> GetDeviceList(int& defaultIdx);
    // Opens a device from GetDeviceList or, if that fails, the default device or a silent one. Returns false if
    // `deviceIdx` is invalid or no device could be opened.
    static bool InitAdvanced(int deviceIdx, int bufferMax, int playMax);
    static bool Init(int bufferMax, int playMax);  // opens the default sound device, or a silent one
    static bool InitMina();                        // opens the sound library again, with the previous settings
    static void TerminateMina();
    static bool IsActivate();
    static void mina_restore();  // looks for another sound device if the current one was lost or is silent
    static void Reset();         // stops and removes all playbacks, but keeps decoded sounds open
    static int StopAll();
    static int StopPCMAll();  // stops all playbacks except streams; returns their number
    static int CloseAll();    // calls StopOneshotPlayings() and closes decoded sounds; returns the number of the latter
    static void PauseAll(bool pause);
    static void SetMasterVolume(float volume);
    static int GetPlayCount();
    static int GetPlayMax();
    static int QueryIdleCount();  // returns how many more sounds can be played now
    static int GetPlayLimit();    // returns how many sounds the device can play at once

    static constexpr float UsualFrameRate = 0.025f;
    // Starts a thread that updates all playbacks every `frameRate` seconds. Without this thread, Update() does that.
    static bool UpdateAsync(float frameRate);
    static void UpdateAsyncStop();
    static void SetFrameRate(float frameRate);
    static void UpdateLock(bool lock);  // true pauses the updates of playbacks, and false continues them
    static void Update();               // must be called once a frame

    // A sound that couldn't be opened or played, or a message. Sounds are only recorded while UseErrLogDataList is
    // true.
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

    // Functions that receive warnings and errors; if one isn't set, its messages go to the log. Verbose is never
    // called.
    static inline LogFunction Verbose, Warning, Error;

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
