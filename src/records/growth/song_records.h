#pragma once
#include "records/asset/music.h"
#include "records/entity/records.h"
#include "records/storage/storage.h"

#include <algorithm>
#include <array>

namespace velmorine {

// Returns how many headphones a song costs during a discount event. `pricePercent` is the percentage of the normal
// price that remains. Special values: 0 means no discount, and 1 means a single headphone.
inline int EventPrice(int normalPrice, int pricePercent) {
    if (pricePercent == 0) return normalPrice;
    return pricePercent == 1 ? 1 : std::max(normalPrice * pricePercent / 100, 1);
}

// Returns the stars earned by completing a song. Each song defines the percentage of misses allowed for each star. The
// game and the server share this function.
inline int CalculateStars(const MusicData& song, int missCount, int noteCount) {
    const double missedPercent = missCount > 0 ? float(missCount) / float(noteCount) * 100.f : 0.f;
    return missedPercent <= song.threeStarMaxMiss ? 3
           : missedPercent <= song.twoStarMaxMiss ? 2
           : missedPercent <= song.oneStarMaxMiss ? 1
                                                  : 0;
}

using ScoreGrades = std::array<std::optional<ScoreGrade>, 3>;  // one grade for each difficulty

// Converts the stars earned at one difficulty to a grade. The entries for the other difficulties stay empty, and 0
// stars give no grade.
inline ScoreGrades ToScoreGrades(Difficult difficulty, int stars) {
    ScoreGrades grades;
    if (stars > 0 && difficulty >= Difficult::EASY && difficulty <= Difficult::HARD)
        grades[size_t(difficulty)] = ScoreGrade(std::min(stars, 3) - 1);
    return grades;
}

// Updates a song's record after the player has completed the song. Returns true for the first completion or a new high
// score. `score` counts for the first difficulty that has a grade in `earnedGrades`; without any grade, it isn't
// stored. The game and the server share this rule.
inline bool UpdateRecord(network::Record& record, int score, const ScoreGrades& earnedGrades, UnixMs now) {
    using Record = network::Record;
    constexpr int32_t Record::* highscoreFields[] = {&Record::easyHighscore, &Record::normalHighscore,
                                                     &Record::hardHighscore};
    constexpr std::optional<ScoreGrade> Record::* gradeFields[] = {&Record::easyScoreGrade, &Record::normalScoreGrade,
                                                                   &Record::hardScoreGrade};
    bool isNewBest = record.count++ == 0;
    const auto earnedGrade = std::ranges::find_if(earnedGrades, [](auto& grade) { return grade.has_value(); });
    if (earnedGrade != earnedGrades.end()) {
        int32_t& highscore = record.*highscoreFields[earnedGrade - earnedGrades.begin()];
        isNewBest |= score > highscore;
        highscore = std::max(highscore, score);
    }
    for (size_t i = 0; i < earnedGrades.size(); ++i)
        record.*gradeFields[i] = std::max(record.*gradeFields[i], earnedGrades[i]);
    // The new time is always later than the old one, even if the clock has been set back.
    if (isNewBest) record.updatedAt = std::max(now, record.updatedAt + 1);
    return isNewBest;
}

// Unlocks the song permanently.
inline void MarkAsBought(network::Record& record, UnixMs now) {
    record.isBuy = true, record.updatedAt = std::max(now, record.updatedAt + 1);
}

// Returns a song's record from the game's table, creating it if necessary.
inline network::Record& FindOrAddRecord(int16_t songCode) {
    using Records = network::Storage<int16_t, network::Record>;
    if (!Records::IsOpened()) Records::Open({});
    if (!Records::TryFind(songCode)) Records::Add(songCode, {.musicID = songCode});
    return *Records::Find(songCode);
}

}
