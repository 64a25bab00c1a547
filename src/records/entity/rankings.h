#pragma once
#include "records/entity/users.h"

namespace velmorine {

// The time at which a ranking row's score was reached.
struct IUpdatedAt {
    UnixMs updatedAt = 0;
};

// Returns the signed-in player, or null. UserControl sets this function.
inline const UserEntity* (*SignedInUser)() = []() -> const UserEntity* { return nullptr; };
bool isMe(const UserEntity& user);

struct RankingUserInfo : UserEntity {
    int32_t score = 0, rank = 0;
    static void Fields(auto& f) {
        using T = RankingUserInfo;
        UserEntity::Fields(f);
        f("score", &T::score), f("rank", &T::rank);
    }
};

struct MusicRanking {
    UnixMs endTime = 0;
    std::vector<RankingUserInfo> rankingUserInfo;
    static void Fields(auto& f) {
        using T = MusicRanking;
        f("endTime", &T::endTime), f("rank", &T::rankingUserInfo);
    }
};

// The highest-scoring player of one song.
struct HallOfFameInfo {
    int32_t music = 0;
    RankingUserInfo user;
    static void Fields(auto& f) {
        using T = HallOfFameInfo;
        f("music", &T::music), f("user", &T::user);
    }
};

struct HallOfFame {
    UnixMs endTime = 0;
    std::vector<HallOfFameInfo> hallOfFameInfo;
    static void Fields(auto& f) {
        using T = HallOfFame;
        f("endTime", &T::endTime), f("rank", &T::hallOfFameInfo);
    }
};

struct HallOfFameUserInfo : UserEntity {
    int32_t score = 0;
    static void Fields(auto& f) {
        using T = HallOfFameUserInfo;
        UserEntity::Fields(f);
        f("score", &T::score);
    }
};

struct RankingEventRankingList : IUpdatedAt {
    std::optional<UserEntity> owner;
    int64_t totalScore = 0;
    int32_t rank = 0;

    bool isMe() const { return owner && velmorine::isMe(*owner); }
    static void Fields(auto& f) {
        using T = RankingEventRankingList;
        f("owner", &T::owner), f("totalScore", &T::totalScore), f("rank", &T::rank), f("updatedAt", &T::updatedAt);
    }
};

struct RankingEvent {
    int32_t difficult = 0;
    UnixMs endAt = 0;
    bool isEvent = false;
    std::vector<RankingEventRankingList> ranking;
    static void Fields(auto& f) {
        using T = RankingEvent;
        f("difficult", &T::difficult), f("endAt", &T::endAt), f("isEvent", &T::isEvent), f("ranking", &T::ranking);
    }
};

// The player's rank at one difficulty.
struct RankingEventRankingInfoList {
    int32_t difficult = 0;
    int64_t totalScore = 0;
    int32_t rank = 0;
    static void Fields(auto& f) {
        using T = RankingEventRankingInfoList;
        f("difficult", &T::difficult), f("totalScore", &T::totalScore), f("rank", &T::rank);
    }
};

struct RankingEventRankingInfo {
    UserEntity myInfo;
    bool isEvent = false;
    int32_t rankingEventCode = 0;
    UnixMs endAt = 0;
    std::vector<RankingEventRankingInfoList> rankList;
    static void Fields(auto& f) {
        using T = RankingEventRankingInfo;
        f("owner", &T::myInfo), f("isEvent", &T::isEvent), f("rankingEventCode", &T::rankingEventCode);
        f("endAt", &T::endAt), f("rankList", &T::rankList);
    }
};

struct RankingEventReward : IUpdatedAt {
    int32_t rankingEventCode = 0, difficult = 0;
    int64_t totalScore = 0;
    int32_t rank = 0;
    UserEntity user;
    static void Fields(auto& f) {
        using T = RankingEventReward;
        f("rankingEventCode", &T::rankingEventCode), f("difficult", &T::difficult);
        f("totalScore", &T::totalScore), f("rank", &T::rank), f("user", &T::user), f("updatedAt", &T::updatedAt);
    }
};

struct MarathonEventRankingList : UserEntity {
    int32_t points = 0, rank = 0;

    bool isMe() const { return velmorine::isMe(*this); }
    static void Fields(auto& f) {
        using T = MarathonEventRankingList;
        UserEntity::Fields(f);
        f("points", &T::points), f("rank", &T::rank);
    }
};

struct MarathonEventRanking {
    int32_t eventCode = 0;
    int32_t rank = 0;  // the player's own rank
    std::vector<MarathonEventRankingList> ranking;
    static void Fields(auto& f) {
        using T = MarathonEventRanking;
        f("eventCode", &T::eventCode), f("rank", &T::rank), f("ranking", &T::ranking);
    }
};

}
