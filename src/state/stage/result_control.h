#pragma once
#include "play/rules/play_state.h"

#include <vector>

namespace velmorine {

// How the last play went, as its result shows it.
class ResultControl {
public:
    // Makes GameControl::ResultsInstance of a play that was cleared, and notes it in the records of the songs.
    static void Write(const PlayState& play);

    enum NOTE_TYPE { SuperPerfect, Perfect, Good, Miss, MaxNum };
    struct Note {
        NOTE_TYPE Index{};
        int Count = 0;
        bool IsBest = false;
    };
    static inline std::vector<Note> NoteList;  // the judgements
    static void ClearNoteList() {              // all to 0, in the order of NOTE_TYPE
        NoteList = {{SuperPerfect}, {Perfect}, {Good}, {Miss}};
    }

    static void Open() { Close(), IsOpened = true, ClearNoteList(); }
    static void Close() { IsOpened = false, NoteList.clear(); }
    static inline bool IsOpened = false;
};

}
