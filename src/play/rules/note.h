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

inline constexpr int kMusicObjectId = 1;  // object ID of the event that starts the music

// A chart event. Play notes are the events that players hit. Times ending in `Origin` come straight from the chart.
// `Tick` is when a note reaches the judgement line on screen, and `TickCali` and `SecCali` are when it should be
// touched.
struct Note {
    enum class NOTE_TYPE : int8_t { None = -1, Default, LongStart, Long };

    Note(const SeqContext& context, const SEQEvent& event, bool isPlayNote, float noteSyncSec, float calibrationSec);
    void Resync(const SeqContext& context, float noteSyncSec, float calibrationSec);
    void Clear();  // call before each attempt; for the start of a long note, also resets `LongInfo`
    void SetSpecial(int type) { SpecialType = type, IsSpecial = type != -1; }
    void End() { IsFirst = false, IsEnd = true; }

    int Id = 0;  // index in the list of all notes
    int ChannelId = 0, ObjectId = 0, Property = 0;
    int TickOrigin = 0, Tick = 0, TickEnd = 0, TickCali = 0;
    float SecOrigin = 0, SecEndOrigin = 0, SecCali = 0;

    NOTE_TYPE NoteType = NOTE_TYPE::None;
    bool IsPlayNote = false, IsLongNote = false;
    bool IsLongSlide = false;  // at the same time as the previous or next note of its long note
    bool IsSpecial = false;
    int SpecialType = -1;  // the card slot that the note belongs to, or -1 if it isn't special

    bool IsFirst = true;  // false once the note has been judged or has ended
    bool IsView = false, IsEnd = false;
    JUDGEMENT Judge = JUDGEMENT::None;
    float JudgeRate = 0;  // timing accuracy, up to 1 (see `GetRate`); long notes usually keep that of their start
    int JudgeTick = 0;

    LongNoteInfo* LongInfo = nullptr;
    Note *LongPrev = nullptr, *LongNext = nullptr;
    bool IsLongStart() const { return NoteType == NOTE_TYPE::LongStart; }
    bool IsLongMiddle() const { return NoteType == NOTE_TYPE::Long; }  // also true for the last note
    bool IsLongEnd() const { return IsLongNote && !LongNext; }
    bool IsLongCurrent() const;
    bool HasLongLine() const { return IsLongNote && LongNext; }

    // Position in this frame: 0 at the vanishing point, 1 at the judgement line, more than 1 past it. The `Accel`
    // values speed up towards the player. The `Cali` values refer to when the note should be touched.
    float Pos01 = 0, PosAccel01 = 0, PosCali01 = 0, PosCaliAccel01 = 0;
    Point2f Pos2d, PosCali2d;
    Point2f Size2d, RenderSize2d;  // drawn at RenderSize2d
    PlayRect TouchRect2d;
};

// A long note: a chain of notes that the player holds from the first to the last.
struct LongNoteInfo {
    Note *Start = nullptr, *Last = nullptr;
    // The last note judged, or the next one if the finger has been lifted since. After a miss, the missed note. Null
    // until the first note has been judged.
    Note* Current = nullptr;
    float ComboDuration = 0;  // fraction of a combo step, carried over to the next frame
    bool IsMiss = false, IsMissEvenOnce = false;
    bool IsReleased = false, IsReleasedEvenOnce = false;
    // `Serial` of the touch that holds or last held the long note. 0 before that, after a miss, and when a pause
    // interrupts the touch.
    int TouchSerial = 0;

    void Clear() { *this = {.Start = Start, .Last = Last}; }
    void Create(Note& start, std::span<Note> notes);  // `notes` is the whole chart
    std::string ToString() const;                     // refers to notes by id, or -1 if null

private:
    void Append(Note& note);
    void AppendSimultaneous(std::vector<Note*>& notes);
};

}
