#pragma once
#include "play/rules/note.h"
#include "play/rules/play_setup.h"
#include "play/rules/play_state.h"
#include "play/rules/play_view.h"
#include "play/rules/skill_controll.h"
#include "play/rules/touch.h"

#include <memory>
#include <span>

namespace velmorine {

class SeqSequencer;

// Where the chart stands in a frame.
struct PlayClock {
    bool isPlaying = true;  // fingers play only while the chart runs
    double tick = 0;
    float sec = 0;
    float beat01 = 0;    // phase of the beat
    float frameSec = 0;  // since the last frame, on the frame's own clock

    static PlayClock Of(const SeqSequencer& sequencer, bool isPlaying, float frameSec);
    static PlayClock At(const SeqContext& context, float sec, float frameSec);
};

// The rules of one play: the same chart, setup, clocks and touches always give the same judgements, score, life and
// skills. Each frame goes
//     session.Update(clock, touches);    // the view is told what happened
//     ... session.RenderNotes(), session.LongLines(), session.Tracks() ...    // and draws what there is to see
class PlaySession {
public:
    struct LongLine {
        const Note *note, *next;  // the line runs to the vanishing point while `next` is not in view
        bool isMiss;
    };

    PlaySession(const PlaySetup& setup, const SeqContext& context, const PlayField& field, PlayView& view);
    ~PlaySession();

    void Update(const PlayClock& clock, std::span<const PlayTouch> touches);
    void Seek(const PlayClock& clock);  // the attempt begins there: what lies before it is missed
    void Reset();                       // a new attempt
    void Continue();                    // after a game over: with full life
    void ResyncNotes(int noteSync, float calibration);

    const PlayState& State() const;
    const SkillControll& Skills() const;
    MODE Mode() const;
    std::span<const TrackInfo, kLanes> Tracks() const;

    // What is in view, in the order in which it is drawn: lines first, and the nearest note last.
    std::span<const LongLine> LongLines() const;
    std::span<const Note* const> RenderNotes() const;

    std::span<const Note> Notes() const;  // of the whole chart

private:
    struct Rules;
    std::unique_ptr<Rules> rules_;
};

}
