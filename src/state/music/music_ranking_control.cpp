#include "state/music/music_ranking_control.h"

#include "foundation/time/time_extension.h"
#include "masterdata/player/ask.h"
#include "network/command/game.h"
#include "network/command/profile.h"
#include "state/music/songs.h"

namespace velmorine {

void MusicRankingControl::Open() {
    Close();
    IsOpened = true;
    TopRankInfo.emplace();
}
void MusicRankingControl::Close() { IsOpened = false; }

Answer<int> MusicRankingControl::GetRankTopHundred(int16_t songCode, Difficult difficulty) {
    return Ask(GameCommand::getRankTopHundred(songCode, difficulty), [](MusicRanking& ranking) {
        MusicRankingMap.clear();
        for (RankingUserInfo& user : ranking.rankingUserInfo) MusicRankingMap.emplace(user.rank, std::move(user));
        RankingEndTime = TimeExtension::MsToDateTime(ranking.endTime);
    });
}

const RankingUserInfo* MusicRankingControl::GetMusicRankingData(int rank) {
    const auto found = MusicRankingMap.find(rank);
    return IsOpened && found != MusicRankingMap.end() ? &found->second : nullptr;
}

Answer<int> MusicRankingControl::GetHallOfFame(Difficult difficulty) {
    return Ask(GameCommand::getRankOfHonor(difficulty), [difficulty](HallOfFame& hallOfFame) {
        HallOfFameMap.clear();
        for (HallOfFameInfo& entry : hallOfFame.hallOfFameInfo) {
            const auto songCode = int16_t(entry.music);
            const Song* song = MusicDataWrapper::GetData(songCode);
            if (song && song->HasChart(difficulty)) HallOfFameMap.emplace(songCode, std::move(entry));
        }
        RankingEndTime = TimeExtension::MsToDateTime(hallOfFame.endTime);
    });
}

Answer<MusicRankingControl::Statistics> MusicRankingControl::GetStatistics(int64_t userId) {
    Answer<Statistics> answer;
    CoroutineTaskManager::AddTask([](int64_t userId, auto onDone) -> host::Routine {
        const auto response = co_await MyRoomCommand::getStatistics(userId);
        if (response.isSucceed) onDone({ResponseCode::OK, NameCardStatistics::CreateList(response.json)});
        else onDone({response.code, {}});
    }(userId, answer.MakeCallback()));
    return answer;
}

void MusicRankingControl::SetPlayMusicTopRank(int16_t songCode, int score, const std::string& nickname) {
    if (TopRankInfo) TopRankInfo = {songCode, score, nickname};
}
int MusicRankingControl::GetPlayMusicTopScore(int16_t songCode) {
    return TopRankInfo && TopRankInfo->musicCode == songCode ? TopRankInfo->score : 0;
}

}
