/*
 * Checks how records are read from JSON and written back, using type descriptions that give the
 * name and place of the fields. The first test fills the listed types and sends them through JSON
 * and back. The others feed hand-written texts to the readers and compare the values and, where
 * input is bad, the reported faults, since such input is skipped or left at a default and doesn't
 * stop the program.
 */
#include "records/all_types.h"
#include "records/read_rows.h"
#include "support/log_listener.h"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

#include <set>

namespace velmorine {

// Sets all fields. Numbers and texts get different values, so that mixed-up fields are noticed.
static void Fill(Value value, int& next) {
    // The walk follows the type description down to single values; `next` is shared by all levels,
    // so numbers don't repeat within a record.
    const Type& type = *value.type;
    switch (type.kind) {
        case Type::Record:
            for (auto& field : type.fields) Fill(value[field], next);
            break;
        case Type::List:
        // An empty list or optional would hide its item type from the test, so each gets one item,
        // which is then filled in turn. A type that contained itself would never end here.
        case Type::Optional: Fill({type.resize(value.data, 1), &type.item()}, next); break;
        case Type::Text: SetText(value, std::to_string(next++)); break;
        case Type::Flag: SetNumber(value, true); break;
        default: SetNumber(value, next++);
    }
}

template <class... T> static void CheckAll() {
    auto check = [](auto record, auto copy, const std::string& name) {
        std::set<std::string_view> names;
        // Offsets identify the members, so a field that was copied and still points to the old
        // member is found here.
        std::set<std::ptrdiff_t> members;
        for (auto& field : TypeOf<decltype(record)>().fields) {
            EXPECT_TRUE(names.insert(field.name).second) << name << " names " << field.name << " twice";
            EXPECT_TRUE(members.insert(field.offset).second)
                << name << ": " << field.name << " shares its member with another field";
        }
        // The filled record becomes text, the text fills an empty copy, and the copy must give the
        // same text. A field that is lost on the way, or that the reader refuses, shows up as a
        // difference or a fault.
        int next = 1;
        Fill(ValueOf(record), next);
        const std::string text = WriteJson(ValueOf(record)).dump();
        std::string faults;
        EXPECT_TRUE(ParseJson(ValueOf(copy), text, faults)) << name;
        EXPECT_EQ(faults, "") << name;
        EXPECT_EQ(WriteJson(ValueOf(copy)).dump(), text) << name;
    };
    (check(T(), T(), typeid(T).name()), ...);
}

TEST(Model, EveryTypeNamesEachFieldOnce) {
    // Only types named here are checked, so a new record type has to be added to this list.
    CheckAll<ArtistData, FriendshipData, MyRoomData, ProfileData, BackgroundData, AttendanceData,
             AttendanceConsecutiveData, AttendanceEventData, AttendanceEventDaysData, ComebackAttendanceData,
             CardBookChartData, CardBookRewardData, BenefitData, CardData, CardGradeData, CardBalanceData, ThemeData,
             ThemeTypeData, BadgeData, PrismData, CollectEventData, MarathonEventData, MarathonEventExchangeData,
             MarathonEventPointRewardData, MarathonEventRankingRewardData, RankingEventRewardData, RaffleEventData,
             RaffleEventItemData, TitleJackEventData, LeagueWeeklyInfoData, LeagueWeeklyRewardData,
             EventLeagueWeeklyRewardData, NpcData, PackageEntry, RewardEntry, HelpContent, MissionData,
             BeginnerMissionData, ScheduleData, AchievementData, UserLevelData, StatisticsData, TapjoyRewardData,
             AlbumData, MusicData, MusicGoalData, LiveVideoData, RecommendStoreData, ConditionStoreData,
             ComebackUserStoreData, MembershipData, URLs, ProvidableItemData, ExtraResourceData, InputCharRangeData,
             NationData, HelpData, WordFilterData, SkillData, SpecialEffect, SpecialEffectEventData, RubyStoreData,
             RhythmPointStoreData, HeadphoneStoreData, CardStoreData, CardInvenExpandStoreData, DiamondStoreData,
             DiamondStoreEventData, LocaleData, PopupLocaleData, GameConfigData, Authentication, UserDevice, Transfer,
             SequentialLoginEntity, Mileage, MembershipEntity, ADInfo, AttendanceInfo, EventAttendanceList,
             ComebackUserStoreBuyCount, ComebackAttendanceInfo, ComebackStatus, CardEntity, CardIntensify, UnitEntity,
             Friendship, TitleJackEventRankingEntity, TitleJackEventEntity, CollectEventInfo, GameEventInfo,
             EventStatus, LeagueWeeklyRanking, LeagueWeekly, LeagueWeeklyReward, Message, Notice, News, RankingUserInfo,
             MusicRanking, HallOfFameInfo, HallOfFame, HallOfFameUserInfo, RankingEventRankingList, RankingEvent,
             RankingEventRankingInfoList, RankingEventRankingInfo, RankingEventReward, MarathonEventRankingList,
             MarathonEventRanking, network::Record, MusicGoalStatusData, MusicGoalRewardsData, BestCard, BestScore,
             MostPlay, RecentProvide, ProvideWithExtraExp, PlayGotcha, ConditionStoreBuyCount, LimitedBuyCount,
             RecommendBuyCount, PurchaseEventStatus, UserEntity, network::Player, LoginEntity, LevelUpMissionEntity,
             AchievementRewardEntity, ScheduleEntity, BeginnerMissionEntity, BeginnerMissionCountEntity,
             CardBookBenefitEntity, CardBookDetailEntity, MarathonEventInfoEntity, MarathonEventStatusEntity,
             MarathonPointRewardEntity, MarathonExchangeEntity, RaffleEventStatusEntity>();
}

TEST(Model, ReadsRows) {
    // The first code is 2^53 + 1, which a double can't hold, so it proves that codes are read as
    // whole numbers. `later` is an unknown field and must be skipped without losing the row.
    auto rows = *ReadRows<ProfileData>("profiledata", R"([
        {"code": 9007199254740993, "profileImage": 34, "isLocked": true, "paymentType": null, "startAt": 1546268400000,
         "orderIndex": 3, "onlyReward": false, "later": {"more": [1, {}]}},
        {"code": 2, "favoriteImage": "a/b.png", "price": 5.0, "paymentType": 0}])");
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(rows[0].code64, 9007199254740993);
    EXPECT_EQ(rows[0].profileImage, "34");
    EXPECT_TRUE(rows[0].onlyReward);  // the field `onlyReward` is called `isLocked` in the JSON
    EXPECT_EQ(rows[0].paymentType, std::nullopt);
    EXPECT_EQ(rows[0].timeStartAt, 1546268400000);
    EXPECT_EQ(rows[0].timeEndAt, std::nullopt);
    EXPECT_EQ(rows[1].index, 0);
    EXPECT_EQ(rows[1].price, 5);
    EXPECT_EQ(rows[1].paymentType, 0);
}

TEST(Model, SkipsInvalidRows) {
    LogListener log;
    // Of eight entries only codes 2 and 5 survive: one bad field or list item costs the whole row.
    // 18446744073709551615 is 2^64 - 1, too large for a signed 64-bit code. The null at index 2 is
    // dropped without a log entry.
    auto rows =
        *ReadRows<PopupLocaleData>("popups", R"([{"code": 1, "msgs": [1, "two"]}, 5, null, {"code": 2, "msgs": [3]},
        {"code": 18446744073709551615}, {"code": 3, "title": 1.5}, {"code": 4, "btns": {}}, {"code": 5}])");
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(rows[0].code64, 2);
    EXPECT_EQ(rows[0].msgs, std::vector<int64_t>{3});
    EXPECT_EQ(rows[1].code64, 5);
    EXPECT_EQ(log.lines,
              "popups: [0].msgs[1]=\"two\" [1]=5 [4].code=18446744073709551615 [5].title=1.5 [6].btns={…} \n");

    // Here the whole table fails and there is no result, not even a list of 0 rows: the text is no
    // valid JSON, isn't a list, or holds a number beyond the range of a double.
    for (auto text : {"", "{}", "5", "[{\"code\": 1}", "[{\"code\": 1}] x", "[{\"code\": 1e999}]"}) {
        log.lines.clear();
        EXPECT_FALSE(ReadRows<PopupLocaleData>("popups", text)) << text;
        EXPECT_TRUE(log.lines.starts_with("popups: ")) << text;
    }
}

template <class T> static T Read(const char* text) {
    T record;
    std::string faults;
    ReadJson(ValueOf(record), nlohmann::json::parse(text), faults);
    EXPECT_EQ(faults, "");
    return record;
}

TEST(Model, KeepsRecordsWithInvalidFields) {
    network::Player player;
    std::string faults;
    // ReadJson, unlike ReadRows, keeps the record: the good `ruby` is stored, while the refused
    // fields are reported and the card and nation stay unset.
    ReadJson(ValueOf(player), {{"ruby", 3}, {"mainCard", {1, 2}}, {"nation", 70000}, {"level", true}}, faults);
    EXPECT_EQ(faults, "level=true mainCard=[…] nation=70000 ");
    EXPECT_EQ(player.ruby, 3);
    EXPECT_FALSE(player.favoriteCard);
    EXPECT_FALSE(player.nationCode);
}

TEST(Model, ReadsGrantedItems) {
    // The item number decides how the context is read: 14 gives cards and 28 profiles, while 22
    // gives neither although its entry has an objectID. An entry without a cardID still counts as
    // a card. An empty or null context gives nothing.
    struct {
        int item;
        const char* context;
        size_t cards, profiles;
    } cases[] = {{14, R"([{"objectID": 7, "cardID": 3}, {"objectID": 8}])", 2, 0},
                 {31, "[]", 0, 0},
                 {22, R"([{"objectID": 7}])", 0, 0},
                 {28, R"([{"profileCode": 5}])", 0, 1},
                 {28, "null", 0, 0}};
    for (auto& testCase : cases) {
        const std::string text = fmt::format(R"({{"item": {}, "context": {}}})", testCase.item, testCase.context);
        const auto grant = Read<RecentProvide>(text.c_str());
        EXPECT_EQ(grant.ToCard().size(), testCase.cards) << text;
        EXPECT_EQ(grant.IsCardPack(), testCase.cards > 0) << text;
        EXPECT_EQ(grant.ToProfile().size(), testCase.profiles) << text;
        if (testCase.cards) EXPECT_EQ(grant.ToCard()[0].card, 3);
        if (testCase.profiles) EXPECT_EQ(grant.ToProfile()[0].profileCode, 5);
    }
}

TEST(Model, RecognisesSignedInPlayer) {
    // Static, because the lambda below captures nothing and returns its address.
    static const auto player =
        Read<network::Player>(R"({"objectID": 7, "nickname": "Yun", "mainCard": null, "ruby": 3})");
    EXPECT_FALSE(player.favoriteCard);
    EXPECT_FALSE(player.birthYM);
    auto row = Read<RankingEventRankingList>(R"({"owner": {"objectID": 7, "nickname": "Yun"}, "rank": 3})");
    EXPECT_FALSE(row.isMe());  // false, because no player is signed in
    SignedInUser = []() -> const UserEntity* { return &player; };
    EXPECT_TRUE(row.isMe());
    // The same objectID isn't enough, the nickname must match too.
    row.owner->nickname = "Yu";
    EXPECT_FALSE(row.isMe());
    row.owner.reset();
    EXPECT_FALSE(row.isMe());
    // SignedInUser is global, so later tests need it back without a player.
    SignedInUser = []() -> const UserEntity* { return nullptr; };
}

TEST(Model, ParsesListsInTexts) {
    LogListener log;
    EXPECT_EQ(ReadNumbers("3, 1,-2"), (std::vector<int16_t>{3, 1, -2}));
    EXPECT_TRUE(ReadNumbers("").empty());
    EXPECT_TRUE(ReadPackage("").empty());
    EXPECT_TRUE(ReadPackage("[]").empty());
    // 30000000000 needs more than 32 bits. The flag `b` may be 1 as here or true as in the next
    // line.
    EXPECT_EQ(ReadPackage(R"([{"p": 30000000000, "q": 2, "b": 1}])").at(0).item, 30000000000);
    EXPECT_TRUE(ReadRewards(R"([{"p": 3, "q": 2, "b": true}])").at(0).isEnabled);
    EXPECT_EQ(log.lines, "");
    // 70000 is beyond the 32767 of int16_t, so it is as invalid as x.
    EXPECT_EQ(ReadNumbers("x,3,70000"), (std::vector<int16_t>{0, 3, 0})) << "invalid numbers keep their places";
    EXPECT_EQ(ReadCodes("x, 3,,70000"), (std::vector<int16_t>{3}))
        << "must skip invalid codes, because 0 would be a card";
    EXPECT_TRUE(ReadPackage("[{").empty());
    EXPECT_NE(log.lines, "");
}

}
