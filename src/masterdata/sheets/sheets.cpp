#include "basic/paths/data_files.h"
#include "basic/version_control.h"
#include "foundation/json.h"
#include "masterdata/sheets/sheet.h"
#include "records/asset/artists.h"
#include "records/asset/attendance.h"
#include "records/asset/card_book.h"
#include "records/asset/cards.h"
#include "records/asset/events.h"
#include "records/asset/leagues.h"
#include "records/asset/missions.h"
#include "records/asset/music.h"
#include "records/asset/offers.h"
#include "records/asset/reference.h"
#include "records/asset/skills.h"
#include "records/asset/stores.h"
#include "records/asset/texts.h"
#include "records/storage/storage.h"

#include <nlohmann/json.hpp>

#include <algorithm>

namespace velmorine {
namespace {

using Files = DataFiles;

template <class T> bool IsOfDevice(const T& row) {
    if constexpr (std::is_same_v<T, RecommendStoreData>)
        if (!row.isPayCash) return true;  // offers for in-game currency are the same on all devices
    if constexpr (requires { row.targetDevice; }) return row.targetDevice == VersionControl::TargetDevice;
    return true;
}

template <class T> struct Rows final : SheetRows {
    using Table = network::Storage<decltype(KeyOf(std::declval<T>())), T>;
    std::vector<T> rows;

    bool Read(std::string_view text, std::string& faults) override { return ParseJson(ValueOf(rows), text, faults); }
    void KeepThoseOfDevice() override {
        std::erase_if(rows, [](const T& row) { return !IsOfDevice(row); });
    }
    std::string Write() const override { return WriteJson(ValueOf(const_cast<std::vector<T>&>(rows))).dump(); }
    bool IsOpened() const override { return Table::IsOpened(); }
    void Open() override { Table::Open(std::move(rows), "Asset"); }
};
template <class T> std::unique_ptr<SheetRows> Make() { return std::make_unique<Rows<T>>(); }

const Sheet sheets[] = {
    {"attendancedata", Files::PATH_FILE_ASSET_ATTENDANCE, Make<AttendanceData>},
    {"urls", Files::PATH_FILE_ASSET_URLS, Make<URLs>},
    {"localedata", Files::PATH_FILE_ASSET_LOCALE, Make<LocaleData>},
    {"cardbalancedata", Files::PATH_FILE_ASSET_CARD_BALANCE, Make<CardBalanceData>},
    {"gameconfigdata", Files::PATH_FILE_ASSET_GAME_CONFIG, Make<GameConfigData>},
    {"localepopupdata", Files::PATH_FILE_ASSET_POPUP_LOCALE, Make<PopupLocaleData>},
    {"providableitem", Files::PATH_FILE_ASSET_PROVIDABLE_ITEM, Make<ProvidableItemData>},
    {"extraresourcedata", Files::PATH_FILE_ASSET_EXTRA_RESOURCE, Make<ExtraResourceData>},
    {"inputcharrangedata", Files::PATH_FILE_ASSET_INPUT_CHAR_RANGE, Make<InputCharRangeData>},
    {"artistdata", Files::PATH_FILE_ASSET_ARTIST, Make<ArtistData>},
    {"themetypedata", Files::PATH_FILE_ASSET_THEME_TYPE, Make<ThemeTypeData>},
    {"themedata", Files::PATH_FILE_ASSET_THEME, Make<ThemeData>},
    {"albumdata", Files::PATH_FILE_ASSET_ALBUM, Make<AlbumData>},
    {"cardgradedata", Files::PATH_FILE_ASSET_CARD_GRADE, Make<CardGradeData>},
    {"specialeffecteventdata", Files::PATH_FILE_ASSET_SPECIAL_EFFECT_EVENT, Make<SpecialEffectEventData>},
    {"specialeffect", Files::PATH_FILE_ASSET_SPECIAL_EFFECT, Make<SpecialEffect>},
    {"carddata", Files::PATH_FILE_ASSET_CARD, Make<CardData>},
    {"attendanceconsecutivedata", Files::PATH_FILE_ASSET_ATTENDANCE_CONSECUTIVE, Make<AttendanceConsecutiveData>},
    {"attendanceeventdata", Files::PATH_FILE_ASSET_ATTENDANCE_EVENT, Make<AttendanceEventData>},
    {"attendanceeventdaysdata", Files::PATH_FILE_ASSET_ATTENDANCE_EVENT_DAYS, Make<AttendanceEventDaysData>},
    {"comebackattendancedata", Files::PATH_FILE_ASSET_COMEBACK_ATTENDANCE, Make<ComebackAttendanceData>},
    {"livevideodata", Files::PATH_FILE_ASSET_LIVE_VIDEO, Make<LiveVideoData>},
    {"musicgoal", Files::PATH_FILE_ASSET_MUSIC_GOAL, Make<MusicGoalData>},
    {"musicdata", Files::PATH_FILE_ASSET_MUSIC, Make<MusicData>},
    {"achievementdata", Files::PATH_FILE_ASSET_ACHIEVEMENT, Make<AchievementData>},
    {"userleveldata", Files::PATH_FILE_ASSET_USER_LEVEL, Make<UserLevelData>},
    {"profiledata", Files::PATH_FILE_ASSET_PROFILE, Make<ProfileData>},
    {"diamondstoredata", Files::PATH_FILE_ASSET_DIAMOND_STORE, Make<DiamondStoreData>, true},
    {"cashpurchaseeventdata", Files::PATH_FILE_ASSET_DIAMOND_STORE_EVENT, Make<DiamondStoreEventData>},
    {"rhythmpointstoredata", Files::PATH_FILE_ASSET_RHYTHMPOINT_STORE, Make<RhythmPointStoreData>},
    {"headphonestoredata", Files::PATH_FILE_ASSET_HEADPHONE_STORE, Make<HeadphoneStoreData>},
    {"cardstoredata", Files::PATH_FILE_ASSET_CARD_STORE, Make<CardStoreData>},
    {"cardinvenexpandstoredata", Files::PATH_FILE_ASSET_CARD_INVEN_EXPAND_STORE, Make<CardInvenExpandStoreData>},
    {"recommendstoredata", Files::PATH_FILE_ASSET_RECOMMEND_STORE, Make<RecommendStoreData>, true},
    {"rubystoredata", Files::PATH_FILE_ASSET_RUBY_STORE, Make<RubyStoreData>},
    {"popupstoredata", Files::PATH_FILE_ASSET_CONDITION_STORE, Make<ConditionStoreData>, true},
    {"nationdata", Files::PATH_FILE_ASSET_NATION, Make<NationData>},
    {"backgrounddata", Files::PATH_FILE_ASSET_BACKGROUND, Make<BackgroundData>},
    {"scheduledata", Files::PATH_FILE_ASSET_SCHEDULE, Make<ScheduleData>},
    {"missiondata", Files::PATH_FILE_ASSET_MISSION, Make<MissionData>},
    {"beginnermissiondata", Files::PATH_FILE_ASSET_BEGINNER_MISSION, Make<BeginnerMissionData>},
    {"raffleeventdata", Files::PATH_FILE_ASSET_RAFFLE_EVENT, Make<RaffleEventData>},
    {"raffleeventitemdata", Files::PATH_FILE_ASSET_RAFFLE_EVENT_ITEM, Make<RaffleEventItemData>},
    {"statisticsdata", Files::PATH_FILE_ASSET_STATISTICS, Make<StatisticsData>},
    {"myroomdata", Files::PATH_FILE_ASSET_MY_ROOM, Make<MyRoomData>},
    {"cardalbumrewarddata", Files::PATH_FILE_ASSET_CARD_BOOK_REWARD, Make<CardBookRewardData>},
    {"cardalbumchartdata", Files::PATH_FILE_ASSET_CARD_BOOK_CHART, Make<CardBookChartData>},
    {"helpdata", Files::PATH_FILE_ASSET_HELP, Make<HelpData>},
    {"leagueweeklyinfodata", Files::PATH_FILE_ASSET_LEAGUE_WEEKLY_INFO, Make<LeagueWeeklyInfoData>},
    {"npcdata", Files::PATH_FILE_ASSET_NPC, Make<NpcData>},
    {"leagueweeklyrewarddata", Files::PATH_FILE_ASSET_LEAGUE_WEEKLY_REWARD, Make<LeagueWeeklyRewardData>},
    {"membershipdata", Files::PATH_FILE_ASSET_MEMBER_SHIP, Make<MembershipData>},
    {"collecteventdata", Files::PATH_FILE_ASSET_COLLECT_EVENT, Make<CollectEventData>},
    {"comebackuserstoredata", Files::PATH_FILE_ASSET_COMEBACK_USER_STORE, Make<ComebackUserStoreData>, true},
    {"badgedata", Files::PATH_FILE_ASSET_BADGE, Make<BadgeData>},
    {"prismdata", Files::PATH_FILE_ASSET_PRISM, Make<PrismData>},
    {"benefitdata", Files::PATH_FILE_ASSET_CARD_BENEFIT, Make<BenefitData>},
    {"tapjoyrewarddata", Files::PATH_FILE_ASSET_TAPJOY_REWARD, Make<TapjoyRewardData>},
    {"eventleagueweeklyrewarddata", Files::PATH_FILE_ASSET_EVENT_LEAGUE_WEEKLY_REWARD,
     Make<EventLeagueWeeklyRewardData>},
    {"titlejackeventdata", Files::PATH_FILE_ASSET_TITLE_JACK_EVENT, Make<TitleJackEventData>},
    {"rankingeventrewarddata", Files::PATH_FILE_ASSET_RANKING_EVENT_REWARD, Make<RankingEventRewardData>},
    {"friendshipdata", Files::PATH_FILE_ASSET_FRIENDSHIP, Make<FriendshipData>},
    {"skilldata", Files::PATH_FILE_ASSET_SKILL, Make<SkillData>},
    {"marathoneventdata", Files::PATH_FILE_ASSET_MARATHON, Make<MarathonEventData>},
    {"marathoneventrankingrewarddata", Files::PATH_FILE_ASSET_MARATHON_RANKING_REWARD,
     Make<MarathonEventRankingRewardData>},
    {"marathoneventpointrewarddata", Files::PATH_FILE_ASSET_MARATHON_POINT_REWARD, Make<MarathonEventPointRewardData>},
    {"marathoneventexchangedata", Files::PATH_FILE_ASSET_MARATHON_EXCHANGE, Make<MarathonEventExchangeData>},
};

}

std::span<const Sheet> AllSheets() { return sheets; }

const Sheet* FindSheet(std::string_view name) {
    auto found = std::ranges::find(sheets, name, &Sheet::name);
    return found == std::end(sheets) ? nullptr : found;
}

}
