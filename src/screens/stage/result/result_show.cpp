/*
 * Confirms the completed stage with the server and then presents the scores. CompleteStage() has
 * to succeed before anything is counted up. CountUp(), ShowStamps() and PlayVoice() follow, each
 * waiting frame by frame or for a condition. Touches don't interrupt these coroutines directly:
 * OnAnimationSkip() sets a flag that they check, and OnVoiceSkip() stops the sound that
 * PlayVoice() is watching.
 */
#include "basic/asset_path_control.h"
#include "foundation/text/number_text.h"
#include "native/sound/bgm_player.h"
#include "native/sound/sound_fx.h"
#include "network/api_except_control.h"
#include "screens/stage/result/result_scene.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/popup.h"
#include "shell/services/sound_control.h"
#include "state/events/game_event_control.h"
#include "state/music/music_goal_status_control.h"
#include "state/stage/stage_control.h"
#include "state/store/store_control.h"
#include "wire/response_code.h"

// The part of ResultScene that presents the results: scores, stamps and a voice line.

namespace velmorine {

using Paths = AssetPathControl;

host::Async<bool> ResultScene::CompleteStage() {
    SetState(STATE::CompleteStage);
    // If the request with the results has failed, an error popup may be open. Wait until it closes.
    co_await host::Until([] { return !Popup::IsShown(); });
    // Kept until this function ends, so it covers all requests below. OnAnimationSkip() ignores
    // touches while the indicator is active, so a tap during loading doesn't skip the animations.
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    // Takes over a request that is already under way and clears the shared slot, so the same
    // request isn't awaited again later. If there is none, the request is sent now.
    auto response = std::exchange(StageControl::pendingCompletion, {});
    if (!response) response = StageControl::StageComplete();
    // On an error the code is passed to ApiExceptControl and the function returns false, before
    // anything is recorded or shown.
    if (const int responseCode = co_await *response; responseCode != ResponseCode::OK)
        co_return ApiExceptControl::Except(responseCode), false;
    StoreControl::ConditionIncrease(PrintSight::Result, ActionType::Entry);
    ShowCollectEvent();
    co_await GameEventControl::GetGameEventInfo();
    const int responseCode = co_await MusicGoalStatusControl::getMusicGoalRewards(GameControl::SelectedMusicCode);
    if (responseCode != ResponseCode::OK) ApiExceptControl::Except(responseCode);
    co_return responseCode == ResponseCode::OK;
}

host::Routine ResultScene::CountUp() {
    SetState(STATE::StarAnim);
    View().MusicView().StartAnim();
    SetState(STATE::ScoreAnim);
    SoundFx::Play(Paths::SOUND_RESULTSCORE2S);

    const int maxCount = std::ranges::max(noteCounts_, {}, &ResultControl::Note::Count).Count;
    int totalCount = 0;
    for (const auto& note : noteCounts_) totalCount += note.Count;
    std::array<ScoreAnim, ResultControl::MaxNum> rowAnims;
    for (int i = 0; i < ResultControl::MaxNum; ++i) {
        const int count = noteCounts_[i].Count;
        // Makes all rows climb at the same speed. If the full time is 2 s and the highest count is
        // 200, a row with 50 finishes after 0.5 s. A row with 0 takes the full time, which also
        // avoids dividing by a `maxCount` of 0.
        rowAnims[i].AnimTime = View().ScoreAnimTime() * (count < 1 ? 1 : float(count) / float(maxCount));
    }
    ScoreAnim totalAnim{.AnimTime = View().TotalAnimTime()};
    ResultScoreView& scoreView = View().ScoreView();
    scoreView.SetTotalScoreActive();

    const auto isPlaying = [&] { return std::ranges::any_of(rowAnims, &ScoreAnim::IsPlaying) || totalAnim.IsPlaying; };
    // The wait for the next frame is in the loop header, so a `continue` in the body still reaches
    // it. All animations measure from the same start time.
    for (const double start = host::Clock::now; isPlaying(); co_await host::NextFrame()) {
        // On a skip, the huge elapsed time is clamped to a progress of 1, so every number still
        // counting gets its final value in this frame.
        const float elapsed = isAnimationSkip_ ? std::numeric_limits<float>::max() : float(host::Clock::now - start);
        if (isAnimationSkip_) View().MusicView().SkipAnim();
        for (int i = 0; i < ResultControl::MaxNum; ++i) {
            if (!rowAnims[i].IsPlaying) continue;
            rowAnims[i].SetElapsed(elapsed);
            const int visibleCount = rowAnims[i].CurrentValue(noteCounts_[i].Count);
            scoreView.HitScoreItem(i).SetHitScore(StringExtension::ToCommaSeparatedStringI(visibleCount));
            // 50 of 200 notes fill 0.25 of the bar. The lower limit of 1 prevents 0 / 0 when there
            // are no notes at all.
            scoreView.HitScoreItem(i).SetShare(float(visibleCount) / float(std::max(totalCount, 1)));
        }
        if (!totalAnim.IsPlaying) continue;
        totalAnim.SetElapsed(elapsed);
        // SetElapsed() has just updated `IsPlaying`, so `isFinal` is true only for the last
        // update.
        scoreView.SetTotalScore(totalAnim.CurrentValue(Results().TotalScore), !totalAnim.IsPlaying);
    }
}

host::Routine ResultScene::ShowStamps() {
    ResultScoreView& scoreView = View().ScoreView();
    View().MusicView().ShowPraise();
    SetState(STATE::ComboMarkerAnim);
    if (Results().MissCount < 1) co_await WaitForStamp(scoreView.PlayAllCombo());
    SetState(STATE::PerfectMarkerAnim);
    // Passes only if all three counts are 0. Since that includes misses, this stamp always comes
    // after the all-combo stamp.
    if (std::max({Results().MissCount, Results().GoodCount, Results().PerfectCount}) <= 0)
        co_await WaitForStamp(scoreView.PlayAllPerfect());
    SetState(STATE::ClearAnim);
    co_await WaitForStamp(scoreView.PlayCleared());
    scoreView.HideMarkerParticles();
}

// Checks every frame, so a skip also works in the middle of a stamp. If the flag was set earlier,
// the stamp jumps to its end at once.
host::Routine ResultScene::WaitForStamp(Ref<host::Clips> stampAnimation) {
    while (stampAnimation->isPlaying()) {
        if (isAnimationSkip_) SoundFx::StopAll(), stampAnimation->currentState()->SetProgress(1);
        co_await host::NextFrame();
    }
}

host::Routine ResultScene::PlayVoice() {
    SetState(STATE::ClearVoice);
    const Artist* member = ResultView::FeaturedMember();
    // Without a featured member, or if the voice line can't be started, the sequence simply goes
    // on.
    if (!member) co_return;
    const auto voiceUrl = Results().MissCount < 1 ? member->SpecialResultVoiceURL() : member->NormalResultVoiceURL();
    playVoiceId_ = SoundControl::PlayVoice(voiceUrl);
    if (playVoiceId_ < 0) co_return;
    View().EnableVoiceSkipBtn(true);
    // Exists until the function ends, so it spans the whole voice line.
    const BgmPlayer::VolumeReduction musicVolumeReduction(SoundFx::BGM_LOW_VOLUME);
    co_await host::Until([this] { return SoundFx::GetStatus(playVoiceId_) != MinaAudio::MINA_STATE_PLAYING; });
    // From here on, touches on the locked screen go to OnAnimationSkip() again.
    playVoiceId_ = -1;
    View().EnableVoiceSkipBtn(false);
}

void ResultScene::OnAnimationSkip() {
    if (LoadingIndicator::IsActive()) return;
    isAnimationSkip_ = true;
    View().HideSkipBtn();
}

// Doesn't reset the id or the button. PlayVoice() notices that the sound is no longer playing and
// does both.
void ResultScene::OnVoiceSkip() { MinaAudio::Stop(playVoiceId_); }

}
