/*
 * Sends the requests of a song session and applies the answers to the player's local state.
 * Starting forgets the previous session, continuing costs diamonds, and completing uses up the
 * session id. The answer to a completion updates events, missions and offers before the rewards
 * are delivered. Song, difficulty and results come from GameControl, while the session id is kept
 * in Client.
 */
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

void Track(const char* action) { TrackingControl::TrackEvent("06_league", action, "", "", "Quantity", 1); }

void SpendHeadphones(int16_t songCode, Difficult difficulty, int price) {
    // With a balance of 0 or less nothing is deducted, but the tracking event below still reports
    // the price.
    if (UserControl::Headphone() > 0) UserControl::UseHeadphone(price);
    const Song* song = MusicDataWrapper::GetData(songCode);
    const AlbumInfo* album = song ? song->Album() : nullptr;
    if (!album) return;
    // Difficulties other than HARD and NORMAL are tracked as Easy. A NORMAL song with the
    // analytics name "abc" is reported as "NORMAL_abc".
    const auto [difficultyName, songPrefix] = difficulty == Difficult::HARD     ? std::pair("Hard", "HARD_")
                                              : difficulty == Difficult::NORMAL ? std::pair("Normal", "NORMAL_")
                                                                                : std::pair("Easy", "EASY_");
    TrackingControl::TrackEvent("01_economy", "11_useHeadphone", difficultyName, album->data.analyticsData, "Quantity",
                                price, songPrefix + song->data.analyticsData, price);
}

void PrepareCollectEvent() {
    CollectEventDataWrapper::UpdateEventList();
    GameControl::IsCollectEvent = Collect::IsItemCollectTime();
    if (GameControl::IsCollectEvent && (!Collect::EventData || !Collect::WrapperData()))
        Collect::ClearData(), Collect::isRequest = true;
}

std::vector<std::pair<int32_t, std::vector<int32_t>>> PlayedNoteCounts(const GameControl::Results& results) {
    return {results.playedNoteCount.begin(), results.playedNoteCount.end()};
}

// Updates event results and missions after a song. Does nothing if the stored results belong to another session.
void AddEventResults(int64_t sessionId, const ProvideWithExtraExp& response) {
    auto* results = GameControl::ResultsInstance();
    // The answer can arrive after another song has stored its own results; the session id tells
    // them apart.
    if (!results || results->sessionId != sessionId) return;
    if (GameControl::IsCollectEvent) {
        results->CollectEventItemSpecialEffectCount = response.extraCollectItem;
        // With 12 collected items and 3 extra ones, 15 are added.
        Collect::AddPremiumBoxItem(results->CollectEventItemCount + response.extraCollectItem);
    }
    results->MarathonEventParameters = response.marathonEvent.value_or(MarathonEventParameters());
    MissionControl::Record();
}

}

Answer<int> StageControl::StageStart(bool useHeadphone) {
    const int16_t songCode = GameControl::SelectedMusicCode;
    const Difficult difficulty = GameControl::SelectedDifficult;
    const bool isHeadphoneEvent = GameControl::isHeadphoneEventOpen;
    // During a headphone event, the event's count replaces the song's own price and is sent to the
    // server. Otherwise -1 is sent, and the price is only used locally in the callback.
    const int price =
        isHeadphoneEvent ? GameControl::headphoneCount : MusicDataWrapper::PlayHeadphoneCount(songCode, difficulty);
    Client::sessionId = 0, pendingCompletion.reset();  // forgets any previous session
    // Song, difficulty and price are captured by value, so the callback charges for the song that
    // was requested even if the selection changes meanwhile.
    return Ask(GameCommand::stageStart(songCode, difficulty, int16_t(isHeadphoneEvent ? price : -1)), [=](int64_t) {
        if (!useHeadphone) return;
        SpendHeadphones(songCode, difficulty, price);
        Track("01_music_start");
        PrepareCollectEvent();
    });
}

Answer<int> StageControl::StageContinue() {
    // The session id must still be set here, so this can't follow StageComplete(), which resets it
    // to 0.
    return Ask(GameCommand::stageContinue(Client::sessionId),
               [] { UserControl::DecreaseDiamond(GameTunables::continueDiamondCost); });
}

Answer<int> StageControl::StageComplete() {
    auto* results = GameControl::ResultsInstance();
    // Taking the id and leaving 0 makes a second call return ALREADY_PROCEEDED_TRANSACTION without
    // a request. The id is gone before the answer is known, so calling this again doesn't resend
    // the results after an error.
    const int64_t sessionId = std::exchange(Client::sessionId, 0);
    if (!results || !sessionId) return ReadyAnswer(int(ResponseCode::ALREADY_PROCEEDED_TRANSACTION));
    results->sessionId = sessionId;
    // If the collection time ran out during the song, its items are dropped before the request is
    // built, so neither the server nor AddEventResults() counts them.
    if (GameControl::IsCollectEvent && !Collect::IsItemCollectTime())
        GameControl::IsCollectEvent = false, results->CollectEventItemCount = 0;
    return Ask(GameCommand::stageComplete(
                   sessionId, results->TotalScore, int16_t(results->MissCount), int16_t(results->GoodCount),
                   int16_t(results->PerfectCount), int16_t(results->SPerfectCount), int16_t(results->MaxCombo),
                   results->SpecialNoteCount, int16_t(results->CollectEventItemCount), int16_t(results->unitNo),
                   results->oldPlayedNoteCount, GameCommand::FormatPlayedNotes(PlayedNoteCounts(*results))),
               [sessionId, songCode = GameControl::SelectedMusicCode](ProvideWithExtraExp response) -> host::Routine {
                   UserControl::IsForcedGetMileage = true;
                   TitleJackEventControl::OnSongPlayed(songCode);
                   AddEventResults(sessionId, response);
                   StoreControl::ConditionIncrease(PrintSight::None, ActionType::GameClear);
                   Preferences::Save();  // saves the offers' counters now, in case the game crashes
                   TrackingBusinessControl::SendProvideList(response.reward, "Normal", "Play", "Play");
                   Track("02_music_clear");
                   co_await ProvideControl::Deliver({{rewardTag, response.reward}});
               });
}

Answer<int> StageControl::ProvideRewardAgain() {
    // Without stored results, 0 stars are sent. The difficulty is the current selection, so it
    // must still be that of the last song.
    const auto* results = GameControl::ResultsInstance();
    return Ask(
        GameCommand::provideRewardAgain(GameControl::SelectedDifficult, int16_t(results ? results->StarCount : 0)),
        [](std::vector<RecentProvide> rewards) -> host::Routine {
            co_await ProvideControl::Deliver({{rewardTag, rewards}});
        });
}

Answer<int> StageControl::GetRankTopNMe(int16_t songCode, Difficult difficulty) {
    return Ask(GameCommand::getRankTopNMe(songCode, difficulty),
               [](MusicRanking& ranking) { SelectMusicControl::SetSelectMusicRanking(std::move(ranking)); });
}

}
