/*
 * Supplies rows to the scroller and keeps one song selected. A tap or a song reaching the middle
 * changes the selection, and both go through Select, which plays the sound and sends EVENT::Item.
 * SetSlot sets the selection directly, so it sends no event itself.
 */
#include "screens/music/select/select_music_list_view.h"

#include "basic/asset_path_control.h"
#include "native/sound/bgm_player.h"
#include "native/sound/sound_fx.h"

namespace velmorine {

void SelectMusicListView::SetSlot(int maxCount, int selectedIndex, OnEventListener getParam) {
    maxCount_ = std::max(maxCount, 0), getParam_ = std::move(getParam);
    // With 5 songs, 9 becomes 4 and -2 becomes 0. An empty list gives -1, which JumpToDataIndex
    // ignores; clamping there would put the upper bound below the lower one.
    selectedIndex_ = maxCount_ ? std::clamp(selectedIndex, 0, maxCount_ - 1) : -1;
    IsSortPopup = false;
    scroller->SetSource(this);
    scroller->Reload();
    JumpToDataIndex(selectedIndex_, false);
}

void SelectMusicListView::JumpToDataIndex(int dataIndex, bool isAnimated) {
    if (dataIndex < 0 || maxCount_ == 0) return;
    lastViewLength_ = scroller->ViewLength();
    scroller->JumpToItem(dataIndex % maxCount_, isAnimated);
}

host::SceneObject* SelectMusicListView::GetCellView(host::List& list, int, int) {
    host::SceneObject& object = list.TakeCell(cellViewPrefab);
    object.Get<SelectMusicListCellView>()->SetItem(getParam_, [this](auto& cell) { OnCellTapped(cell); });
    return &object;
}

void SelectMusicListView::OnCellTapped(SelectMusicListCellView& cell) {
    if (IsSortPopup || scroller->isScrolling() || cell.isLocked() || cell.dataIndex == selectedIndex_) return;
    // Selects before scrolling, so that the jump target equals selectedIndex_ and LateUpdate
    // leaves the passing songs alone.
    Select(cell.dataIndex);
    JumpToDataIndex(selectedIndex_, true);
}

void SelectMusicListView::PrepareSound() {
    selectSound_ = SoundFx::Optimize(AssetPathControl::SOUND_BUTTON_SMALL, false);
}

void SelectMusicListView::LateUpdate() {
    if (maxCount_ == 0) return;
    // If the window was resized, moves the selected song back to the middle.
    if (lastViewLength_ != scroller->ViewLength()) JumpToDataIndex(selectedIndex_, false);
    const int middleIndex = scroller->MiddleDataIndex();
    // While the list scrolls to the selected song, don't select the songs it passes.
    const bool isScrollingToSelection = scroller->JumpTargetIndex() == selectedIndex_;
    if (!isScrollingToSelection && !IsSortPopup && middleIndex >= 0 && middleIndex != selectedIndex_)
        Select(middleIndex);
}

void SelectMusicListView::Select(int dataIndex) {
    selectedIndex_ = dataIndex;
    if (selectSound_ && BgmPlayer::isEffectSound) selectSound_->Play(SoundFx::SE_VOLUME, 0.5f, 0, false);
    DoEvent(EVENT::Item);
}

}
