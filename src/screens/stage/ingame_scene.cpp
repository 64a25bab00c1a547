#include "screens/stage/ingame_scene.h"

#include "foundation/log.h"
#include "host/device/device.h"
#include "play/loading/game_control.h"
#include "screens/stage/loading_scene.h"
#include "shell/overlay/fade.h"
#include "shell/popup/popup.h"
#include "shell/scene/scene_control.h"
#include "shell/services/tapp_effect_view.h"
#include "state/cards/inventory_control.h"
#include "state/stage/rehearsal.h"

namespace velmorine {

using EVENT = IngameView::EVENT;

void DemoIngameScene::Bind(EVENT event, std::function<void()> action) {
    view_->AddEvent(static_cast<int>(event), [action](int, host::SceneObject*) { action(); });
}

void DemoIngameScene::OnOpen() {
    view_ = static_cast<IngameView*>(static_cast<WidgetView*>(MainViewComponent));
    host::Device::multiTouch = true;
    host::Device::StayAwake(true);
    Popup::SetLayerActive(false);
    if (auto* sparks = TappEffectView::Instance()) sparks->EnableTapEffect = false;

    Bind(EVENT::Clear, [this] { WriteResult(), SceneControl::OpenScene(SCENE_TYPE::Result); });
    Bind(EVENT::Leave, [this] { Leave(SCENE_TYPE::SelectMusic); });
    Bind(EVENT::SelectMusic, [this] { Leave(SCENE_TYPE::SelectMusic); });
    Bind(EVENT::EXIT, [this] { Leave(SCENE_TYPE::SelectMusic); });
    Bind(EVENT::DeprecatedInterface_ClearTutorial, [this] { Leave(SCENE_TYPE::SelectMusic); });
    Bind(EVENT::Retry, [this] { Leave(SCENE_TYPE::IngameLoading); });
    Bind(EVENT::Gameover, [this] { view_->ShowGameOverPopup(0); });
    Bind(EVENT::StageContinue, [this] { view_->OnStageContinue(); });

    view_->AutoPlayError = Rehearsal::autoPlayError, view_->TestPlayTime = Rehearsal::startSec;
    view_->Load(DemoLoadingScene::Take());
}

void DemoIngameScene::OnClose() {
    if (view_) view_->Unload();
    host::Device::multiTouch = false;
    host::Device::StayAwake(false);
    Popup::SetLayerActive(true);
    if (auto* sparks = TappEffectView::Instance()) sparks->EnableTapEffect = true;
}

void DemoIngameScene::Leave(SCENE_TYPE next) {
    view_->WaitCollider.SetActive(true);
    Fade::Out({0, 0, 0, 1}, 0.5f, [next] { SceneControl::OpenScene(next); }, -150);
}

void DemoIngameScene::OnUpdate() {
    if (const auto ahead = view_->MusicAheadSec()) worstDrift_ = std::max(worstDrift_, std::abs(*ahead));
}

void DemoIngameScene::WriteResult() {
    const PlayState& state = view_->Session().State();
    auto& results = GameControl::OpenResults();
    const auto& counts = state.JudgementCount;
    results.MissCount = counts[0], results.GoodCount = counts[1];
    results.PerfectCount = counts[2], results.SPerfectCount = counts[3];
    results.MaxCombo = static_cast<int>(state.ComboCountMax), results.TotalScore = state.Score.CurrentScore();
    const PlaySong song = DemoPlay::Setup().song;
    const double missed = counts[0] * 100. / std::max(state.PlayNoteCount, 1);
    for (const double most : {song.OneStarMaxMiss, song.TwoStarMaxMiss, song.ThreeStarMaxMiss})
        results.StarCount += missed <= most;
    results.SpecialNoteCount.assign(state.SpecialNoteCount.begin(), state.SpecialNoteCount.end());
    if (const Unit* unit = InventoryControl::SelectedUnit()) results.unitNo = unit->unitNo();
    if (Rehearsal::autoPlayError)
        Log("score {}, {} Super Perfect, {} Perfect, {} Good, {} Miss; music and notes at most {:.1f} ms apart",
            results.TotalScore, counts[3], counts[2], counts[1], counts[0], worstDrift_ * 1000);
}

}
