/*
 * Describes the requests around playing a song, from starting a stage to rankings and goals. A
 * play is tied together by the session ID: stageStart returns it, and stageContinue and
 * stageComplete take it, so stageStart has to succeed first. FormatPlayedNotes builds text in the
 * nested-list form for note counts, and the rest is constants without state.
 */
#pragma once
#include "records/entity/rankings.h"
#include "records/entity/records.h"
#include "wire/method.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

namespace velmorine {

struct GameCommand {
    // Returns the session ID and also stores it in Client::sessionId. `headphone` is the number of headphones that the
    // song costs during a headphone event, and otherwise -1.
    static constexpr Method<int64_t(int16_t music, Difficult difficult, int16_t headphone)> stageStart{
        "Game", "stageStart", "sessionID"};
    // Most arguments are neighbouring integers, so a swapped pair compiles and reports a wrong
    // result; keep to the order given here. The two note arguments differ in form: oldPlayedNotes
    // is a list of numbers, whereas playedNotes is a single string.
    static constexpr Method<ProvideWithExtraExp(
        int64_t session, int32_t score, int16_t miss, int16_t good, int16_t perfect, int16_t sPerfect, int16_t combo,
        std::vector<int32_t> specialNoteHits, int16_t collectEventItems, int16_t unitNo,
        std::vector<int32_t> oldPlayedNotes, std::string playedNotes)>
        stageComplete{"Game", "stageComplete", IgnoreAsset{true}};
    static constexpr Method<void(int64_t session)> stageContinue{"Game", "stageContinue", IgnoreAsset{true}};
    // Takes no session, so the request itself names only the difficulty and the stars, not the
    // play that they belong to.
    static constexpr Method<std::vector<RecentProvide>(Difficult difficult, int16_t stars)> provideRewardAgain{
        "Game", "provideRewardAgain", IgnoreAsset{true}};
    // Returns the player's song records and also replaces the local record table with them.
    static constexpr Method<std::vector<network::Record>()> getStageStatus{"Game", "getStageStatus", "musicList"};
    static constexpr Method<std::vector<RecentProvide>(int16_t step)> tutorialStepComplete{"Game",
                                                                                           "tutorialStepComplete"};
    static constexpr Method<void(int16_t music)> unlockStage{"Game", "unlockStage"};

    static constexpr Method<void(int16_t music, Difficult difficult)> getRank{"Game", "getRank"};
    static constexpr Method<MusicRanking(int16_t music, Difficult difficult)> getRankTopNMe{"Game", "getRankTopNMe"};
    static constexpr Method<MusicRanking(int16_t music, Difficult difficult)> getRankTopHundred{"Game",
                                                                                                "getRankTopHundred"};
    static constexpr Method<HallOfFame(Difficult difficult)> getRankOfHonor{"Game", "getRankOfHonor"};
    static constexpr Method<void()> giveUpChallenge{"Game", "giveUpChallenge"};

    // Formats note counts, grouped by the combination of active skills: {0: [1,2], 1: [3]} becomes
    // "[[0,[1,2]],[1,[3]]]".
    static std::string FormatPlayedNotes(
        const std::vector<std::pair<int32_t, std::vector<int32_t>>>& noteCountsBySkills) {
        std::string text;
        // Groups are written in the order of the vector, and groups with the same key aren't
        // merged. A group without counts still appears, as "[5,[]]" for key 5.
        for (auto& [activeSkills, noteCounts] : noteCountsBySkills)
            text += fmt::format(",[{},[{}]]", activeSkills, fmt::join(noteCounts, ","));
        // Each group was added with a comma in front, so the text is now ",[0,[1,2]],[1,[3]]" and
        // the first character has to go. Without groups the text is empty, where substr(1) would
        // throw; starting at 0 instead gives "[]".
        return "[" + text.substr(text.empty() ? 0 : 1) + "]";
    }
};

struct MusicGoalStatusCommand {
    // The server class is "Game", as in GameCommand; only the C++ side keeps the goals in a struct
    // of their own.
    static constexpr Method<MusicGoalStatusData(int16_t music)> getMusicGoalStatus{"Game", "getMusicGoalStatus",
                                                                                   "data"};
    static constexpr Method<MusicGoalRewardsData(int16_t music)> getMusicGoalRewards{"Game", "getMusicGoalRewards"};
};

}
