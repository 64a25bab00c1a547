/*
 * Shows one song and, for a list row, adapts its look to its place in the list. SetItem stores a
 * callback that returns the song for a dataIndex, and RefreshCellView asks it again each time, so
 * changed data appears without another SetItem. The unlock animation runs as a routine over
 * several frames and then calls back.
 */
#include "screens/music/select/select_music_list_cell_view.h"

#include "play/loading/game_control.h"
#include "state/cards/special_effects.h"
#include "state/events/league_weekly_control.h"
#include "state/events/title_jack_event_control.h"

namespace velmorine {

void SelectMusicListCellView::SetItem(OnEventListener getParam, std::function<void(SelectMusicListCellView&)> onClick) {
    getParam_ = std::move(getParam), onClick_ = std::move(onClick);
    RefreshCellView();
}

void SelectMusicListCellView::RefreshCellView() {
    const Param* param = getParam_ ? getParam_(dataIndex) : nullptr;
    // Without a song, the row keeps its previous contents instead of being cleared.
    if (!param) return;
    if (listFrame) listFrame->SetActive(!param->isDummy);
    if (!param->isDummy) Refresh(*param);
}

// One icon stands for all three kinds of event, while the daily and weekly icons depend on flags
// in Param.
static bool IsEventMusic(int16_t songCode) {
    return SpecialEffectEventDataWrapper::IsEventMusic(songCode) || TitleJackEventControl::IsEventMusic(songCode) ||
           LeagueWeeklyControl::IsEvent(songCode);
}

void SelectMusicListCellView::Refresh(const Param& param) {
    isLocked_ = param.isLock;
    lockObj->SetActive(param.isLock), star->object().SetActive(!param.isLock);
    musicTitle->SetText(param.title), albumName->SetText(param.albumName);
    albumName->object().SetActive(!param.albumName.empty());
    if (cover) cover->texture = param.cover;
    star->Refresh(param.star, /*isSmall=*/true, param.difficult);

    eventTags->SetActive(GameControl::PlayMode == PLAYMODE_TYPE::Game);
    eventObj->SetActive(IsEventMusic(param.code)), dailyObj->SetActive(param.isEvent);
    weeklyObj->SetActive(param.isWeekly), highQualityObj->SetActive(param.isHighQuality);
    for (size_t i = 0; i < attributeList.size(); ++i) attributeList[i]->SetActive(int(i) == param.attribute);

    if (!starEffectAnim) return;
    const bool hasShimmer = param.star > 0 && !param.isLock;
    starEffectAnim->object().SetActive(hasShimmer);
    const auto sprite = starEffectAnim->object().Get<SpritesComponent>()->GetSprite(param.difficult);
    // Shows as many effects as there are stars: with 2 stars and 3 effects, the first two are
    // visible and the third is hidden.
    for (int i = 0; host::Image * effect : starEffect)
        effect->SetSprite(sprite), effect->object().SetActive(i++ < param.star);
    if (host::Clips::State* shimmer = hasShimmer ? starEffectAnim->currentState() : nullptr)
        shimmer->SetProgress(param.starLightAnimTime);
}

void SelectMusicListCellView::PlayAnim(std::function<void()> onDone) { Start(PlayUnlockAnimation(std::move(onDone))); }

host::Routine SelectMusicListCellView::PlayUnlockAnimation(std::function<void()> onDone) {
    if (unlockAnim) {
        unlockAnim->Play("unlock");
        // Also stops waiting if the animation object disappears meanwhile, which is why it is
        // checked again below.
        co_await host::Until([this] { return !unlockAnim || !unlockAnim->isPlaying(); });
    }
    lockObj->SetActive(false);
    // Resets the lock icon, because the list may reuse this row for a locked song.
    if (unlockAnim) unlockAnim->Rewind(), unlockAnim->Sample();
    // Runs even if the row has no unlockAnim, but then without any wait.
    if (onDone) onDone();
}

// Sets the row's appearance according to its position in the list.
void SelectMusicListCellView::Draw(host::DrawContext&) {
    auto* clips = object().Get<host::Clips>();
    host::Clips::State* poseState = clips ? clips->Find("pose") : nullptr;
    if (!poseState) return;
    const host::SceneObject& list = *object().parent();
    const float distance = -object().box.pos.y - host::SizeOf(list).y / 2;  // distance below the middle of the list
    clips->Choose(*poseState);
    // Turns the distance into rows. In a list 600 high with rows of 60, a row at y = -420 is 420 -
    // 300 = 120 below the middle, so its time is 6 + 120 / 60 = 8. Rows beyond either end of the
    // clip keep its first or last pose.
    poseState->time = std::clamp(kMiddleTime + distance / object().box.size.y, 0.f, poseState->clip.length);
    clips->Sample();
}

}
