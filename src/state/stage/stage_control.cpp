#include "state/stage/stage_control.h"

#include "basic/tunables/game.h"
#include "foundation/preferences.h"
#include "masterdata/player/ask.h"
#include "network/command/game.h"
#include "play/loading/game_control.h"
#include "shell/tracking_control.h"
#include "state/events/collect_event_control.h"
#include "state/events/title_jack_event_control.h"
#include "state/music/select_music_control.h"
#include "state/platform/tracking_business_control.h"
#include "state/profile/mission_control.h"
#include "state/rewards/provide_control.h"
#include "state/store/store_control.h"

namespace velmorine {
namespace {

using Collect = CollectEventControl;

constexpr const char* rewardTag = "stageClearReward";

void Track(const char* what) { TrackingControl::TrackEvent("06_league", what, "", "", "Quantity", 1); }

void SpendHeadphones(int16_t music, Difficult difficulty, int price) {
    if (UserControl::Headphone() > 0) UserControl::UseHeadphone(price);
    const Song* song = MusicDataWrapper::GetData(music);
    const AlbumInfo* album = song ? song->Album() : nullptr;
    if (!album) return;
    const auto [word, label] = difficulty == Difficult::HARD     ? std::pair("Hard", "HARD_")
                               : difficulty == Difficult::NORMAL ? std::pair("Normal", "NORMAL_")
                                                                 : std::pair("Easy", "EASY_");
    TrackingControl::TrackEvent("01_economy", "11_useHeadphone", word, album->data.analyticsData, "Quantity", price,
                                label + song->data.analyticsData, price);
}

void JoinCollectEvent() {
    CollectEventDataWrapper::UpdateEventList();
    GameControl::IsCollectEvent = Collect::IsItemCollectTime();
    if (GameControl::IsCollectEvent && (!Collect::EventData || !Collect::WrapperData()))
        Collect::ClearData(), Collect::isRequest = true;
}

std::vector<std::pair<int32_t, std::vector<int32_t>>> PlayedNotes(const GameControl::Results& play) {
    return {play.playedNoteCount.begin(), play.playedNoteCount.end()};
}

// By the time the server responds, the player may have started another song.
void AddEvents(int64_t session, const ProvideWithExtraExp& brought) {
    auto* play = GameControl::ResultsInstance();
    if (!play || play->session != session) return;
    if (GameControl::IsCollectEvent) {
        play->CollectEventItemSpecialEffectCount = brought.extraCollectItem;
        Collect::AddPremiumBoxItem(play->CollectEventItemCount + brought.extraCollectItem);
    }
    play->MarathonEventParameters = brought.marathonEvent.value_or(MarathonEventParameters());
    MissionControl::Record();
}

}

Answer<int> StageControl::StageStart(bool useHeadphone) {
    const int16_t music = GameControl::SelectedMusicCode;
    const Difficult difficulty = GameControl::SelectedDifficult;
    const bool isEvent = GameControl::isHeadphoneEventOpen;
    const int price = isEvent ? GameControl::headphoneCount : MusicDataWrapper::PlayHeadphoneCount(music, difficulty);
    Client::sessionId = 0, told.reset();  // any previous session is over
    return Ask(GameCommand::stageStart(music, difficulty, int16_t(isEvent ? price : -1)), [=](int64_t) {
        if (!useHeadphone) return;
        SpendHeadphones(music, difficulty, price);
        Track("01_music_start");
        JoinCollectEvent();
    });
}

Answer<int> StageControl::StageContinue() {
    return Ask(GameCommand::stageContinue(Client::sessionId),
               [] { UserControl::DecreaseDiamond(GameTunables::continueDiamondCost); });
}

Answer<int> StageControl::StageComplete() {
    auto* play = GameControl::ResultsInstance();
    const int64_t session = std::exchange(Client::sessionId, 0);
    if (!play || !session) return AtOnce(int(ResponseCode::ALREADY_PROCEEDED_TRANSACTION));
    play->session = session;
    if (GameControl::IsCollectEvent && !Collect::IsItemCollectTime())
        GameControl::IsCollectEvent = false, play->CollectEventItemCount = 0;
    return Ask(
        GameCommand::stageComplete(session, play->TotalScore, int16_t(play->MissCount), int16_t(play->GoodCount),
                                   int16_t(play->PerfectCount), int16_t(play->SPerfectCount), int16_t(play->MaxCombo),
                                   play->SpecialNoteCount, int16_t(play->CollectEventItemCount), int16_t(play->unitNo),
                                   play->oldPlayedNoteCount, GameCommand::PlayedNotes(PlayedNotes(*play))),
        [session, music = GameControl::SelectedMusicCode](ProvideWithExtraExp brought) -> host::Routine {
            UserControl::IsForcedGetMileage = true;
            TitleJackEventControl::OnSongPlayed(music);
            AddEvents(session, brought);
            StoreControl::ConditionIncrease(PrintSight::None, ActionType::GameClear);
            Preferences::Save();  // in case the game is closed before the next screen
            TrackingBusinessControl::SendProvideList(brought.reward, "Normal", "Play", "Play");
            Track("02_music_clear");
            co_await ProvideControl::Deliver({{rewardTag, brought.reward}});
        });
}

Answer<int> StageControl::ProvideRewardAgain() {
    const auto* play = GameControl::ResultsInstance();
    return Ask(GameCommand::provideRewardAgain(GameControl::SelectedDifficult, int16_t(play ? play->StarCount : 0)),
               [](std::vector<RecentProvide> given) -> host::Routine {
                   co_await ProvideControl::Deliver({{rewardTag, given}});
               });
}

Answer<int> StageControl::GetRankTopNMe(int16_t music, Difficult difficult) {
    return Ask(GameCommand::getRankTopNMe(music, difficult),
               [](MusicRanking& ranking) { SelectMusicControl::SetSelectMusicRanking(std::move(ranking)); });
}

}
