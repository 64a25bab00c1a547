/*
 * Turns chart events into notes and links those of a long note into a chain. The constructor
 * derives the type from `Property`; Create then begins at a start note and claims middle notes
 * until the next start with the same `Property`. Notes and LongNoteInfo hold plain pointers to
 * each other, so neither may move in memory once the chain is built. Create uses Id as an index,
 * so a start note must sit in the list at its Id.
 */
#include "play/rules/note.h"

#include "native/chart/seq_context.h"

#include <fmt/core.h>

#include <algorithm>

namespace velmorine {

// Values of `Property` for the first note of a long note. There are two because two long notes may overlap.
static constexpr int kFirstLongStart = 11, kSecondLongStart = 21;

Note::Note(const SeqContext& context, const SEQEvent& event, bool isPlayNote, float noteSyncSec, float calibrationSec)
    : Id(event.eventId),
      ChannelId(event.channelId),
      ObjectId(event.objectId),
      Property(event.property),
      TickOrigin(event.tick),
      SecOrigin(event.sec),
      SecEndOrigin(event.secEnd),
      IsPlayNote(isPlayNote) {
    if (isPlayNote)
        NoteType = Property == 0                                                 ? NOTE_TYPE::Default
                   : Property == kFirstLongStart || Property == kSecondLongStart ? NOTE_TYPE::LongStart
                                                                                 : NOTE_TYPE::Long;
    // This relies on the order of the enum: None is -1 and Default is 0, so events that aren't
    // play notes don't count as long.
    IsLongNote = NoteType > NOTE_TYPE::Default;
    Resync(context, noteSyncSec, calibrationSec);
}

void Note::Resync(const SeqContext& context, float noteSyncSec, float calibrationSec) {
    Tick = context.SecToTick(SecOrigin + noteSyncSec), TickEnd = context.SecToTick(SecEndOrigin + noteSyncSec);
    SecCali = SecOrigin + calibrationSec, TickCali = context.SecToTick(SecCali);
}

void Note::Clear() {
    IsFirst = true, IsView = IsEnd = false;
    Judge = JUDGEMENT::None, JudgeRate = 0, JudgeTick = 0;
    Pos01 = PosAccel01 = PosCali01 = PosCaliAccel01 = 0;
    if (IsLongStart() && LongInfo) LongInfo->Clear();
}

bool Note::IsLongCurrent() const { return LongInfo && LongInfo->Current == this; }

void LongNoteInfo::Append(Note& note) {
    note.LongInfo = this;
    note.LongPrev = Last;
    if (Last) Last->LongNext = &note;
    if (Last && Last->TickOrigin == note.TickOrigin) Last->IsLongSlide = note.IsLongSlide = true;
    Last = &note;
}

// Appends simultaneous notes, sorted by `Property`.
void LongNoteInfo::AppendSimultaneous(std::vector<Note*>& notes) {
    while (!notes.empty()) {
        const auto nextNote = std::ranges::min_element(notes, {}, &Note::Property);
        Append(**nextNote);
        notes.erase(nextNote);
    }
}

std::string LongNoteInfo::ToString() const {
    const auto idOf = [](const Note* note) { return note ? note->Id : -1; };
    return fmt::format("{{s:{}, l:{}, c:{}, comboDur:{}, miss:{}, missEvenOnce:{}, released:{}, relEvenOnce:{}}}",
                       idOf(Start), idOf(Last), idOf(Current), ComboDuration, IsMiss, IsMissEvenOnce, IsReleased,
                       IsReleasedEvenOnce);
}

void LongNoteInfo::Create(Note& start, std::span<Note> notes) {
    const auto canAppend = [&](const Note& note) {
        // 20 fits both hands, so such a note goes to the long note that is created first; the test
        // of LongInfo keeps the other from claiming it too.
        const bool isSameHand = start.Property == kFirstLongStart ? note.Property <= 20 : note.Property >= 20;
        return note.IsLongMiddle() && !note.LongInfo && isSameHand;
    };
    const auto isNextStart = [&](const Note& note) { return note.IsLongStart() && note.Property == start.Property; };
    Append(start), Start = &start;

    std::vector<Note*> simultaneousNotes;
    // Middle notes can come before their start in the list if they share its time.
    for (int i = start.Id - 1; i >= 0 && notes[i].TickOrigin == start.TickOrigin; --i)
        if (canAppend(notes[i])) simultaneousNotes.push_back(&notes[i]);
    AppendSimultaneous(simultaneousNotes);

    for (size_t i = start.Id + 1; i < notes.size() && !isNextStart(notes[i]); ++i) {
        if (!canAppend(notes[i])) continue;
        for (size_t j = i + 1; j < notes.size() && notes[j].TickOrigin == notes[i].TickOrigin; ++j) {
            // Returning before the append leaves the collected notes without LongInfo, so the
            // backward scan of the next long note can claim them.
            if (isNextStart(notes[j])) return;  // notes at this time belong to the next long note
            if (canAppend(notes[j])) simultaneousNotes.push_back(&notes[j]);
        }
        // The outer loop meets the notes gathered through `j` again, but skips them because they
        // have a LongInfo by then.
        simultaneousNotes.push_back(&notes[i]);
        AppendSimultaneous(simultaneousNotes);
    }
}

}
