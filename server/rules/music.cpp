/*
 * Handles a player's songs: unlocking them, rewarding their goals and showing their live videos. A
 * finished song arrives in RecordPlay(), which updates the goal status but gives no rewards; these
 * are handed out when the game asks for them. Progress is kept in one shelf, and a copy from the
 * last payout in another. Comparing the two shows which songs still have rewards to collect.
 */
#include "music.h"

#include "foundation/text/parse_integer.h"
#include "goods.h"
#include "messages.h"
#include "network/command/game.h"
#include "network/command/profile.h"
#include "records/asset/reference.h"
#include "records/growth/song_goals.h"
#include "records/growth/song_locks.h"
#include "records/growth/song_records.h"
#include "sheets.h"

#include <algorithm>

namespace velmorine::server {
namespace {

constexpr Shelf<MusicGoalStatusData> goalStatus{"goals"};  // key: song code
// The goal status when rewards were last given. Key: song code.
constexpr Shelf<MusicGoalStatusData> rewardedGoalStatus{"goals0"};

constexpr Sheet<LiveVideoData> videoSheet{"livevideodata"};

// A song without a saved status gets the default one, so callers needn't treat unplayed songs
// separately. Pass rewardedGoalStatus to read the state at the last payout instead of the current
// one.
MusicGoalStatusData GetGoalStatus(RequestContext& context, int16_t songCode,
                                  Shelf<MusicGoalStatusData> shelf = goalStatus) {
    return context.Get(shelf, songCode).value_or(MusicGoalStatusData());
}

// Takes one unlock ticket if the player has any, and diamonds otherwise. A song qualifies only if
// the song table marks it as locked and the player hasn't bought it yet.
void UnlockSong(RequestContext& context, int16_t songCode) {
    auto record = context.Get(songRecords, songCode).value_or(network::Record{.musicID = songCode});
    Require(context.RequireRow(songSheet, songCode).isLocked && !record.isBuy, ResponseCode::NOT_AVAILABLE_PRODUCT);
    if (context.player.unlockTicket > 0) --context.player.unlockTicket;
    else Pay(context, Currency::Diamond, PassTicketCost);
    MarkAsBought(record, context.now);
    context.Put(songRecords, songCode, record);
}

// RecordPlay() calls this only for plays with stars, so a play without any can't raise the best
// score or combo either. The progress fields are pointers to members, which lets the same lines
// serve every difficulty.
void UpdateGoalStatus(RequestContext& context, const PlayResult& play) {
    const song_goals::ProgressFields& progressFields = *song_goals::ProgressFieldsOf(play.difficulty);
    MusicGoalStatusData status = GetGoalStatus(context, play.songCode);
    // The counter stops at 32767, because one more would wrap it to a negative number.
    if (status.*progressFields.clear < INT16_MAX) ++(status.*progressFields.clear);
    status.*progressFields.combo = int16_t(std::max<int>(status.*progressFields.combo, play.combo));
    status.*progressFields.score = std::max<int64_t>(status.*progressFields.score, play.score);
    context.Put(goalStatus, play.songCode, status);
}

int CountClears(const MusicGoalStatusData& song) { return song.easyClear + song.normalClear + song.hardClear; }

// The goal rewards for a player's very first clear are postponed, because that result screen already shows enough new
// things.
bool IsFirstClear(RequestContext& context) {
    int clearCount = 0;
    for (const MusicGoalStatusData& song : context.All(goalStatus)) clearCount += CountClears(song);
    // RecordPlay() has already counted the clear in question, so the very first one gives 1 here,
    // not 0. Clears of all songs and difficulties are added up: clearing the same song twice gives
    // 2 and ends the postponement.
    return clearCount == 1;
}

// Returns the goals that were reached since rewards were last given, and marks them as rewarded.
std::vector<song_goals::Goal> CollectReachedGoals(RequestContext& context, const MusicData& song) {
    std::vector<song_goals::Goal> collectedGoals;
    MusicGoalStatusData status = GetGoalStatus(context, song.code);
    // Indexed by the value of the difficulty, so the order has to match the enum.
    const int16_t goalRowCodes[] = {song.easyMusicGoal, song.normalMusicGoal, song.hardMusicGoal};
    for (const Difficult difficulty : {Difficult::EASY, Difficult::NORMAL, Difficult::HARD}) {
        const MusicGoalData* goalRow = context.content.Find(songGoalSheet, goalRowCodes[int(difficulty)]);
        if (!goalRow) continue;
        const song_goals::ProgressFields& progressFields = *song_goals::ProgressFieldsOf(difficulty);
        // Indexed by goal type, in the same order as the lists from GoalsOf(): score, clears,
        // combo.
        const int64_t reachedValues[] = {status.*progressFields.score, status.*progressFields.clear,
                                         status.*progressFields.combo};
        const auto allGoals = song_goals::GoalsOf(*goalRow);
        // The level is a reference into the status and counts the goals already rewarded, so
        // raising it also marks a goal as rewarded. Take goals of 1, 5 and 10 clears, a level of 1
        // and 6 clears: the goal of 5 is collected, the level becomes 2, and the goal of 10 ends
        // the loop.
        for (size_t goalType = 0; goalType < allGoals.size(); ++goalType)
            for (int16_t& level = status.*progressFields.rewardedLevels[goalType];
                 size_t(level) < allGoals[goalType].size(); ++level) {
                const song_goals::Goal& goal = allGoals[goalType][size_t(level)];
                // The first goal out of reach ends the list, so goals need to be in ascending
                // order. A value of 0 or less ends it too.
                if (goal.value <= 0 || reachedValues[goalType] < goal.value) break;
                collectedGoals.push_back(goal);
            }
    }
    // Writing the same status to both shelves makes their clear counts equal again, so
    // SendGoalRewards() skips this song until its next clear.
    context.Put(goalStatus, song.code, status), context.Put(rewardedGoalStatus, song.code, status);
    return collectedGoals;
}

MusicGoalRewardsData GiveGoalRewards(RequestContext& context, int16_t songCode) {
    const MusicData& song = context.RequireRow(songSheet, songCode);
    // Read this before CollectReachedGoals() overwrites the shelf. The response shows the status
    // both before and after the payout.
    MusicGoalRewardsData response{.beforeData = GetGoalStatus(context, songCode, rewardedGoalStatus)};
    // On the first clear neither shelf is written, so the goals stay open. A later request pays
    // them, either here or, if another song is shown by then, through SendGoalRewards().
    if (!IsFirstClear(context))
        for (const song_goals::Goal& goal : CollectReachedGoals(context, song))
            GiveItem(context, response.reward, goal.reward, goal.quantity);
    response.data = GetGoalStatus(context, songCode);
    return response;
}

// Sends the uncollected goal rewards of all other songs as messages, because the game only shows the goals of
// `shownSongCode`.
void SendGoalRewards(RequestContext& context, int16_t shownSongCode) {
    // Adds up equal items across songs, so that each item takes one message. Goals giving 10, 10
    // and 5 of an item become a single message with 25.
    std::map<ItemCode, int> rewardQuantities;
    for (const MusicData& song : context.content.Rows(songSheet)) {
        // A clear since the last payout makes the two sums differ. Songs never cleared have 0 on
        // both sides and are skipped.
        const bool isRewarded = CountClears(GetGoalStatus(context, song.code)) ==
                                CountClears(GetGoalStatus(context, song.code, rewardedGoalStatus));
        if (song.code == shownSongCode || isRewarded) continue;
        for (const song_goals::Goal& goal : CollectReachedGoals(context, song))
            rewardQuantities[goal.reward] += goal.quantity;
    }
    for (auto& [item, quantity] : rewardQuantities) SendItem(context, MessageTemplate::SongGoals, item, quantity);
}

// Whether a live video is unlocked for the player. Some videos require players to clear the song first, at the
// difficulty in `conditionParam`.
bool CanWatchVideo(RequestContext& context, const LiveVideoData& video) {
    enum { NoCondition, SongCleared };
    if (video.conditionType == NoCondition) return true;
    // The video stays locked if the parameter isn't a number, the song has no record, or the
    // record has no stars at that difficulty. Condition types other than these two keep it locked
    // as well.
    const auto difficulty = ParseInteger<int>(video.conditionParam);
    const auto record = context.Get(songRecords, video.musicID);
    return video.conditionType == SongCleared && difficulty && record && GetStarCount(*record, Difficult(*difficulty));
}

std::vector<int16_t> ListWatchableVideos(RequestContext& context, int16_t songCode) {
    std::vector<int16_t> watchableCodes;
    for (const LiveVideoData& video : context.content.Rows(videoSheet))
        if (video.musicID == songCode && CanWatchVideo(context, video)) watchableCodes.push_back(video.code);
    return watchableCodes;
}

// The song's price is paid in watch tickets. At least one of its videos has to be unlocked, and a
// negative price is rejected because it would add tickets.
void StartVideo(RequestContext& context, int16_t songCode) {
    const int64_t price = context.RequireRow(songSheet, songCode).price;
    int32_t& ticketCount = context.player.videoWatchItem;
    Require(!ListWatchableVideos(context, songCode).empty() && price >= 0 && ticketCount >= price);
    // The cast loses nothing, since the price was just checked to lie between 0 and the 32-bit
    // ticket count.
    ticketCount -= int32_t(price);
    context.isOnStage = true;
}

}

bool IsSongLocked(RequestContext& context, int16_t songCode, Difficult difficulty) {
    std::vector<const MusicData*> sortedSongs;
    for (const MusicData& song : context.content.Rows(songSheet)) sortedSongs.push_back(&song);
    // SongLocks works with positions in the song list, not with codes. Songs with the same index
    // are ordered by address, which gives each a definite position.
    std::ranges::sort(sortedSongs, {}, [](const MusicData* song) { return std::pair(song->index, song); });
    // Compares addresses, so RequireRow() has to return the very row that Rows() lists.
    const auto sortedSong = std::ranges::find(sortedSongs, &context.RequireRow(songSheet, songCode));
    return SongLocks{[&](int position) -> const MusicData& { return *sortedSongs[size_t(position)]; },
                     [&](int16_t code) { return context.Get(songRecords, code); }}
        .IsLocked(int(sortedSong - sortedSongs.begin()), difficulty);
}

// Statistics include plays without stars, while goals and the song ranking don't.
void RecordPlay(RequestContext& context, const PlayResult& play) {
    UpdateStatistics(context, play);
    if (play.stars) UpdateGoalStatus(context, play), UpdateSongRanking(context, play);
}

// Gives the demo account good records in three out of four songs.
static void SetUpDemoSongs(RequestContext& context) {
    int songNumber = 0;
    for (const MusicData& song : context.content.Rows(songSheet)) {
        // Songs with a negative index are skipped before the number goes up, so they don't disturb
        // the pattern. Numbers 4, 8, 12 and so on get no record.
        if (song.index < 0 || ++songNumber % 4 == 0) continue;
        network::Record record{.musicID = song.code, .updatedAt = context.now, .isBuy = song.isLocked};
        record.count = songNumber * 3, record.easyHighscore = 64'000 + songNumber * 5120;
        record.easyScoreGrade = ScoreGrade::THREE_STAR;
        record.normalHighscore = 158'000 + songNumber * 7430, record.normalScoreGrade = ScoreGrade::TWO_STAR;
        // Has to be saved first, because RecordPlay() reads it.
        context.Put(songRecords, song.code, record);
        // Song number 1 has 3 plays and a high score of 69120. The loop runs with 2, 1 and 0 plays
        // remaining and reports 67320, 68220 and 69120, so the last play matches the record.
        for (int remainingPlayCount = record.count; remainingPlayCount-- > 0;)  // scores improve with each play
            RecordPlay(context, {song.code, Difficult::EASY, record.easyHighscore - 900 * remainingPlayCount, 3,
                                 remainingPlayCount % 4, 280 - 9 * remainingPlayCount, 214 - 3 * remainingPlayCount});
        // Songs with odd numbers keep their goal rewards uncollected.
        if (songNumber % 2 == 0) GiveGoalRewards(context, song.code);
    }
}

void AddSongRules(Rules& rules) {
    rules.AddDemoSetup(SetUpDemoSongs);
    rules.AddHandler(GameCommand::unlockStage, UnlockSong);
    rules.AddHandler(MusicGoalStatusCommand::getMusicGoalStatus, [](RequestContext& context, int16_t songCode) {
        return GetGoalStatus(context, context.RequireRow(songSheet, songCode).code);
    });
    rules.AddHandler(MusicGoalStatusCommand::getMusicGoalRewards, [](RequestContext& context, int16_t songCode) {
        SendGoalRewards(context, songCode);
        return GiveGoalRewards(context, songCode);
    });
    rules.AddHandler(VideoWatchCommand::videoList, ListWatchableVideos);
    rules.AddHandler(VideoWatchCommand::videoStart, StartVideo);
}

}
