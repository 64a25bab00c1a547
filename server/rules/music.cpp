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

// Locked songs, song goals, and live videos.
namespace velmorine::server {
namespace {

constexpr Shelf<MusicGoalStatusData> goals{"goals"};         // key: song code
constexpr Shelf<MusicGoalStatusData> goalsBefore{"goals0"};  // the state when rewards were last given

constexpr Sheet<LiveVideoData> videos{"livevideodata"};

MusicGoalStatusData GoalsOf(RequestContext& context, int16_t music, Shelf<MusicGoalStatusData> when = goals) {
    return context.Get(when, music).value_or(MusicGoalStatusData());
}

void UnlockSong(RequestContext& context, int16_t music) {
    auto record = context.Get(songRecords, music).value_or(network::Record{.musicID = music});
    Require(context.Row(allSongs, music).isLocked && !record.isBuy, ResponseCode::NOT_AVAILABLE_PRODUCT);
    if (context.player.unlockTicket > 0) --context.player.unlockTicket;
    else Pay(context, Money::Diamond, PassTicketCost);
    NoteBought(record, context.now);
    context.Put(songRecords, music, record);
}

void NoteGoals(RequestContext& context, const Played& play) {
    const song_goals::Progress& of = *song_goals::Of(play.difficulty);
    MusicGoalStatusData reached = GoalsOf(context, play.music);
    if (reached.*of.clear < INT16_MAX) ++(reached.*of.clear);
    reached.*of.combo = int16_t(std::max<int>(reached.*of.combo, play.combo));
    reached.*of.score = std::max<int64_t>(reached.*of.score, play.score);
    context.Put(goals, play.music, reached);
}

int ClearsOf(const MusicGoalStatusData& song) { return song.easyClear + song.normalClear + song.hardClear; }

// The goal rewards of a player's very first clear are postponed, because its result already shows enough new things.
bool IsFirstClear(RequestContext& context) {
    int clears = 0;
    for (const MusicGoalStatusData& song : context.All(goals)) clears += ClearsOf(song);
    return clears == 1;
}

// Returns the goals that were reached since rewards were last given, and marks them as rewarded.
std::vector<song_goals::Goal> TakeReached(RequestContext& context, const MusicData& song) {
    std::vector<song_goals::Goal> taken;
    MusicGoalStatusData status = GoalsOf(context, song.code);
    const int16_t rows[] = {song.easyMusicGoal, song.normalMusicGoal, song.hardMusicGoal};
    for (const Difficult difficulty : {Difficult::EASY, Difficult::NORMAL, Difficult::HARD}) {
        const MusicGoalData* row = context.content.Find(goalRows, rows[int(difficulty)]);
        if (!row) continue;
        const song_goals::Progress& of = *song_goals::Of(difficulty);
        const int64_t reached[] = {status.*of.score, status.*of.clear, status.*of.combo};
        const auto tracks = song_goals::Of(*row);
        for (size_t track = 0; track < tracks.size(); ++track)
            for (int16_t& level = status.*of.rewarded[track]; size_t(level) < tracks[track].size(); ++level) {
                const song_goals::Goal& goal = tracks[track][size_t(level)];
                if (goal.value <= 0 || reached[track] < goal.value) break;
                taken.push_back(goal);
            }
    }
    context.Put(goals, song.code, status), context.Put(goalsBefore, song.code, status);
    return taken;
}

MusicGoalRewardsData GiveGoalRewards(RequestContext& context, int16_t music) {
    const MusicData& song = context.Row(allSongs, music);
    MusicGoalRewardsData result{.beforeData = GoalsOf(context, music, goalsBefore)};
    if (!IsFirstClear(context))
        for (const song_goals::Goal& goal : TakeReached(context, song))
            GiveItem(context, result.reward, goal.reward, goal.quantity);
    result.data = GoalsOf(context, music);
    return result;
}

// A result only shows the goals of its own song. Rewards for other songs are sent as messages: those of the very first
// clear, and those that the game never requested.
void SendGoalRewards(RequestContext& context, int16_t shown) {
    std::map<ItemCode, int> rewards;
    for (const MusicData& song : context.content.Rows(allSongs)) {
        const bool isSettled =
            ClearsOf(GoalsOf(context, song.code)) == ClearsOf(GoalsOf(context, song.code, goalsBefore));
        if (song.code == shown || isSettled) continue;
        for (const song_goals::Goal& goal : TakeReached(context, song)) rewards[goal.reward] += goal.quantity;
    }
    for (auto& [item, quantity] : rewards) SendItem(context, Letter::SongGoals, item, quantity);
}

// Whether the player can watch a live video. It may require a clear of its song at the difficulty in `conditionParam`.
bool IsOpen(RequestContext& context, const LiveVideoData& video) {
    enum { ForEverybody, AfterClear };
    if (video.conditionType == ForEverybody) return true;
    const auto difficulty = ParseInteger<int>(video.conditionParam);
    const auto record = context.Get(songRecords, video.musicID);
    return video.conditionType == AfterClear && difficulty && record && StarsOf(*record, Difficult(*difficulty));
}

std::vector<int16_t> OpenVideos(RequestContext& context, int16_t music) {
    std::vector<int16_t> open;
    for (const LiveVideoData& video : context.content.Rows(videos))
        if (video.musicID == music && IsOpen(context, video)) open.push_back(video.code);
    return open;
}

void StartVideo(RequestContext& context, int16_t music) {
    const int64_t price = context.Row(allSongs, music).price;
    int32_t& tickets = context.player.videoWatchItem;
    Require(!OpenVideos(context, music).empty() && price >= 0 && tickets >= price);
    tickets -= int32_t(price);
    context.isOnStage = true;
}

}

bool IsLocked(RequestContext& context, int16_t music, Difficult difficulty) {
    std::vector<const MusicData*> inOrder;
    for (const MusicData& song : context.content.Rows(allSongs)) inOrder.push_back(&song);
    std::ranges::sort(inOrder, {}, [](const MusicData* song) { return std::pair(song->index, song); });
    const auto found = std::ranges::find(inOrder, &context.Row(allSongs, music));
    return SongLocks{[&](int position) -> const MusicData& { return *inOrder[size_t(position)]; },
                     [&](int16_t code) { return context.Get(songRecords, code); }}
        .IsLocked(int(found - inOrder.begin()), difficulty);
}

void NotePlay(RequestContext& context, const Played& play) {
    NoteStatistics(context, play);
    if (play.stars) NoteGoals(context, play), NoteRanking(context, play);
}

// The showcase player has good records in three out of four songs.
static void ShowSongs(RequestContext& context) {
    int number = 0;
    for (const MusicData& song : context.content.Rows(allSongs)) {
        if (song.index < 0 || ++number % 4 == 0) continue;
        network::Record record{.musicID = song.code, .updatedAt = context.now, .isBuy = song.isLocked};
        record.count = number * 3, record.easyHighscore = 64'000 + number * 5120;
        record.easyScoreGrade = ScoreGrade::THREE_STAR;
        record.normalHighscore = 158'000 + number * 7430, record.normalScoreGrade = ScoreGrade::TWO_STAR;
        context.Put(songRecords, song.code, record);
        for (int before = record.count; before-- > 0;)  // scores improve from play to play
            NotePlay(context, {song.code, Difficult::EASY, record.easyHighscore - 900 * before, 3, before % 4,
                               280 - 9 * before, 214 - 3 * before});
        if (number % 2 == 0) GiveGoalRewards(context, song.code);
    }
}

void AddMusic(Rules& rules) {
    rules.ForShowcase(ShowSongs);
    rules.On(GameCommand::unlockStage, UnlockSong);
    rules.On(MusicGoalStatusCommand::getMusicGoalStatus, [](RequestContext& context, int16_t music) {
        return GoalsOf(context, context.Row(allSongs, music).code);
    });
    rules.On(MusicGoalStatusCommand::getMusicGoalRewards, [](RequestContext& context, int16_t music) {
        SendGoalRewards(context, music);
        return GiveGoalRewards(context, music);
    });
    rules.On(VideoWatchCommand::videoList, OpenVideos);
    rules.On(VideoWatchCommand::videoStart, StartVideo);
}

}
