#pragma once
#include "records/entity/users.h"

namespace velmorine {

// When a ranking entry was last updated. On a tie, the more recent entry ranks first.
struct IUpdatedAt {
    UnixMs updatedAt = 0;
};

// Returns the signed-in player, or null if no one is signed in. Set by UserControl.
inline const UserEntity* (*SignedInUser)() = []() -> const UserEntity* { return nullptr; };
bool isMe(const UserEntity& user);

struct RankingUserInfo : UserEntity {
    int32_t score = 0, rank = 0;
    static void VisitFields(auto& visit) {
        using T = RankingUserInfo;
        UserEntity::VisitFields(visit);
        visit("score", &T::score), visit("rank", &T::rank);
    }
};

struct MusicRanking {
    UnixMs endTime = 0;
    std::vector<RankingUserInfo> rankingUserInfo;
    static void VisitFields(auto& visit) {
        using T = MusicRanking;
        visit("endTime", &T::endTime), visit("rank", &T::rankingUserInfo);
    }
};

// The player with this week's highest score in a song, at one difficulty.
struct HallOfFameInfo {
    int32_t music = 0;
    RankingUserInfo user;
    static void VisitFields(auto& visit) {
        using T = HallOfFameInfo;
        visit("music", &T::music), visit("user", &T::user);
    }
};

struct HallOfFame {
    UnixMs endTime = 0;
    std::vector<HallOfFameInfo> hallOfFameInfo;
    static void VisitFields(auto& visit) {
        using T = HallOfFame;
        visit("endTime", &T::endTime), visit("rank", &T::hallOfFameInfo);
    }
};

struct HallOfFameUserInfo : UserEntity {
    int32_t score = 0;
    static void VisitFields(auto& visit) {
        using T = HallOfFameUserInfo;
        UserEntity::VisitFields(visit);
        visit("score", &T::score);
    }
};

struct RankingEventRankingList : IUpdatedAt {
    std::optional<UserEntity> owner;
    int64_t totalScore = 0;
    int32_t rank = 0;

    bool isMe() const { return owner && velmorine::isMe(*owner); }
    static void VisitFields(auto& visit) {
        using T = RankingEventRankingList;
        visit("owner", &T::owner), visit("totalScore", &T::totalScore), visit("rank", &T::rank);
        visit("updatedAt", &T::updatedAt);
    }
};

struct RankingEvent {
    int32_t difficult = 0;
    UnixMs endAt = 0;
    bool isEvent = false;
    std::vector<RankingEventRankingList> ranking;
    static void VisitFields(auto& visit) {
        using T = RankingEvent;
        visit("difficult", &T::difficult), visit("endAt", &T::endAt), visit("isEvent", &T::isEvent);
        visit("ranking", &T::ranking);
    }
};

// The player's rank and total score in a ranking event at one difficulty.
struct RankingEventRankingInfoList {
    int32_t difficult = 0;
    int64_t totalScore = 0;
    int32_t rank = 0;
    static void VisitFields(auto& visit) {
        using T = RankingEventRankingInfoList;
        visit("difficult", &T::difficult), visit("totalScore", &T::totalScore), visit("rank", &T::rank);
    }
};

struct RankingEventRankingInfo {
    UserEntity myInfo;
    bool isEvent = false;
    int32_t rankingEventCode = 0;
    UnixMs endAt = 0;
    std::vector<RankingEventRankingInfoList> rankList;
    static void VisitFields(auto& visit) {
        using T = RankingEventRankingInfo;
        visit("owner", &T::myInfo), visit("isEvent", &T::isEvent), visit("rankingEventCode", &T::rankingEventCode);
        visit("endAt", &T::endAt), visit("rankList", &T::rankList);
    }
};

struct RankingEventReward : IUpdatedAt {
    int32_t rankingEventCode = 0, difficult = 0;
    int64_t totalScore = 0;
    int32_t rank = 0;
    UserEntity user;
    static void VisitFields(auto& visit) {
        using T = RankingEventReward;
        visit("rankingEventCode", &T::rankingEventCode), visit("difficult", &T::difficult);
        visit("totalScore", &T::totalScore), visit("rank", &T::rank), visit("user", &T::user);
        visit("updatedAt", &T::updatedAt);
    }
};

struct MarathonEventRankingList : UserEntity {
    int32_t points = 0, rank = 0;

    bool isMe() const { return velmorine::isMe(*this); }
    static void VisitFields(auto& visit) {
        using T = MarathonEventRankingList;
        UserEntity::VisitFields(visit);
        visit("points", &T::points), visit("rank", &T::rank);
    }
};

struct MarathonEventRanking {
    int32_t eventCode = 0;
    int32_t rank = 0;  // the player's own rank; 0 if they have none
    std::vector<MarathonEventRankingList> ranking;
    static void VisitFields(auto& visit) {
        using T = MarathonEventRanking;
        visit("eventCode", &T::eventCode), visit("rank", &T::rank), visit("ranking", &T::ranking);
    }
};

}
