/*
 * Shows the figures of the last play and leads back to the same song or to the song selection. If
 * GameControl holds no results, Started returns before it changes any text. Rewards run as a
 * separate task that starts when the scene opens.
 */
#include "screens/stage/result_scene.h"

#include "engine_ext/coroutine_task_manager.h"
#include "foundation/text/number_text.h"
#include "play/loading/game_control.h"
#include "screens/stage/demo_rewards.h"
#include "shell/overlay/fade.h"
#include "shell/scene/scene_control.h"
#include "state/music/songs.h"

namespace velmorine {

void DemoResultView::Started() {
    const auto* results = GameControl::ResultsInstance();
    if (!results) return;
    if (const Song* song = MusicDataWrapper::GetData(GameControl::SelectedMusicCode)) title->text = song->MusicName();
    score->text = StringExtension::ToCommaSeparatedStringI(results->TotalScore);
    combo->text = std::to_string(results->MaxCombo);
    const int numbers[] = {results->MissCount, results->GoodCount, results->PerfectCount, results->SPerfectCount};
    // Stops at the shorter of the two lists, so a layout with fewer than four labels is fine.
    for (size_t i = 0; i < std::min(counts.size(), std::size(numbers)); ++i)
        counts[i]->text = std::to_string(numbers[i]);
    const bool isFullCombo = results->MissCount == 0;
    // With no misses, a single GOOD or PERFECT is enough to turn "ALL PERFECT" into "FULL COMBO".
    praise->text = !isFullCombo ? "" : results->GoodCount + results->PerfectCount == 0 ? "ALL PERFECT" : "FULL COMBO";
}

void DemoResultView::PlayAgain() { SceneControl::OpenScene(SCENE_TYPE::IngameLoading); }

void DemoResultScene::OnOpen() {
    Fade::In({0, 0, 0, 1}, 0.4f);
    CoroutineTaskManager::AddTask(DemoRewards::Complete());
}
void DemoResultScene::OnBack() { SceneControl::OpenScene(SCENE_TYPE::SelectMusic); }

}
