/*
 * Registers the scene and views of the result screen and adds samples to the showcase. A sample
 * scene selects a song, starts a session, stores its results and only then opens the result scene.
 * The sample popups open directly with invented values and need no session.
 */
#include "screens/stage/result/register.h"

#include "basic/locale_control.h"
#include "engine_ext/coroutine_task_manager.h"
#include "host/layout/layout.h"
#include "screens/stage/result/new_record_popup.h"
#include "screens/stage/result/result_artist_score_view.h"
#include "screens/stage/result/result_scene.h"
#include "shell/scene/scene_control.h"
#include "shell/showcase.h"
#include "state/stage/stage_control.h"
#include "wire/response_code.h"

namespace velmorine {
namespace {

using Results = GameControl::Results;

// Shows sample results, for options such as `--scene ResultGood`. Starts a session first, because the server rejects
// results without one.
host::Routine ShowResult(Difficult difficulty, Results results) {
    // The selection comes first, because StageStart isn't given the mode, song or difficulty as
    // arguments.
    GameControl::PlayMode = PLAYMODE_TYPE::Game;
    GameControl::SelectedMusicCode = 1, GameControl::SelectedDifficult = difficulty;
    // If no session starts, the stored results stay untouched and the result screen doesn't open.
    if (co_await StageControl::StageStart(false) != ResponseCode::OK) co_return;
    // `results` is this coroutine's own copy, so moving from it leaves the sample table intact and
    // the sample can be shown again.
    GameControl::OpenResults() = std::move(results);
    SceneControl::OpenScene(SCENE_TYPE::Result);
}

// The samples range from a poor play to a perfect one; counts left out keep their defaults. The
// two HARD samples have the same number of hits: 4 + 61 + 450 = 515 in "Result", and 515 of the
// best kind in "ResultPerfect".
const struct {
    const char* name;
    Difficult difficulty;
    Results results;
} exampleResults[] = {
    {"ResultBad",
     Difficult::EASY,
     {.MissCount = 189, .GoodCount = 31, .PerfectCount = 24, .SPerfectCount = 8, .MaxCombo = 9, .TotalScore = 29'314}},
    {"ResultGood",
     Difficult::NORMAL,
     {.MissCount = 14,
      .GoodCount = 22,
      .PerfectCount = 97,
      .SPerfectCount = 288,
      .MaxCombo = 204,
      .TotalScore = 341'930,
      .StarCount = 2}},
    {"Result",
     Difficult::HARD,
     {.GoodCount = 4,
      .PerfectCount = 61,
      .SPerfectCount = 450,
      .MaxCombo = 731,
      .TotalScore = 468'786,
      .StarCount = 3,
      .IsNewRecord = true}},
    {"ResultPerfect",
     Difficult::HARD,
     {.SPerfectCount = 515, .MaxCombo = 731, .TotalScore = 491'204, .StarCount = 3, .IsNewRecord = true}},
};

// A template, so that each variant is a function without parameters whose address can be given to
// the showcase.
template <bool isWorldRecord> void ShowNewRecord() {
    NewRecordPopup::Param param;
    param.SetTexts(NewRecordPopup::textId);
    // Set after SetTexts, so that SetTexts can't replace this title.
    param.title = LocaleControl::GetString(isWorldRecord ? NewRecordPopup::worldRecordTextId
                                                         : NewRecordPopup::personalBestTextId);
    param.isWorldRecord = isWorldRecord, param.score = "1,268,786", param.useBtnClose = false;
    // If the song or its album is missing, the popup still opens, but without album title and
    // cover.
    if (const Song* song = MusicDataWrapper::GetData(1); song && song->Album())
        param.albumTitle = song->MusicName(), param.albumPath = song->Album()->ImageLargePath();
    Popup::Open(NewRecordPopup::layout, param);
}

}

// RegisterStageScreens calls this, so its callers don't need to.
void RegisterResult() {
    using host::Register;
    Register<ResultView>("ResultView"), Register<ResultMusicView>("ResultMusicView");
    Register<ResultScoreView>("ResultScoreView"), Register<ResultHitScoreItemView>("ResultHitScoreItemView");
    Register<ResultCollectEventView>("ResultCollectEventView"), Register<NewRecordPopup>("NewRecordPopup");
    Register<ResultArtistScoreView>("ResultArtistScoreView");
    Register<ResultArtistScoreItemView>("ResultArtistScoreItemView");
    SceneControl::Register<ResultScene>(SCENE_TYPE::Result);
    for (auto& exampleResult : exampleResults)
        Showcase::scenes[exampleResult.name] = [&exampleResult] {
            // The captured reference stays valid because the table has static storage. ShowResult
            // takes its arguments by value, so the task doesn't depend on the lambda after this
            // call.
            CoroutineTaskManager::AddTask(ShowResult(exampleResult.difficulty, exampleResult.results));
        };
    Showcase::AddPopup("NewRecord", &ShowNewRecord<false>);
    Showcase::AddPopup("WorldRecord", &ShowNewRecord<true>);
}

}
