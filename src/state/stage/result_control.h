#pragma once
#include "play/rules/play_state.h"

#include <vector>

namespace velmorine {

// Stores the results of a song for the result screen.
class ResultControl {
public:
    // Stores the results of a completed song in GameControl and updates the song's record.
    static void StoreResults(const PlayState& play);

    enum NOTE_TYPE { SuperPerfect, Perfect, Good, Miss, MaxNum };
    struct Note {
        NOTE_TYPE Index{};
        int Count = 0;
        bool IsBest = false;
    };
    static inline std::vector<Note> NoteList;  // how many notes got each judgement; filled in by the result screen
    static void ClearNoteList() {              // resets all counts to 0
        NoteList = {{SuperPerfect}, {Perfect}, {Good}, {Miss}};
    }

    static void Open() { Close(), IsOpened = true, ClearNoteList(); }
    static void Close() { IsOpened = false, NoteList.clear(); }
    static inline bool IsOpened = false;
};

}
