#pragma once
#include <vector>

namespace velmorine {

// The judgements of the last play, in the order in which the result shows them.
class ResultControl {
public:
    enum NOTE_TYPE { SuperPerfect, Perfect, Good, Miss, MaxNum };
    struct Note {
        NOTE_TYPE Index{};
        int Count = 0;
        bool IsBest = false;
    };
    static inline std::vector<Note> NoteList;
    static void ClearNoteList() {  // all to 0, in the order of NOTE_TYPE
        NoteList = {{SuperPerfect}, {Perfect}, {Good}, {Miss}};
    }

    static void Open() { Close(), IsOpened = true, ClearNoteList(); }
    static void Close() { IsOpened = false, NoteList.clear(); }
    static inline bool IsOpened = false;
};

}
