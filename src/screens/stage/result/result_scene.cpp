/*
 * Sets up the results screen and drives it from opening to closing. OnPreload() fetches images,
 * OnOpen() fills the views with what is known locally, and OnLayout() locks touches and starts
 * Run(). Run() then awaits one step after another, so their order on screen is the order of its
 * lines. OnUpdate() works beside it and only handles the music fade that a retry starts.
 */
#include "screens/stage/result/result_scene.h"

#include "basic/asset_path_control.h"
#include "foundation/text/number_text.h"
#include "masterdata/preload_control.h"
#include "native/sound/bgm_player.h"
#include "native/sound/sound_fx.h"
#include "play/rules/skill_data_wrapper.h"
#include "screens/stage/loading_choice.h"
#include "shared_ui/background_image.h"
#include "shared_ui/share.h"
#include "shared_ui/top_view.h"
#include "shell/overlay/fade.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/services/sound_control.h"
#include "state/events/collect_event_control.h"
#include "state/events/game_event_control.h"
#include "state/music/select_music_control.h"

namespace velmorine {

using Paths = AssetPathControl;

// Preloads images, so that they don't pop in after the screen has opened.
void ResultScene::OnPreload(std::function<void()> onPreloaded) {
    if (GameControl::IsCollectEvent)
        PreloadControl::AddDownloadPath("Result", CollectEventControl::GetCollectEventItemIconPath());
    PreloadControl::AddDownloadPath("Result", SelectedPlayPictures().background);
    if (const Artist* member = ResultView::FeaturedMember())
        PreloadControl::AddDownloadPath("Result", member->TutorialArtistImagePath());
    Start([](auto onPreloaded) -> host::Routine {
        // The callback is passed as a parameter instead of being captured. A coroutine keeps its
        // parameters across a wait, but the captures belong to the lambda object, which is gone by
        // then.
        co_await PreloadControl::PreloadTexture("Result");
        onPreloaded();
    }(std::move(onPreloaded)));
}

void ResultScene::OnOpen() {
    capabilities.insert("topView");
    BgmPlayer::PlaySingle(Paths::BGM_RESULT, true, SoundControl::BGM_VOLUME, true);
    // Must be set before the calls below, which use them for the title, the difficulty and the
    // headphone price. `song_` is null if there is no data for the code.
    song_ = MusicDataWrapper::GetData(GameControl::SelectedMusicCode), difficulty_ = GameControl::SelectedDifficult;

    constexpr int titleTextId = 20102008, notesTextId = 20404043, firstPraiseTextId = 30210600;
    BindViews();
    View().MusicView().Refresh({.musicTitle = song_ ? song_->MusicName() : "",
                                .praise = LocaleControl::GetString(firstPraiseTextId + Results().StarCount),
                                .starCount = Results().StarCount,
                                .difficult = int(difficulty_)});
    // Has to run before ScoreView().Init(), which measures the judgement names that are set here
    // to align the bars.
    InitNote();
    View().ScoreView().Init({.hitScoreText = LocaleControl::GetString(notesTextId)});
    // The default Param has `isShow` false, so the panel stays hidden until ShowCollectEvent()
    // runs after the stage has been completed.
    View().CollectEventView().Init({});
    View().InitView(SelectedPlayPictures().background);
    ShowHeadphonePrice();
    View().SetSceneTitle(LocaleControl::GetString(titleTextId));
}

void ResultScene::BindViews() {
    View().BindEvent(ResultView::EVENT::Skip, [this] { OnAnimationSkip(); });
    View().BindEvent(ResultView::EVENT::VoiceSkip, [this] { OnVoiceSkip(); });
    View().BindEvent(ResultView::EVENT::Exit, [this] { OnExit(); });
    View().BindEvent(ResultView::EVENT::Retry, [this] {
        // Sets the flag and checks its old value in one step, so further taps don't start a second
        // retry while one is running. Retry() clears the flag when it ends.
        if (!std::exchange(isRetrying_, true)) Start(Retry());
    });
    View().MusicView().BindEvent(ResultMusicView::EVENT::StarSound, [] { SoundFx::Play(Paths::SOUND_STAR_INGAME, 1); });
    View().ScoreView().BindEvent(ResultScoreView::EVENT::StampSound, [this] {
        SoundFx::Play(Paths::SOUND_STAMP_INGAME);
        View().Shake();
    });
}

void ResultScene::InitNote() {
    ResultControl::ClearNoteList();
    // Taken before the shared list is sorted below, so `noteCounts_` stays in NOTE_TYPE order and
    // its index matches the row in the score view.
    std::ranges::copy(ResultControl::NoteList, noteCounts_.begin());
    // Needs one entry for each NOTE_TYPE, in the same order, because the loop reads it by index.
    // The third row adds two counts: 5 good and 2 long-except notes show as 7.
    const int judgementCounts[] = {Results().SPerfectCount, Results().PerfectCount,
                                   Results().GoodCount + Results().LongExceptCount, Results().MissCount};
    for (int i = 0; i < ResultControl::MaxNum; ++i) {
        noteCounts_[i].Count = ResultControl::NoteList[i].Count = judgementCounts[i];
        // JUDGEMENT and ResultControl::NOTE_TYPE list the judgements in opposite orders.
        const auto judgement = static_cast<JUDGEMENT>(ResultControl::Miss - i);
        View().ScoreView().HitScoreItem(i).SetHitName(SkillDataWrapper::Data::GetJudgment(judgement));
    }
    // Puts the highest count first, in the shared list only.
    std::ranges::sort(ResultControl::NoteList, std::greater(), &ResultControl::Note::Count);
}

void ResultScene::ShowHeadphonePrice() {
    // The view receives the function, not a number, so the price is looked up when it is called.
    // It captures `this` and therefore mustn't be called after the scene is gone. Without a song
    // the price is 0.
    const auto getPrice = [this] {
        return song_ ? SelectMusicControl::GetPlayHeadphoneCount(song_->Code(), difficulty_) : 0;
    };
    View().RefreshHeadphoneEvent({.isHeadphoneEvent = SelectMusicControl::IsHeadphoneEvent(difficulty_),
                                  .closeTime = GameEventControl::GetEventCloseTime(GameEventType::DISCOUNT_HEADPHONE),
                                  .headphoneCount = getPrice});
}

void ResultScene::ShowCollectEvent() {
    // Changes the shared flag, not a local copy, so other code that reads it also sees that the
    // collect time is over.
    if (!CollectEventControl::IsItemCollectTime()) GameControl::IsCollectEvent = false;
    // A count of 12 becomes "+ 12".
    const auto formatGain = [](int count) { return "+ " + StringExtension::ToCommaSeparatedStringI(count); };
    View().CollectEventView().Init({.isShow = GameControl::IsCollectEvent,
                                    .itemIconPath = CollectEventControl::GetCollectEventItemIconPath(),
                                    .itemCount = formatGain(Results().CollectEventItemCount),
                                    .itemCountIncludeBonus = formatGain(Results().CollectEventItemSpecialEffectCount),
                                    .includeBonusQuantity = Results().CollectEventItemSpecialEffectCount});
}

// Locks the screen until everything has been shown. Until then, touches outside popups only skip animations or the
// voice line.
void ResultScene::OnLayout() {
    if (TopView* topView = TopView::Instance()) {
        topView->Active();
        topView->ShowTouchLock();
        // Holds a Ref and checks it on each touch, because the top view may keep this function
        // longer than the scene exists.
        topView->AddFunctionTouchLock([self = Ref(this)] {
            // The voice id is 0 or more only while PlayVoice() is waiting for the voice line, so
            // it tells which of the two a touch should skip.
            if (self) self->playVoiceId_ >= 0 ? self->OnVoiceSkip() : self->OnAnimationSkip();
        });
    }
    Fade::Close();
    BackgroundImage::CoverLayout();
    Start(Run());
}

void ResultScene::OnUpdate() {
    // A length of 0 means that no fade is active, and it also keeps the division below from
    // dividing by zero.
    if (musicFadeOut_.length <= 0) return;
    const double progress = (host::Clock::now - musicFadeOut_.start) / musicFadeOut_.length;
    // For example, 0.1 s into a fade of 0.4 s, progress is 0.25 and the volume is 0.75.
    if (progress < 1) return BgmPlayer::SetVolume(float(1 - progress), false);
    BgmPlayer::StopAll();
    // Ends the fade, so StopAll() isn't called again in the next frame.
    musicFadeOut_.length = 0;
}

void ResultScene::OnBack() {
    // This check also passes in the states after Complete. OnExit() does the stricter check.
    if (GetStateComplete()) OnExit();
}

void ResultScene::OnClose() {
    if (TopView* topView = TopView::Instance()) topView->HideTouchLock();
    Share::HideButton();
}

host::Routine ResultScene::Run() {
    // After a failed request none of the later steps run, including Complete().
    if (!co_await CompleteStage()) co_return;
    co_await CountUp();
    co_await ShowStamps();
    co_await PlayVoice();
    co_await ShowMarathonPoints();
    co_await ShowNewRecord();
    co_await ShowRewards();
    co_await ShowLeague();
    co_await ShowRankingEvent();
    // The last state that GetStateComplete() still treats as unfinished, so the back action is
    // ignored until the presenter is done.
    SetState(STATE::ConditionStore);
    co_await PresenterFactory::Run(PresenterFactory::Type::ConditionStore);
    Complete();
}

}
