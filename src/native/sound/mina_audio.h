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

// One opened sound, and all that can be done with sounds that play. A decoded sound can play many times at once; each
// time has a play id of its own. A stream plays once at a time, and its handle is its play id.
//
// No id is ever given out twice. What has ended answers quietly that it doesn't play.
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
        MINA_ERR_STREAMING_NOT_PLAYING = -10310,  // not yet
        MINA_ERR_LOAD_BUFFER_FULL = -10101,
        MINA_ERR_LOAD_AL_NOT_INIT = -10104,
        MINA_ERR_IO_NOT_FOUND = -10606,
        MINA_ERR_OV_FAIL = -10701,
    };
    static constexpr bool IsSuccess(int ret) { return ret >= MINA_OK; }  // an id, a state or a count
    static constexpr bool IsError(int ret) { return ret < MINA_OK; }
    enum { MINA_STATE_PLAYING = 101, MINA_STATE_PAUSED = 102, MINA_STATE_STOPPED = 103 };
    enum { MINA_TYPE_NONE = 0, MINA_TYPE_PLAY = 1, MINA_TYPE_STREAMING = 2 };  // of a play
    enum class PLAYTYPE { None, PCMFull, PCMStreaming };
    enum class REWIND_STREAMING_RESULT { Succeed_Initial, Succeed_Seek, Succeed_Open, Failed };
    using LogFunction = std::function<void(const std::string&)>;  // called from any thread

    MinaAudio() = default;
    ~MinaAudio() override { Close(); }

    // What was open is closed first. Why it fails is told to the error sink: another one for who can go on without it.
    // May be called from any thread.
    bool Open(std::string uri, bool streaming, const LogFunction& error = Error);
    static std::unique_ptr<MinaAudio> OpenOneshot(const std::string& uri, bool streaming,
                                                  const LogFunction& error = Error);  // null if it fails
    // Volumes go from 0 to 1, the pan from 0 on the left to 1 on the right; a stream is always in the centre. Returns
    // the play id, -1 if it doesn't play. A stream that plays already starts again from there. What the library no
    // longer has is warned of and closed; but all that was opened before the last CloseAll is refused in silence.
    int Play(float volume, float pan, float secOffset, bool looping);
    // Readies a stream to play from its start: where it is, if that is `reused` and goes, or by opening it anew, which
    // gives it another handle.
    REWIND_STREAMING_RESULT RewindStreaming(bool reused);
    // And ends what it plays. False if there was nothing to close, or only a stream that no longer played.
    bool Close();

    bool IsPlayNoExcept = false;  // it may fail to play without an error line

    int Handle() const { return handle_; }  // -1 once it is closed
    int UniqueKey() const { return handle_; }
    const std::string& Uri() const { return uri_; }
    PLAYTYPE PlayType() const { return playType_; }
    const BufferInfo& Info() const { return info_; }

    // Plays a stream that closes itself. Silent while effects are switched off.
    static int OpenAndPlayOneshotStreaming(const std::string& uri, float volume, float pan, float secOffset,
                                           const LogFunction& error = Error);
    static int StopOneshotPlayings();  // returns how many there were

    // One play, by its id. Where it doesn't play, these return false, 0 seconds or a negative code.
    static int GetState(int playId);
    static bool Stop(int playId);  // true whatever it did
    static bool Pause(int playId);
    static bool Resume(int playId);
    static bool SetVolume(int playId, float volume);
    static float GetVolume(int playId);
    static bool SetPanning(int playId, float pan);
    static float GetPanning(int playId);
    static bool SetSecTime(int playId, float seconds);
    static float GetSecTime(int playId);  // what is heard at this moment
    static float GetSecTimeTotal(int playId);
    static bool SetNormalizedTime(int playId, float part);
    static float GetNormalizedTime(int playId);
    static bool SetLoop(int playId, bool loop);
    static bool IsLoop(int playId);
    static bool SetTextTag(int playId, const std::string& tag);
    static std::string GetTextTag(int playId);
    static int GetUniqueKey(int playId);
    static int mina_is_valid(int playId, int uniqueKey);  // 0 while the id denotes the play that had that key
    static bool IsValidPlay(int playId, int uniqueKey) { return mina_is_valid(playId, uniqueKey) == MINA_OK; }
    static int GetPlayType(int playId);
    static int GetPlayIdToBufferId(int playId);              // the handle of the decoded sound that it plays
    static bool IsValidBuffer(int bufferId, int uniqueKey);  // that sound is still there

    // The library as a whole.
    static void StartUp(LogFunction verbose, LogFunction warning, LogFunction error);
    static void CleanUp();
    static std::vector<std::string> GetDeviceList(int& defaultIdx);  // their names
    // With one of these or, where that does not open, the default device. False for one that isn't in the list.
    static bool InitAdvanced(int deviceIdx, int bufferMax, int playMax);
    static bool Init(int bufferMax, int playMax);  // with the default device
    static bool InitMina();                        // once more, as it was
    static void TerminateMina();
    static bool IsActivate();
    static void mina_restore();  // after a time in the background, in which the device may have gone
    static void Reset();         // ends all plays, and keeps the sounds
    static int StopAll();
    static int StopPCMAll();  // the plays of decoded sounds alone; returns how many
    static int CloseAll();    // ends one-shots, and lets all decoded sounds go; returns how many
    static void PauseAll(bool pause);
    static void SetMasterVolume(float volume);
    static int GetPlayCount();
    static int GetPlayMax();
    static int QueryIdleCount();  // how many more can play
    static int GetPlayLimit();    // how many plays the device allows

    // What plays is fed by a thread that looks after it every so many seconds or, without one, by Update.
    static constexpr float UsualFrameRate = 0.025f;
    static bool UpdateAsync(float frameRate);
    static void UpdateAsyncStop();
    static void SetFrameRate(float frameRate);
    static void UpdateLock(bool lock);  // holds both, until it is released
    static void Update();               // once a frame

    // While this is switched on, each sound that fails to open or to play is recorded.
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
    static std::vector<ErrLogData> ErrLogBuffer();  // so far
    void AppendErrLog(ErrLogData::State state, int ret) const;
    static void AppendErrLogCustom(const std::string& msg);

    static inline LogFunction Verbose, Warning, Error;  // without one, lines go to the log

private:
    int Load(std::string& fault);
    int Start(float volume, float pan, float secOffset, bool looping);

    static inline std::atomic<int> GenerationCurrent = 0;
    int generation_ = 0;
    int handle_ = -1;
    std::string uri_;
    PLAYTYPE playType_ = PLAYTYPE::None;
    BufferInfo info_;
};

}
