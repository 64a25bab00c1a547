#pragma once
#include "records/asset/music.h"
#include "records/entity/records.h"
#include "records/storage/storage.h"

#include <algorithm>
#include <array>

namespace velmorine {

// Returns the price of a song, in headphones, during an event. `eventPercent` is relative to the normal price. Special
// values: 0 leaves the price unchanged, 1 reduces it to a single headphone.
inline int EventPrice(int normalPrice, int eventPercent) {
    if (eventPercent == 0) return normalPrice;
    return eventPercent == 1 ? 1 : std::max(normalPrice * eventPercent / 100, 1);
}

// Returns the stars earned by completing a song. Each song defines the percentage of misses allowed for each star. The
// game and the server share this function.
inline int StarsOf(const MusicData& song, int missCount, int noteCount) {
    const double missedPercent = missCount > 0 ? float(missCount) / float(noteCount) * 100.f : 0.f;
    return missedPercent <= song.threeStarMaxMiss ? 3
           : missedPercent <= song.twoStarMaxMiss ? 2
           : missedPercent <= song.oneStarMaxMiss ? 1
                                                  : 0;
}

using ScoreGrades = std::array<std::optional<ScoreGrade>, 3>;  // one grade for each difficulty

// Returns the grade for `stars`, stored at the index of `difficulty`. The other entries are empty. Without any stars,
// all three are.
inline ScoreGrades GradesOf(Difficult difficulty, int stars) {
    ScoreGrades grades;
    if (stars > 0 && difficulty >= Difficult::EASY && difficulty <= Difficult::HARD)
        grades[size_t(difficulty)] = ScoreGrade(std::min(stars, 3) - 1);
    return grades;
}

// Updates a song's record after the player has completed the song. Returns true for the first completion or a new high
// score. The score counts for the first difficulty that has a grade in `earnedGrades`. The game and the server both use
// this rule.
inline bool AddCompletedSong(network::Record& record, int score, const ScoreGrades& earnedGrades, UnixMs now) {
    using Record = network::Record;
    constexpr int32_t Record::* highscoreMembers[] = {&Record::easyHighscore, &Record::normalHighscore,
                                                      &Record::hardHighscore};
    constexpr std::optional<ScoreGrade> Record::* gradeMembers[] = {&Record::easyScoreGrade, &Record::normalScoreGrade,
                                                                    &Record::hardScoreGrade};
    bool isNewBest = record.count++ == 0;
    const auto firstGrade = std::ranges::find_if(earnedGrades, [](auto& grade) { return grade.has_value(); });
    if (firstGrade != earnedGrades.end()) {
        int32_t& highscore = record.*highscoreMembers[firstGrade - earnedGrades.begin()];
        isNewBest |= score > highscore;
        highscore = std::max(highscore, score);
    }
    for (size_t i = 0; i < earnedGrades.size(); ++i)
        record.*gradeMembers[i] = std::max(record.*gradeMembers[i], earnedGrades[i]);
    // Always later than before, even if the clock was set back.
    if (isNewBest) record.updatedAt = std::max(now, record.updatedAt + 1);
    return isNewBest;
}

// Unlocks the song permanently.
inline void MarkAsBought(network::Record& record, UnixMs now) {
    record.isBuy = true, record.updatedAt = std::max(now, record.updatedAt + 1);
}

// Returns a song's record from the game's table, and creates it if necessary.
inline network::Record& FindOrAddRecord(int16_t musicId) {
    using Records = network::Storage<int16_t, network::Record>;
    if (!Records::IsOpened()) Records::Open({});
    if (!Records::TryFind(musicId)) Records::Add(musicId, {.musicID = musicId});
    return *Records::Find(musicId);
}

}
