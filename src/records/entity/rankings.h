#pragma once
#include "records/entity/users.h"

namespace velmorine {

// The time when a score in a ranking was achieved.
struct IUpdatedAt {
    UnixMs updatedAt = 0;
};

// Returns the signed-in player, or null. UserControl sets this function.
inline const UserEntity* (*SignedInUser)() = []() -> const UserEntity* { return nullptr; };
bool isMe(const UserEntity& user);

struct RankingUserInfo : UserEntity {
    int32_t score = 0, rank = 0;
    static void Fields(auto& field) {
        using T = RankingUserInfo;
        UserEntity::Fields(field);
        field("score", &T::score), field("rank", &T::rank);
    }
};

struct MusicRanking {
    UnixMs endTime = 0;
    std::vector<RankingUserInfo> rankingUserInfo;
    static void Fields(auto& field) {
        using T = MusicRanking;
        field("endTime", &T::endTime), field("rank", &T::rankingUserInfo);
    }
};

// The top-scoring player of a song.
struct HallOfFameInfo {
    int32_t music = 0;
    RankingUserInfo user;
    static void Fields(auto& field) {
        using T = HallOfFameInfo;
        field("music", &T::music), field("user", &T::user);
    }
};

struct HallOfFame {
    UnixMs endTime = 0;
    std::vector<HallOfFameInfo> hallOfFameInfo;
    static void Fields(auto& field) {
        using T = HallOfFame;
        field("endTime", &T::endTime), field("rank", &T::hallOfFameInfo);
    }
};

struct HallOfFameUserInfo : UserEntity {
    int32_t score = 0;
    static void Fields(auto& field) {
        using T = HallOfFameUserInfo;
        UserEntity::Fields(field);
        field("score", &T::score);
    }
};

struct RankingEventRankingList : IUpdatedAt {
    std::optional<UserEntity> owner;
    int64_t totalScore = 0;
    int32_t rank = 0;

    bool isMe() const { return owner && velmorine::isMe(*owner); }
    static void Fields(auto& field) {
        using T = RankingEventRankingList;
        field("owner", &T::owner), field("totalScore", &T::totalScore), field("rank", &T::rank);
        field("updatedAt", &T::updatedAt);
    }
};

struct RankingEvent {
    int32_t difficult = 0;
    UnixMs endAt = 0;
    bool isEvent = false;
    std::vector<RankingEventRankingList> ranking;
    static void Fields(auto& field) {
        using T = RankingEvent;
        field("difficult", &T::difficult), field("endAt", &T::endAt), field("isEvent", &T::isEvent);
        field("ranking", &T::ranking);
    }
};

// The player's rank and total score at one difficulty.
struct RankingEventRankingInfoList {
    int32_t difficult = 0;
    int64_t totalScore = 0;
    int32_t rank = 0;
    static void Fields(auto& field) {
        using T = RankingEventRankingInfoList;
        field("difficult", &T::difficult), field("totalScore", &T::totalScore), field("rank", &T::rank);
    }
};

struct RankingEventRankingInfo {
    UserEntity myInfo;
    bool isEvent = false;
    int32_t rankingEventCode = 0;
    UnixMs endAt = 0;
    std::vector<RankingEventRankingInfoList> rankList;
    static void Fields(auto& field) {
        using T = RankingEventRankingInfo;
        field("owner", &T::myInfo), field("isEvent", &T::isEvent), field("rankingEventCode", &T::rankingEventCode);
        field("endAt", &T::endAt), field("rankList", &T::rankList);
    }
};

struct RankingEventReward : IUpdatedAt {
    int32_t rankingEventCode = 0, difficult = 0;
    int64_t totalScore = 0;
    int32_t rank = 0;
    UserEntity user;
    static void Fields(auto& field) {
        using T = RankingEventReward;
        field("rankingEventCode", &T::rankingEventCode), field("difficult", &T::difficult);
        field("totalScore", &T::totalScore), field("rank", &T::rank), field("user", &T::user);
        field("updatedAt", &T::updatedAt);
    }
};

struct MarathonEventRankingList : UserEntity {
    int32_t points = 0, rank = 0;

    bool isMe() const { return velmorine::isMe(*this); }
    static void Fields(auto& field) {
        using T = MarathonEventRankingList;
        UserEntity::Fields(field);
        field("points", &T::points), field("rank", &T::rank);
    }
};

struct MarathonEventRanking {
    int32_t eventCode = 0;
    int32_t rank = 0;  // the player's own rank
    std::vector<MarathonEventRankingList> ranking;
    static void Fields(auto& field) {
        using T = MarathonEventRanking;
        field("eventCode", &T::eventCode), field("rank", &T::rank), field("ranking", &T::ranking);
    }
};

}
