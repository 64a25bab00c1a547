#pragma once
#include "native/chart/records.h"
#include "play/rules/enums.h"
#include "play/rules/play_field.h"

#include <span>
#include <string>
#include <vector>

namespace velmorine {

class SeqContext;
struct LongNoteInfo;

inline constexpr int kMusicObject = 1;  // an event of this object starts the music

// One event of a chart, for the whole play; those that players hit are play notes. Of the three times, `Origin` is the
// charted one, the plain one is when it is shown at the judgement line, and `Cali` when it is to be touched.
struct Note {
    enum class NOTE_TYPE : int8_t { None = -1, Default, LongStart, Long };

    Note(const SeqContext& context, const SEQEvent& event, bool isPlayNote, float noteSyncSec, float calibrationSec);
    void Resync(const SeqContext& context, float noteSyncSec, float calibrationSec);
    void Clear();  // before each attempt; the start of a long note clears that, too
    void SetSpecial(int type) { SpecialType = type, IsSpecial = type != -1; }
    void End() { IsFirst = false, IsEnd = true; }

    int Id = 0;  // its place among the notes
    int ChannelId = 0, ObjectId = 0, Property = 0;
    int TickOrigin = 0, Tick = 0, TickEnd = 0, TickCali = 0;
    float SecOrigin = 0, SecEndOrigin = 0, SecCali = 0;

    NOTE_TYPE NoteType = NOTE_TYPE::None;
    bool IsPlayNote = false, IsLongNote = false;
    bool IsLongSlide = false;  // at one instant with its neighbour in the long note
    bool IsSpecial = false;
    int SpecialType = -1;  // the slot of the card that it belongs to

    bool IsFirst = true;  // not judged yet in this attempt
    bool IsView = false, IsEnd = false;
    JUDGEMENT Judge = JUDGEMENT::None;
    float JudgeRate = 0;  // 1 is exactly in time
    int JudgeTick = 0;

    LongNoteInfo* LongInfo = nullptr;
    Note *LongPrev = nullptr, *LongNext = nullptr;
    bool IsLongStart() const { return NoteType == NOTE_TYPE::LongStart; }
    bool IsLongMiddle() const { return NoteType == NOTE_TYPE::Long; }  // the last one as well
    bool IsLongEnd() const { return IsLongNote && !LongNext; }
    bool IsLongCurrent() const;
    bool HasLongLine() const { return IsLongNote && LongNext; }

    // Where it stands in this frame: 0 at the top of the view, 1 at the judgement line, and above 1 past it.
    float Pos01 = 0, PosAccel01 = 0, PosCali01 = 0, PosCaliAccel01 = 0;
    Point2f Pos2d, PosCali2d;
    Point2f Size2d, RenderSize2d;  // the second is what it is drawn with
    PlayRect TouchRect2d;
};

// A chain of notes that one finger plays.
struct LongNoteInfo {
    Note *Start = nullptr, *Last = nullptr;
    Note* Current = nullptr;  // the latest that was judged
    float ComboDuration = 0;  // part of a combo step that is carried over
    bool IsMiss = false, IsMissEvenOnce = false;
    bool IsReleased = false, IsReleasedEvenOnce = false;
    int TouchSerial = 0;  // of the finger that holds it; 0: none

    void Clear() { *this = {.Start = Start, .Last = Last}; }
    void Create(Note& start, std::span<Note> notes);  // collects its notes, of all of a chart
    std::string ToString() const;                     // for logs: its notes by their ids, -1 for none

private:
    void Append(Note& note);
    void AppendInstant(std::vector<Note*>& notes);
};

}
