#pragma once
#include "foundation/ref.h"
#include "native/sound/sample_reader.h"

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
        MINA_ERR_PLAY_FULL = -10201,
        MINA_ERR_PLAY_NOT_PLAYING = -10205,
        MINA_ERR_STREAMING_NOT_PLAYING = -10310,  // not yet
        MINA_ERR_LOAD_BUFFER_FULL = -10101,
        MINA_ERR_LOAD_AL_NOT_INIT = -10104,
        MINA_ERR_IO_NOT_FOUND = -10606,
        MINA_ERR_OV_FAIL = -10701,
    };
    enum { MINA_STATE_PLAYING = 101, MINA_STATE_PAUSED = 102, MINA_STATE_STOPPED = 103 };
    enum class PLAYTYPE { None, PCMFull, PCMStreaming };
    using LogFunction = std::function<void(const std::string&)>;  // called from any thread

    ~MinaAudio() override { Close(); }

    // Null if it can't be opened, which the error sink is told: another one for who can go on without it. May be called
    // from any thread.
    static std::unique_ptr<MinaAudio> OpenOneshot(const std::string& uri, bool streaming,
                                                  const LogFunction& error = Error);
    // Volumes go from 0 to 1, the pan from 0 on the left to 1 on the right; a stream is always in the centre. Returns
    // the play id, -1 if it doesn't play. A stream that plays already starts again from there.
    int Play(float volume, float pan, float secOffset, bool looping);
    void Close();  // and ends what it plays

    int Handle() const { return handle_; }  // -1 once it is closed
    const std::string& Uri() const { return uri_; }
    PLAYTYPE PlayType() const { return playType_; }
    const BufferInfo& Info() const { return info_; }

    // Plays a stream that closes itself. Silent while effects are switched off.
    static int OpenAndPlayOneshotStreaming(const std::string& uri, float volume, float pan, float secOffset);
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

    // The library as a whole. It steps itself, or with each frame.
    static void StartUp(LogFunction verbose, LogFunction warning, LogFunction error);
    static void CleanUp();
    static bool Init(int bufferMax, int playMax);
    static bool InitMina();  // once more, as it was
    static void TerminateMina();
    static bool IsActivate();
    static void mina_restore();  // after a time in the background, in which the device may have gone
    static void Update();        // once a frame
    static void Reset();         // ends all plays, and keeps the sounds
    static int StopAll();
    static void PauseAll(bool pause);
    static void SetMasterVolume(float volume);
    static int GetPlayCount();
    static int GetPlayMax();

    static inline LogFunction Verbose, Warning, Error;  // without one, lines go to the log

private:
    MinaAudio() = default;
    int Open(const std::string& uri, bool streaming, std::string& fault);

    int handle_ = -1;
    std::string uri_;
    PLAYTYPE playType_ = PLAYTYPE::None;
    BufferInfo info_;
};

}
