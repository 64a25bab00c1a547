#pragma once
#include "records/asset/music.h"
#include "records/entity/records.h"
#include "records/storage/storage.h"

#include <algorithm>
#include <array>

namespace velmorine {

// Headphones that a play costs while an event changes its price: to so many percent, or, with 1, to a single one.
inline int EventPrice(int price, int percent) {
    if (percent == 0) return price;
    return percent == 1 ? 1 : std::max(price * percent / 100, 1);
}

// What a play to its end earns: the song tells how many of a hundred notes may be missed for each star. Game and server
// count alike, in single precision.
inline int StarsOf(const MusicData& song, int misses, int notes) {
    const double missed = misses > 0 ? float(misses) / float(notes) * 100.f : 0.f;
    return missed <= song.threeStarMaxMiss ? 3
           : missed <= song.twoStarMaxMiss ? 2
           : missed <= song.oneStarMaxMiss ? 1
                                           : 0;
}

using ScoreGrades = std::array<std::optional<ScoreGrade>, 3>;  // by difficulty

// None without a star.
inline ScoreGrades GradesOf(Difficult difficulty, int stars) {
    ScoreGrades grades;
    if (stars > 0 && difficulty >= Difficult::EASY && difficulty <= Difficult::HARD)
        grades[size_t(difficulty)] = ScoreGrade(std::min(stars, 3) - 1);
    return grades;
}

// Notes in the record of a song that it was played to its end. True for its first play, and for a new high score, which
// is that of the first difficulty with a grade. The game notes it at once, and the server by the same rule.
inline bool AddPlay(network::Record& record, int score, const ScoreGrades& earned, UnixMs now) {
    using R = network::Record;
    constexpr int32_t R::* scores[] = {&R::easyHighscore, &R::normalHighscore, &R::hardHighscore};
    constexpr std::optional<ScoreGrade> R::* grades[] = {&R::easyScoreGrade, &R::normalScoreGrade, &R::hardScoreGrade};
    bool isNew = record.count++ == 0;
    const auto first = std::ranges::find_if(earned, [](auto& grade) { return grade.has_value(); });
    if (first != earned.end()) {
        int32_t& best = record.*scores[first - earned.begin()];
        isNew |= score > best;
        best = std::max(best, score);
    }
    for (size_t i = 0; i < earned.size(); ++i) record.*grades[i] = std::max(record.*grades[i], earned[i]);
    if (isNew) record.updatedAt = std::max(now, record.updatedAt + 1);  // it never goes back
    return isNew;
}

// The song is open for good.
inline void NoteBought(network::Record& record, UnixMs now) {
    record.isBuy = true, record.updatedAt = std::max(now, record.updatedAt + 1);
}

// In the game's table of them; a new one for a song that was never tried.
inline network::Record& RecordOf(int16_t music) {
    using Records = network::Storage<int16_t, network::Record>;
    if (!Records::IsOpened()) Records::Open({});
    if (!Records::TryFind(music)) Records::Add(music, {.musicID = music});
    return *Records::Find(music);
}

}
