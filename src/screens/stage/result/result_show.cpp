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

// Presenting the results: scores, stamps and a voice line.

namespace velmorine {

using Paths = AssetPathControl;

host::Async<bool> ResultScene::CompleteStage() {
    SetState(STATE::CompleteStage);
    // If the results couldn't be sent, a popup is asking the player what to do. The loading indicator mustn't cover it.
    co_await host::Until([] { return !Popup::IsShown(); });
    const auto busy = LoadingIndicator::Hold();
    auto told = std::exchange(StageControl::told, {});
    if (!told) told = StageControl::StageComplete();
    if (const int code = co_await *told; code != ResponseCode::OK) co_return ApiExceptControl::Except(code), false;
    StoreControl::ConditionIncrease(PrintSight::Result, ActionType::Entry);
    ShowCollectEvent();
    co_await GameEventControl::GetGameEventInfo();
    const int code = co_await MusicGoalStatusControl::getMusicGoalRewards(GameControl::SelectedMusicCode);
    if (code != ResponseCode::OK) ApiExceptControl::Except(code);
    co_return code == ResponseCode::OK;
}

host::Routine ResultScene::CountUp() {
    SetState(STATE::StarAnim);
    View().MusicView().StartAnim();
    SetState(STATE::ScoreAnim);
    SoundFx::Play(Paths::SOUND_RESULTSCORE2S);

    const int most = std::ranges::max(notes_, {}, &ResultControl::Note::Count).Count;
    int all = 0;
    for (const auto& note : notes_) all += note.Count;
    std::array<ScoreAnim, ResultControl::MaxNum> rows;
    for (int i = 0; i < ResultControl::MaxNum; ++i) {
        const int count = notes_[i].Count;
        rows[i].AnimTime = View().ScoreAnimTime() * (count < 1 ? 1 : float(count) / float(most));
    }
    ScoreAnim total{.AnimTime = View().TotalAnimTime()};
    ResultScoreView& scores = View().ScoreView();
    scores.SetTotalScoreActive();

    const auto isPlaying = [&] { return std::ranges::any_of(rows, &ScoreAnim::IsPlaying) || total.IsPlaying; };
    for (const double start = host::Clock::now; isPlaying(); co_await host::NextFrame()) {
        const float seconds = isAnimationSkip_ ? std::numeric_limits<float>::max() : float(host::Clock::now - start);
        if (isAnimationSkip_) View().MusicView().SkipAnim();
        for (int i = 0; i < ResultControl::MaxNum; ++i) {
            if (!rows[i].IsPlaying) continue;
            rows[i].MoveTo(seconds);
            const int shown = rows[i].Of(notes_[i].Count);
            scores.HitScoreItem(i).SetHitScore(StringExtension::ToCommaSeparatedStringI(shown));
            scores.HitScoreItem(i).SetShare(float(shown) / float(std::max(all, 1)));
        }
        if (!total.IsPlaying) continue;
        total.MoveTo(seconds);
        scores.SetTotalScore(total.Of(Play().TotalScore), !total.IsPlaying);
    }
}

host::Routine ResultScene::ShowStamps() {
    ResultScoreView& scores = View().ScoreView();
    View().MusicView().ShowPraise();
    SetState(STATE::ComboMarkerAnim);
    if (Play().MissCount < 1) co_await Stamp(scores.PlayAllCombo());
    SetState(STATE::PerfectMarkerAnim);
    if (std::max({Play().MissCount, Play().GoodCount, Play().PerfectCount}) <= 0)
        co_await Stamp(scores.PlayAllPerfect());
    SetState(STATE::ClearAnim);
    co_await Stamp(scores.PlayCleared());
    scores.HideMarkerParticles();
}

host::Routine ResultScene::Stamp(Ref<host::Clips> stamp) {
    while (stamp->playing()) {
        if (isAnimationSkip_) SoundFx::StopAll(), stamp->current()->SetPart(1);
        co_await host::NextFrame();
    }
}

host::Routine ResultScene::PlayVoice() {
    SetState(STATE::ClearVoice);
    const Artist* member = ResultView::Member();
    if (!member) co_return;
    const auto voice = Play().MissCount < 1 ? member->SpecialResultVoiceURL() : member->NormalResultVoiceURL();
    playVoiceId_ = SoundControl::PlayVoice(voice);
    if (playVoiceId_ < 0) co_return;
    View().EnableVoiceSkipBtn(true);
    const BgmPlayer::Lowered music(SoundFx::BGM_LOW_VOLUME);
    co_await host::Until([this] { return SoundFx::GetStatus(playVoiceId_) != MinaAudio::MINA_STATE_PLAYING; });
    playVoiceId_ = -1;
    View().EnableVoiceSkipBtn(false);
}

void ResultScene::OnAnimationSkip() {
    if (LoadingIndicator::IsActive()) return;
    isAnimationSkip_ = true;
    View().HideSkipBtn();
}

void ResultScene::OnVoiceSkip() { MinaAudio::Stop(playVoiceId_); }

}
