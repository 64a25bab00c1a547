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

Answer<int> MusicRankingControl::GetRankTopHundred(int16_t music, Difficult difficult) {
    return Ask(GameCommand::getRankTopHundred(music, difficult), [](MusicRanking& ranking) {
        MusicRankingMap.clear();
        for (RankingUserInfo& user : ranking.rankingUserInfo) MusicRankingMap.emplace(user.rank, std::move(user));
        RankingEndTime = TimeExtension::MsToDateTime(ranking.endTime);
    });
}

const RankingUserInfo* MusicRankingControl::GetMusicRankingData(int rank) {
    const auto found = MusicRankingMap.find(rank);
    return IsOpened && found != MusicRankingMap.end() ? &found->second : nullptr;
}

Answer<int> MusicRankingControl::GetHallOfFame(Difficult difficult) {
    return Ask(GameCommand::getRankOfHonor(difficult), [difficult](HallOfFame& hall) {
        HallOfFameMap.clear();
        for (HallOfFameInfo& entry : hall.hallOfFameInfo) {
            const auto music = int16_t(entry.music);
            const Song* song = MusicDataWrapper::GetData(music);
            if (song && song->HasChart(difficult)) HallOfFameMap.emplace(music, std::move(entry));
        }
        RankingEndTime = TimeExtension::MsToDateTime(hall.endTime);
    });
}

Answer<MusicRankingControl::Statistics> MusicRankingControl::GetStatistics(int64_t user) {
    Answer<Statistics> answer;
    CoroutineTaskManager::AddTask([](int64_t user, auto respond) -> host::Routine {
        const auto response = co_await MyRoomCommand::getStatistics(user);
        if (response.isSucceed) respond({ResponseCode::OK, NameCardStatistics::CreateList(response.json)});
        else respond({response.code, {}});
    }(user, answer.Taker()));
    return answer;
}

void MusicRankingControl::SetPlayMusicTopRank(int16_t music, int score, const std::string& nickname) {
    if (TopRankInfo) TopRankInfo = {music, score, nickname};
}
int MusicRankingControl::GetPlayMusicTopScore(int16_t music) {
    return TopRankInfo && TopRankInfo->musicCode == music ? TopRankInfo->score : 0;
}

}
