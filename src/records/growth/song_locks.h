#pragma once
#include "records/asset/music.h"
#include "records/entity/records.h"

namespace velmorine {

// 0 to 3, for a song that was never cleared too.
inline int StarsOf(const network::Record& record, Difficult difficulty) {
    using R = network::Record;
    constexpr std::optional<ScoreGrade> R::* grades[] = {&R::easyScoreGrade, &R::normalScoreGrade, &R::hardScoreGrade};
    if (difficulty < Difficult::EASY || difficulty > Difficult::HARD) return 0;
    const auto& grade = record.*grades[int(difficulty)];
    return grade && *grade >= ScoreGrade::ONE_STAR && *grade <= ScoreGrade::THREE_STAR ? int(*grade) + 1 : 0;
}

inline constexpr int PassTicketCost = 20;  // diamonds that unlock a song without a ticket

// Which songs the player may sing. One that is locked at first opens for good when he buys it, and at each difficulty
// when he has cleared the song before it there. The game shows it, and the server decides by the same rule.
//     SongLocks{[&](int position) -> const MusicData& {…}, [&](int16_t music) {…}}.IsLocked(2, Difficult::HARD)
template <class SongAt, class RecordOf> struct SongLocks {
    SongAt songAt;      // by its place in the order of the songs, from 0
    RecordOf recordOf;  // a pointer or an optional; none if the player has never tried it

    bool IsLocked(int position, Difficult difficulty) const {
        if (position < 1 || !songAt(position).isLocked) return false;
        const auto record = recordOf(songAt(position).code);
        return !(record && (record->isBuy || StarsOf(*record, difficulty))) && !IsReached(position, difficulty);
    }

    // The place of the song that is to be cleared first; -1: none
    int MustClear(int position, Difficult difficulty) const {
        while (--position > 0) {
            const auto record = recordOf(songAt(position).code);
            if (!record || (!record->isBuy && !StarsOf(*record, difficulty))) break;
        }
        return position;
    }

    // Whether what stands before it opens it. Bought songs between are passed over.
    bool IsReached(int position, Difficult difficulty) const {
        for (int before = position - 1; before >= 0; --before) {
            const auto record = recordOf(songAt(before).code);
            if (!record) return false;
            if (!record->isBuy)
                return StarsOf(*record, difficulty) && songAt(before).lockGroup == songAt(position).lockGroup;
        }
        return false;
    }
};
template <class SongAt, class RecordOf> SongLocks(SongAt, RecordOf) -> SongLocks<SongAt, RecordOf>;

}
