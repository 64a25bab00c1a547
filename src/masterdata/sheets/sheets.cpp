/*
 * Lists the master data tables and supplies the code that loads their rows. A Sheet ties a table's
 * name to its file and to an instance of CreateRows(), which makes a Rows object for the right row
 * type behind the SheetRows interface, so that a loader can treat all tables alike. Read() fills
 * that object, its rows can then be reduced to those for this device and written back as JSON, and
 * Open() hands them to network::Storage. Open() has to come last, because it moves the rows out.
 */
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

// The checks that apply are chosen at compile time from the row type. For example, a
// RecommendStoreData row with isPayCash false stays whatever its targetDevice is, while one with
// isPayCash true stays only if its targetDevice equals VersionControl::TargetDevice.
template <class T> bool IsForThisDevice(const T& row) {
    // Must come before the device check, which would otherwise drop in-game currency offers made
    // for another device. `if constexpr` also keeps isPayCash from being looked up in row types
    // that don't have it.
    if constexpr (std::is_same_v<T, RecommendStoreData>)
        if (!row.isPayCash) return true;  // offers for in-game currency are for all devices
    // The requires expression only tests whether the row type has this field, so a type takes part
    // in the filtering as soon as it gets a targetDevice. Types without it keep all their rows.
    if constexpr (requires { row.targetDevice; }) return row.targetDevice == VersionControl::TargetDevice;
    return true;
}

// Holds the rows of one table between reading and opening. The table's key type is whatever
// KeyOf() returns for a T; inside decltype that call is only examined, never run. A new row type
// therefore needs a matching KeyOf() and has to work with ValueOf().
template <class T> struct Rows final : SheetRows {
    using Table = network::Storage<decltype(KeyOf(std::declval<T>())), T>;
    std::vector<T> rows;

    bool Read(std::string_view text, std::string& errors) override { return ParseJson(ValueOf(rows), text, errors); }
    // Changes only this object's rows and keeps the order of those that remain. It has to be
    // called before Open() to have an effect on the table.
    void RemoveRowsForOtherDevices() override {
        std::erase_if(rows, [](const T& row) { return !IsForThisDevice(row); });
    }
    // The cast lets ValueOf() take the same non-const vector type as in Read(); writing must not
    // change the rows. Without arguments, dump() gives compact JSON without line breaks or
    // indentation.
    std::string Write() const override { return WriteJson(ValueOf(const_cast<std::vector<T>&>(rows))).dump(); }
    // Asks the table class, not this object. All Rows objects with the same T share that table, so
    // even a new one that hasn't read anything can tell whether it is open.
    bool IsOpened() const override { return Table::IsOpened(); }
    // Gives the rows away, so don't call Write() or Open() on this object afterwards without
    // reading again.
    void Open() override { Table::Open(std::move(rows), "Asset"); }
};
// A plain function per row type, so that its address fits the createRows pointer in Sheet. The
// caller owns the new object.
template <class T> std::unique_ptr<SheetRows> CreateRows() { return std::make_unique<Rows<T>>(); }

// Only the four store tables that end in `true` have hasDeviceRows set; for the others it keeps
// its default, false. The table name needn't resemble the row type: "popupstoredata" is read as
// ConditionStoreData. The compiler can't notice a name or path paired with the wrong row type, so
// check all three when adding an entry.
const Sheet sheets[] = {
    {"attendancedata", Files::PATH_FILE_ASSET_ATTENDANCE, CreateRows<AttendanceData>},
    {"urls", Files::PATH_FILE_ASSET_URLS, CreateRows<URLs>},
    {"localedata", Files::PATH_FILE_ASSET_LOCALE, CreateRows<LocaleData>},
    {"cardbalancedata", Files::PATH_FILE_ASSET_CARD_BALANCE, CreateRows<CardBalanceData>},
    {"gameconfigdata", Files::PATH_FILE_ASSET_GAME_CONFIG, CreateRows<GameConfigData>},
    {"localepopupdata", Files::PATH_FILE_ASSET_POPUP_LOCALE, CreateRows<PopupLocaleData>},
    {"providableitem", Files::PATH_FILE_ASSET_PROVIDABLE_ITEM, CreateRows<ProvidableItemData>},
    {"extraresourcedata", Files::PATH_FILE_ASSET_EXTRA_RESOURCE, CreateRows<ExtraResourceData>},
    {"inputcharrangedata", Files::PATH_FILE_ASSET_INPUT_CHAR_RANGE, CreateRows<InputCharRangeData>},
    {"artistdata", Files::PATH_FILE_ASSET_ARTIST, CreateRows<ArtistData>},
    {"themetypedata", Files::PATH_FILE_ASSET_THEME_TYPE, CreateRows<ThemeTypeData>},
    {"themedata", Files::PATH_FILE_ASSET_THEME, CreateRows<ThemeData>},
    {"albumdata", Files::PATH_FILE_ASSET_ALBUM, CreateRows<AlbumData>},
    {"cardgradedata", Files::PATH_FILE_ASSET_CARD_GRADE, CreateRows<CardGradeData>},
    {"specialeffecteventdata", Files::PATH_FILE_ASSET_SPECIAL_EFFECT_EVENT, CreateRows<SpecialEffectEventData>},
    {"specialeffect", Files::PATH_FILE_ASSET_SPECIAL_EFFECT, CreateRows<SpecialEffect>},
    {"carddata", Files::PATH_FILE_ASSET_CARD, CreateRows<CardData>},
    {"attendanceconsecutivedata", Files::PATH_FILE_ASSET_ATTENDANCE_CONSECUTIVE, CreateRows<AttendanceConsecutiveData>},
    {"attendanceeventdata", Files::PATH_FILE_ASSET_ATTENDANCE_EVENT, CreateRows<AttendanceEventData>},
    {"attendanceeventdaysdata", Files::PATH_FILE_ASSET_ATTENDANCE_EVENT_DAYS, CreateRows<AttendanceEventDaysData>},
    {"comebackattendancedata", Files::PATH_FILE_ASSET_COMEBACK_ATTENDANCE, CreateRows<ComebackAttendanceData>},
    {"livevideodata", Files::PATH_FILE_ASSET_LIVE_VIDEO, CreateRows<LiveVideoData>},
    {"musicgoal", Files::PATH_FILE_ASSET_MUSIC_GOAL, CreateRows<MusicGoalData>},
    {"musicdata", Files::PATH_FILE_ASSET_MUSIC, CreateRows<MusicData>},
    {"achievementdata", Files::PATH_FILE_ASSET_ACHIEVEMENT, CreateRows<AchievementData>},
    {"userleveldata", Files::PATH_FILE_ASSET_USER_LEVEL, CreateRows<UserLevelData>},
    {"profiledata", Files::PATH_FILE_ASSET_PROFILE, CreateRows<ProfileData>},
    {"diamondstoredata", Files::PATH_FILE_ASSET_DIAMOND_STORE, CreateRows<DiamondStoreData>, true},
    {"cashpurchaseeventdata", Files::PATH_FILE_ASSET_DIAMOND_STORE_EVENT, CreateRows<DiamondStoreEventData>},
    {"rhythmpointstoredata", Files::PATH_FILE_ASSET_RHYTHMPOINT_STORE, CreateRows<RhythmPointStoreData>},
    {"headphonestoredata", Files::PATH_FILE_ASSET_HEADPHONE_STORE, CreateRows<HeadphoneStoreData>},
    {"cardstoredata", Files::PATH_FILE_ASSET_CARD_STORE, CreateRows<CardStoreData>},
    {"cardinvenexpandstoredata", Files::PATH_FILE_ASSET_CARD_INVEN_EXPAND_STORE, CreateRows<CardInvenExpandStoreData>},
    {"recommendstoredata", Files::PATH_FILE_ASSET_RECOMMEND_STORE, CreateRows<RecommendStoreData>, true},
    {"rubystoredata", Files::PATH_FILE_ASSET_RUBY_STORE, CreateRows<RubyStoreData>},
    {"popupstoredata", Files::PATH_FILE_ASSET_CONDITION_STORE, CreateRows<ConditionStoreData>, true},
    {"nationdata", Files::PATH_FILE_ASSET_NATION, CreateRows<NationData>},
    {"backgrounddata", Files::PATH_FILE_ASSET_BACKGROUND, CreateRows<BackgroundData>},
    {"scheduledata", Files::PATH_FILE_ASSET_SCHEDULE, CreateRows<ScheduleData>},
    {"missiondata", Files::PATH_FILE_ASSET_MISSION, CreateRows<MissionData>},
    {"beginnermissiondata", Files::PATH_FILE_ASSET_BEGINNER_MISSION, CreateRows<BeginnerMissionData>},
    {"raffleeventdata", Files::PATH_FILE_ASSET_RAFFLE_EVENT, CreateRows<RaffleEventData>},
    {"raffleeventitemdata", Files::PATH_FILE_ASSET_RAFFLE_EVENT_ITEM, CreateRows<RaffleEventItemData>},
    {"statisticsdata", Files::PATH_FILE_ASSET_STATISTICS, CreateRows<StatisticsData>},
    {"myroomdata", Files::PATH_FILE_ASSET_MY_ROOM, CreateRows<MyRoomData>},
    {"cardalbumrewarddata", Files::PATH_FILE_ASSET_CARD_BOOK_REWARD, CreateRows<CardBookRewardData>},
    {"cardalbumchartdata", Files::PATH_FILE_ASSET_CARD_BOOK_CHART, CreateRows<CardBookChartData>},
    {"helpdata", Files::PATH_FILE_ASSET_HELP, CreateRows<HelpData>},
    {"leagueweeklyinfodata", Files::PATH_FILE_ASSET_LEAGUE_WEEKLY_INFO, CreateRows<LeagueWeeklyInfoData>},
    {"npcdata", Files::PATH_FILE_ASSET_NPC, CreateRows<NpcData>},
    {"leagueweeklyrewarddata", Files::PATH_FILE_ASSET_LEAGUE_WEEKLY_REWARD, CreateRows<LeagueWeeklyRewardData>},
    {"membershipdata", Files::PATH_FILE_ASSET_MEMBER_SHIP, CreateRows<MembershipData>},
    {"collecteventdata", Files::PATH_FILE_ASSET_COLLECT_EVENT, CreateRows<CollectEventData>},
    {"comebackuserstoredata", Files::PATH_FILE_ASSET_COMEBACK_USER_STORE, CreateRows<ComebackUserStoreData>, true},
    {"badgedata", Files::PATH_FILE_ASSET_BADGE, CreateRows<BadgeData>},
    {"prismdata", Files::PATH_FILE_ASSET_PRISM, CreateRows<PrismData>},
    {"benefitdata", Files::PATH_FILE_ASSET_CARD_BENEFIT, CreateRows<BenefitData>},
    {"tapjoyrewarddata", Files::PATH_FILE_ASSET_TAPJOY_REWARD, CreateRows<TapjoyRewardData>},
    {"eventleagueweeklyrewarddata", Files::PATH_FILE_ASSET_EVENT_LEAGUE_WEEKLY_REWARD,
     CreateRows<EventLeagueWeeklyRewardData>},
    {"titlejackeventdata", Files::PATH_FILE_ASSET_TITLE_JACK_EVENT, CreateRows<TitleJackEventData>},
    {"rankingeventrewarddata", Files::PATH_FILE_ASSET_RANKING_EVENT_REWARD, CreateRows<RankingEventRewardData>},
    {"friendshipdata", Files::PATH_FILE_ASSET_FRIENDSHIP, CreateRows<FriendshipData>},
    {"skilldata", Files::PATH_FILE_ASSET_SKILL, CreateRows<SkillData>},
    {"marathoneventdata", Files::PATH_FILE_ASSET_MARATHON, CreateRows<MarathonEventData>},
    {"marathoneventrankingrewarddata", Files::PATH_FILE_ASSET_MARATHON_RANKING_REWARD,
     CreateRows<MarathonEventRankingRewardData>},
    {"marathoneventpointrewarddata", Files::PATH_FILE_ASSET_MARATHON_POINT_REWARD,
     CreateRows<MarathonEventPointRewardData>},
    {"marathoneventexchangedata", Files::PATH_FILE_ASSET_MARATHON_EXCHANGE, CreateRows<MarathonEventExchangeData>},
};

}

// Refers to the static array without copying it, so the span and pointers to its entries stay
// valid while the program runs.
std::span<const Sheet> AllSheets() { return sheets; }

// Returns null for an unknown name. The match is exact and case-sensitive, and the result points
// into the static array, so callers must not delete it.
const Sheet* FindSheet(std::string_view name) {
    auto found = std::ranges::find(sheets, name, &Sheet::name);
    return found == std::end(sheets) ? nullptr : found;
}

}
