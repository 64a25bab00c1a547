#pragma once
#include "records/asset/music.h"
#include "records/entity/records.h"

namespace velmorine {

// Returns the stars that the player has earned for a song at this difficulty: 1 to 3, or 0 if they haven't cleared it.
inline int GetStarCount(const network::Record& record, Difficult difficulty) {
    using Record = network::Record;
    constexpr std::optional<ScoreGrade> Record::* gradeFields[] = {&Record::easyScoreGrade, &Record::normalScoreGrade,
                                                                   &Record::hardScoreGrade};
    if (difficulty < Difficult::EASY || difficulty > Difficult::HARD) return 0;
    const auto& grade = record.*gradeFields[int(difficulty)];
    return grade && *grade >= ScoreGrade::ONE_STAR && *grade <= ScoreGrade::THREE_STAR ? int(*grade) + 1 : 0;
}

inline constexpr int PassTicketCost = 20;  // price in diamonds for unlocking a song without a ticket

// Determines which songs are locked. Buying a locked song unlocks it permanently. Clearing the previous song unlocks it
// at the same difficulty, if both songs are in the same `lockGroup`. The game and the server share these rules.
//     SongLocks{[&](int position) -> const MusicData& {…}, [&](int16_t music) {…}}.IsLocked(2, Difficult::HARD)
template <class GetSongAt, class GetRecord> struct SongLocks {
    GetSongAt getSongAt;  // returns the song at a position in the list, counted from 0
    GetRecord getRecord;  // returns the player's record for a song as a pointer or std::optional; empty if none

    bool IsLocked(int position, Difficult difficulty) const {
        if (position < 1 || !getSongAt(position).isLocked) return false;
        const auto record = getRecord(getSongAt(position).code);
        const bool isBoughtOrCleared = record && (record->isBuy || GetStarCount(*record, difficulty));
        return !isBoughtOrCleared && !IsUnlockedByPrevious(position, difficulty);
    }

    // Returns the position of the nearest earlier song that is neither bought nor cleared at this difficulty. If there
    // is none, returns 0, or -1 if `position` is 0.
    int FindPositionOfSongToClear(int position, Difficult difficulty) const {
        while (--position > 0) {
            const auto record = getRecord(getSongAt(position).code);
            if (!record || (!record->isBuy && !GetStarCount(*record, difficulty))) break;
        }
        return position;
    }

    // Returns whether the player has unlocked this song by clearing the previous one. Bought songs in between are
    // skipped.
    bool IsUnlockedByPrevious(int position, Difficult difficulty) const {
        for (int previousPosition = position - 1; previousPosition >= 0; --previousPosition) {
            const auto record = getRecord(getSongAt(previousPosition).code);
            if (!record) return false;
            if (!record->isBuy)
                return GetStarCount(*record, difficulty) &&
                       getSongAt(previousPosition).lockGroup == getSongAt(position).lockGroup;
        }
        return false;
    }
};
template <class GetSongAt, class GetRecord> SongLocks(GetSongAt, GetRecord) -> SongLocks<GetSongAt, GetRecord>;

}
