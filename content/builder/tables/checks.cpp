/*
 * Finds rows that may be valid on their own but contradict other rows, sheets or files, and
 * appends a line for each problem to one error string, so a single run can report many.
 * CheckTables() works on the finished JSON: each check parses the sheets it needs into typed rows
 * ordered by code, then compares them. CheckSongs() works on the cells before that step, because
 * the presence of a cell shows which source supplied it. It also compares the song list with the
 * score files on disk. Callers learn about problems only from the string.
 */
#include "checks.h"

#include "foundation/json.h"
#include "records/asset/artists.h"
#include "records/asset/attendance.h"
#include "records/asset/card_book.h"
#include "records/asset/cards.h"
#include "records/asset/events.h"
#include "records/asset/leagues.h"
#include "records/asset/lists.h"
#include "records/asset/missions.h"
#include "records/asset/music.h"
#include "records/asset/reference.h"

#include <fmt/core.h>

#include <algorithm>
#include <chrono>
#include <set>

namespace velmorine::content {
namespace {

// Keeps only references to the tables and the error string, so both must outlive the object. The
// checks share no results: each one reads its sheets again, so their order affects nothing but the
// order of the messages.
class Checks {
public:
    Checks(const std::map<std::string, std::string>& tables, std::string& errors) : tables_(tables), errors_(errors) {}

    void CheckAll() {
        CheckArtists(), CheckCards(), CheckGrades(), CheckLevels(), CheckBenefits(), CheckHelp(), CheckAchievements(),
            CheckCalendars();
        // The type and the sheet name must belong together: the name selects the JSON, while the
        // type decides which columns are read from it.
        CheckPrizes<LeagueWeeklyRewardData>("leagueweeklyrewarddata");
        CheckPrizes<EventLeagueWeeklyRewardData>("eventleagueweeklyrewarddata");
        CheckPrizes<MarathonEventRankingRewardData>("marathoneventrankingrewarddata");
        CheckPrizes<RankingEventRewardData>("rankingeventrewarddata");
    }

private:
    // A sheet that isn't in `tables_` gives an empty map. Checks that loop over its rows then find
    // nothing to report, while checks that look up codes in it report each code they need.
    template <class T> std::map<int, T> ReadRows(const char* sheetName) const {
        std::vector<T> rows;
        std::string ignored;  // errors in the JSON were already reported by WriteTables()
        if (const auto found = tables_.find(sheetName); found != tables_.end())
            ParseJson(ValueOf(rows), found->second, ignored);
        std::map<int, T> rowsByCode;
        // The map orders the rows by code, which the checks for gaps rely on. If two rows have the
        // same code, the first one stays.
        for (T& row : rows) rowsByCode.emplace(int(KeyOf(row)), row);
        return rowsByCode;
    }
    // Arguments are evaluated before the call, even when the check passes. A condition that uses
    // the result of a lookup must therefore test for end() itself, before it reads the row.
    void Require(bool isValid, const char* sheetName, int code, std::string_view message) {
        if (!isValid) errors_ += fmt::format("\n  {} {}: {}", sheetName, code, message);
    }

    // The game also uses artist codes as indices, so they must be 0, 1, 2 and so on.
    void CheckArtists() {
        const auto charts = ReadRows<CardBookChartData>("cardalbumchartdata");
        int expectedCode = 0;
        for (auto& [code, artist] : ReadRows<ArtistData>("artistdata")) {
            // The counter advances with every row, not to the code just seen, so one gap affects
            // all later rows: the codes 0, 1, 3, 4 produce errors for both 3 and 4.
            Require(code == expectedCode++, "artistdata", code, "codes must be 0, 1, 2 … without gaps");
            Require(artist.chartCode == code, "artistdata", code, "chartCode must be the same as the code");
            const auto foundChart = charts.find(code);
            Require(foundChart != charts.end() && foundChart->second.artistID == code, "cardalbumchartdata", code,
                    "each artist needs a row here with the same code and artistID");
        }
    }

    void CheckCards() {
        const auto artists = ReadRows<ArtistData>("artistdata");
        const auto albums = ReadRows<AlbumData>("albumdata");
        std::map<int, int> cardCountsByArtist;
        for (auto& [code, card] : ReadRows<CardData>("carddata")) {
            const auto foundArtist = artists.find(card.artist);
            const auto foundAlbum = albums.find(card.album);
            // Also guards the next check. If either lookup failed, `!hasArtistAndAlbum` ends that
            // condition before the iterators are dereferenced, and the card gets one error instead
            // of two.
            const bool hasArtistAndAlbum = foundArtist != artists.end() && foundAlbum != albums.end();
            Require(hasArtistAndAlbum, "carddata", code, "the artist or album of the card is missing");
            // The index counts from 0, so an equipableSlot of 5 has a place for index 4 but not
            // for index 5.
            Require(!hasArtistAndAlbum || foundArtist->second.index < foundAlbum->second.equipableSlot, "carddata",
                    code,
                    "the album has no place for this artist: its equipableSlot must be greater than her orderIndex");
            ++cardCountsByArtist[card.artist];
        }
        // Several profiles can belong to the same artist; the set makes sure that she is reported
        // once. An artist without cards isn't in the map yet, so the lookup below adds her with a
        // count of 0 and the check fails as intended.
        std::set<int> profileArtistCodes;
        for (auto& [code, profile] : ReadRows<ProfileData>("profiledata")) profileArtistCodes.insert(profile.artist);
        for (const int artistCode : profileArtistCodes)
            Require(cardCountsByArtist[artistCode] > 1, "artistdata", artistCode,
                    "she needs at least two cards, because new players may receive the second one");
    }

    // The game assigns a grade to the average of several cards, so the ranges of the grades must neither overlap nor
    // leave gaps.
    void CheckGrades() {
        std::vector<CardGradeData> grades;
        for (auto& [code, grade] : ReadRows<CardGradeData>("cardgradedata")) grades.push_back(grade);
        // Neighbors are compared below, so the order must follow the values. ReadRows() only
        // orders by code.
        std::ranges::sort(grades, {}, &CardGradeData::gradeValue);
        for (size_t i = 0; i < grades.size(); ++i) {
            const CardGradeData& grade = grades[i];
            Require(grade.code >= 0 && grade.code <= int(CardGrade::N), "cardgradedata", grade.code, "unknown grade");
            // A range excludes its minimum and includes its maximum. With ranges from 0 to 10 and
            // from 10 to 20, the value 10 therefore fits only the lower grade, although both rows
            // contain it.
            Require(grade.minGradeValue < grade.gradeValue && grade.gradeValue <= grade.maxGradeValue, "cardgradedata",
                    grade.code, "gradeValue must be greater than minGradeValue and at most maxGradeValue");
            Require(i == 0 || grade.minGradeValue == grades[i - 1].maxGradeValue, "cardgradedata", grade.code,
                    "minGradeValue must be the maxGradeValue of the next lower grade");
        }
    }

    // The levels of each grade must cover all experience points from 0 to the last level, without gaps.
    void CheckLevels() {
        // Each pair of growthType and grade has its own curve, which starts again at level 1 with
        // 0 experience points.
        std::map<std::pair<int, int>, std::vector<CardBalanceData>> curves;
        for (auto& [code, row] : ReadRows<CardBalanceData>("cardbalancedata"))
            curves[{row.growthType, int(row.grade)}].push_back(row);
        const auto grades = ReadRows<CardGradeData>("cardgradedata");
        for (auto& [curveKey, curve] : curves) {
            std::ranges::sort(curve, {}, &CardBalanceData::level);
            // Both are running totals. For example, cardExp values of 10, 20 and 0 at levels 1 to
            // 3 require cardAccrueExp values of 0, 10 and 30.
            int level = 0, exp = 0;
            for (auto& row : curve) {
                Require(row.level == ++level, "cardbalancedata", row.code, "levels must be 1, 2, 3 … without gaps");
                Require(row.cardAccrueExp == exp, "cardbalancedata", row.code,
                        "cardAccrueExp must be the sum of cardExp of all lower levels");
                // `row` refers to an element of the curve, so comparing addresses identifies the
                // last one. Comparing the two conditions with each other catches both mistakes: a
                // 0 too early and a last level that still asks for points.
                Require((row.cardExp == 0) == (&row == &curve.back()), "cardbalancedata", row.code,
                        "cardExp must be 0 at the last level, and only there");
                exp += row.cardExp;
            }
            // After the loop, `level` is the number of rows in the curve, which equals the last
            // level if there were no gaps.
            const auto foundGrade = grades.find(curveKey.second);
            Require(foundGrade != grades.end() && foundGrade->second.maxLevel == level, "cardbalancedata",
                    curve.back().code, "the last level must be the maxLevel of the grade in cardgradedata");
        }
        // A card needs a curve for every grade in cardgradedata, not just for one, so a new grade
        // requires new rows for each growthType in use.
        for (auto& [code, card] : ReadRows<CardData>("carddata"))
            for (auto& [grade, row] : grades)
                Require(curves.contains({card.growthType, grade}), "carddata", code,
                        "a grade is missing in cardbalancedata for the growthType of the card");
    }

    void CheckBenefits() {
        // Counts while checking, so the fourth and each further benefit of a card gets its own
        // error. As soon as the sheet has one row, every card needs at least one.
        std::map<int, int> benefitCounts;
        for (auto& [code, benefit] : ReadRows<BenefitData>("benefitdata"))
            Require(++benefitCounts[benefit.cardID] <= 3, "benefitdata", code, "a card can only have three benefits");
        if (benefitCounts.empty()) return;  // the sheet may be empty
        for (auto& [code, card] : ReadRows<CardData>("carddata"))
            Require(benefitCounts.contains(code), "carddata", code, "the card needs a row in benefitdata");
    }

    // The game opens the help at certain entries, which must exist.
    void CheckHelp() {
        const auto entries = ReadRows<HelpData>("helpdata");
        std::set<int> groups;
        for (auto& [code, entry] : entries) groups.insert(entry.group);
        for (const int code : {0, 2, 7, 12})
            Require(entries.contains(code), "helpdata", code, "this entry is missing, but the game opens it");
        // The set is sorted and has no duplicates, so its last element is the highest group.
        // Groups 0, 1 and 3 fail because 3 + 1 is not the group count of 3.
        Require(groups.empty() || *groups.rbegin() + 1 == std::ssize(groups), "helpdata", 0,
                "groups must be 0, 1, 2 … without gaps");
    }

    // A link to a code without a row ends the chain and is no error. Because the value must rise
    // with each step, a chain that leads back to itself is reported too.
    void CheckAchievements() {
        const auto steps = ReadRows<AchievementData>("achievementdata");
        for (auto& [code, step] : steps)
            if (const auto next = steps.find(step.achievementLink); next != steps.end())
                Require(next->second.conditionCode == step.conditionCode && next->second.value > step.value,
                        "achievementdata", code, "the next step must have the same conditionCode and a higher value");
    }

    // The server grants the enabled entries of `item`, but the game displays the rewardCounts. Both must match.
    template <class T> void CheckPrizes(const char* sheetName) {
        for (auto& [code, row] : ReadRows<T>(sheetName)) {
            std::vector<RewardEntry> rewards;
            std::string ignored;  // text that can't be parsed grants no reward
            ParseJson(ValueOf(rewards), row.item, ignored);
            std::vector<int> grantedQuantities;
            for (const RewardEntry& reward : rewards)
                if (reward.isEnabled) grantedQuantities.push_back(reward.quantity);

            std::vector<std::optional<int>> shownQuantities{row.rewardCount1, row.rewardCount2, row.rewardCount3};
            // Only some of the sheets have six columns. The test happens at compile time, so row
            // types with three columns never need the other members.
            if constexpr (requires { row.rewardCount6; })
                shownQuantities.insert(shownQuantities.end(), {row.rewardCount4, row.rewardCount5, row.rewardCount6});
            // An empty count and a count of 0 both mean an unused place. Removing them first lets
            // 5, empty, 3 match granted quantities of 5 and 3.
            std::erase_if(shownQuantities, [](std::optional<int> count) { return count.value_or(0) == 0; });
            Require(std::ranges::equal(grantedQuantities, shownQuantities), sheetName, code,
                    "the rewardCounts must be the quantities in item, in the same order");
        }
    }

    // Every day of a calendar needs a row with its reward.
    void CheckCalendars() {
        // Only months with at least one row are checked. The year is part of the key because it
        // decides whether February needs a row for day 29.
        std::map<std::chrono::year_month, std::set<int>> daysByMonth;
        for (auto& [code, row] : ReadRows<AttendanceData>("attendancedata"))
            daysByMonth[std::chrono::year(row.years) / row.months].insert(row.days);
        for (auto& [month, days] : daysByMonth)
            if (const int missingDay = FirstMissingDay(days, int(unsigned((month / std::chrono::last).day())))) {
                errors_ += fmt::format("\n  attendancedata: there is no row for day {} of month {}", missingDay,
                                       unsigned(month.month()));
                break;  // one error is enough, because rows usually apply to all months
            }

        std::map<int, std::set<int>> daysByEvent;
        for (auto& [code, row] : ReadRows<AttendanceEventDaysData>("attendanceeventdaysdata"))
            daysByEvent[row.eventCode].insert(row.days);
        // An event without any rows gets an empty set here, so day 1 is reported as missing,
        // unless the event lasts 0 days.
        for (auto& [code, event] : ReadRows<AttendanceEventData>("attendanceeventdata"))
            if (const int missingDay = FirstMissingDay(daysByEvent[code], event.days))
                Require(false, "attendanceeventdata", code,
                        fmt::format("attendanceeventdaysdata has no row for day {}", missingDay));

        int expectedCode = 0;
        for (auto& [code, day] : ReadRows<ComebackAttendanceData>("comebackattendancedata"))
            Require(code == expectedCode++, "comebackattendancedata", code, "codes must be 0, 1, 2 … without gaps");
    }
    // Looks only at days from 1 to lastDay, so additional days are accepted. Since 0 is never a
    // valid day, callers can use the result directly as a condition.
    static int FirstMissingDay(const std::set<int>& days, int lastDay) {  // returns 0 if no day is missing
        for (int day = 1; day <= lastDay; ++day)
            if (!days.contains(day)) return day;
        return 0;
    }

    const std::map<std::string, std::string>& tables_;
    std::string& errors_;
};

}

void CheckTables(const std::map<std::string, std::string>& tables, std::string& errors) {
    Checks(tables, errors).CheckAll();
}

void CheckSongs(const BuildContext& context, const Sheets& sheets, std::string& errors) {
    std::set<std::string> listedSongNames;
    for (auto& sheet : sheets.all) {
        if (sheet.name != "musicdata") continue;
        for (auto& row : sheet.rows) {
            // Several sources fill a row of musicdata, and each leaves a typical cell: the song
            // entry in group.json sets `sound`, the CSV file sets `orderIndex`, and an album that
            // lists the song sets `albumCode`.
            const auto foundSound = row.cells.find({"sound", "file"});
            const auto require = [&](bool isValid, std::string_view message) {
                if (!isValid) errors += fmt::format("\n  musicdata {}: {}", row.code, message);
            };
            require(foundSound != row.cells.end(), "content/songs/group.json has no song with this code");
            require(row.cells.contains({"orderIndex", ""}),
                    "the song has no row in content/tables/music/musicdata.csv");
            // Without a song entry there is no file name to remember, and ReadGroup() can't have
            // assigned an album, so a second error would only repeat the first.
            if (foundSound == row.cells.end()) continue;
            require(row.cells.contains({"albumCode", ">albumdata"}),
                    "no album in content/songs/group.json contains the song");
            // Two extensions must go: "songs/abc.a.bytes" becomes "abc.a" and then "abc", which is
            // comparable to the name of "abc.score".
            listedSongNames.insert(std::filesystem::path(foundSound->second).stem().stem());
        }
    }
    // The opposite direction: finds songs that exist as a score file but that no entry mentions.
    for (auto& scorePath : context.FindFiles("content/songs", ".score"))
        if (!listedSongNames.contains(std::filesystem::path(scorePath).stem()))
            errors += fmt::format("\n  {}: the song has no entry in content/songs/group.json", scorePath);
}

}
