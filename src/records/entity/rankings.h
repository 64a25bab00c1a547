/*
 * Ranking tables for songs, the weekly hall of fame, ranking events and the marathon, together
 * with the check that finds the player's own row. Rows either derive from UserEntity, which puts
 * the profile keys beside the score, or hold a user as a member, which nests them. The check goes
 * through the SignedInUser function pointer, so this code does not depend on the class that
 * manages the sign-in.
 */
#pragma once
#include "records/entity/users.h"

namespace velmorine {

// When a ranking entry was last updated. On a tie, the more recent entry ranks first.
struct IUpdatedAt {
    UnixMs updatedAt = 0;
};

// Returns the signed-in player, or null if no one is signed in. Set by UserControl.
inline const UserEntity* (*SignedInUser)() = []() -> const UserEntity* { return nullptr; };
// Object id and nickname must both match: with id 7 and nickname "Ann" signed in, a row with id 7
// and "Bob" gives false. A row loaded before a nickname change therefore stops matching. Returns
// false while no one is signed in, which is also the result of the default SignedInUser.
bool isMe(const UserEntity& user);

struct RankingUserInfo : UserEntity {
    int32_t score = 0, rank = 0;
    static void VisitFields(auto& visit) {
        using Self = RankingUserInfo;
        // Base members are not visited automatically; without this call the row would lose its id,
        // nickname and the rest of the profile.
        UserEntity::VisitFields(visit);
        visit("score", &Self::score), visit("rank", &Self::rank);
    }
};

struct MusicRanking {
    UnixMs endTime = 0;
    std::vector<RankingUserInfo> rankingUserInfo;
    static void VisitFields(auto& visit) {
        using Self = MusicRanking;
        // The key "rank" holds the whole list here, but a single number inside RankingUserInfo.
        visit("endTime", &Self::endTime), visit("rank", &Self::rankingUserInfo);
    }
};

// The player with this week's highest score in a song, at one difficulty.
struct HallOfFameInfo {
    int32_t music = 0;
    RankingUserInfo user;
    static void VisitFields(auto& visit) {
        using Self = HallOfFameInfo;
        visit("music", &Self::music), visit("user", &Self::user);
    }
};

struct HallOfFame {
    UnixMs endTime = 0;
    std::vector<HallOfFameInfo> hallOfFameInfo;
    static void VisitFields(auto& visit) {
        using Self = HallOfFame;
        // As in MusicRanking, "rank" is the key of the list.
        visit("endTime", &Self::endTime), visit("rank", &Self::hallOfFameInfo);
    }
};

struct HallOfFameUserInfo : UserEntity {
    int32_t score = 0;
    static void VisitFields(auto& visit) {
        using Self = HallOfFameUserInfo;
        UserEntity::VisitFields(visit);
        visit("score", &Self::score);
    }
};

struct RankingEventRankingList : IUpdatedAt {
    // A row may come without an owner, so test this before reading the profile.
    std::optional<UserEntity> owner;
    int64_t totalScore = 0;
    int32_t rank = 0;

    // The empty check must come first, because dereferencing an empty optional is undefined. The
    // namespace prefix is needed as well: inside the struct, plain isMe finds this member, which
    // takes no argument.
    bool isMe() const { return owner && velmorine::isMe(*owner); }
    static void VisitFields(auto& visit) {
        using Self = RankingEventRankingList;
        visit("owner", &Self::owner), visit("totalScore", &Self::totalScore), visit("rank", &Self::rank);
        visit("updatedAt", &Self::updatedAt);
    }
};

struct RankingEvent {
    int32_t difficult = 0;
    UnixMs endAt = 0;
    bool isEvent = false;
    std::vector<RankingEventRankingList> ranking;
    static void VisitFields(auto& visit) {
        using Self = RankingEvent;
        visit("difficult", &Self::difficult), visit("endAt", &Self::endAt), visit("isEvent", &Self::isEvent);
        visit("ranking", &Self::ranking);
    }
};

// The player's rank and total score in a ranking event at one difficulty.
struct RankingEventRankingInfoList {
    int32_t difficult = 0;
    int64_t totalScore = 0;
    int32_t rank = 0;
    static void VisitFields(auto& visit) {
        using Self = RankingEventRankingInfoList;
        visit("difficult", &Self::difficult), visit("totalScore", &Self::totalScore), visit("rank", &Self::rank);
    }
};

struct RankingEventRankingInfo {
    UserEntity myInfo;
    bool isEvent = false;
    int32_t rankingEventCode = 0;
    UnixMs endAt = 0;
    // Holds one entry per difficulty, while the event's code and end time are stored once above.
    std::vector<RankingEventRankingInfoList> rankList;
    static void VisitFields(auto& visit) {
        using Self = RankingEventRankingInfo;
        // The player's own profile travels under the key "owner".
        visit("owner", &Self::myInfo), visit("isEvent", &Self::isEvent);
        visit("rankingEventCode", &Self::rankingEventCode), visit("endAt", &Self::endAt);
        visit("rankList", &Self::rankList);
    }
};

struct RankingEventReward : IUpdatedAt {
    int32_t rankingEventCode = 0, difficult = 0;
    int64_t totalScore = 0;
    int32_t rank = 0;
    UserEntity user;
    static void VisitFields(auto& visit) {
        using Self = RankingEventReward;
        visit("rankingEventCode", &Self::rankingEventCode), visit("difficult", &Self::difficult);
        visit("totalScore", &Self::totalScore), visit("rank", &Self::rank), visit("user", &Self::user);
        visit("updatedAt", &Self::updatedAt);
    }
};

struct MarathonEventRankingList : UserEntity {
    int32_t points = 0, rank = 0;

    // Passes the row itself as its UserEntity base, so points and rank play no part in the
    // comparison.
    bool isMe() const { return velmorine::isMe(*this); }
    static void VisitFields(auto& visit) {
        using Self = MarathonEventRankingList;
        UserEntity::VisitFields(visit);
        visit("points", &Self::points), visit("rank", &Self::rank);
    }
};

struct MarathonEventRanking {
    int32_t eventCode = 0;
    // Test for 0 before showing this, since it is a marker and not a position.
    int32_t rank = 0;  // the player's own rank; 0 if they have none
    std::vector<MarathonEventRankingList> ranking;
    static void VisitFields(auto& visit) {
        using Self = MarathonEventRanking;
        visit("eventCode", &Self::eventCode), visit("rank", &Self::rank), visit("ranking", &Self::ranking);
    }
};

}
