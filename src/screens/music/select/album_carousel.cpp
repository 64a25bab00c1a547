/*
 * Shows a row of album covers, keeps track of the selected one and plays a sound as albums pass
 * the middle. The selection changes through ScrollTo() or when the list snaps, and both end in
 * SetSelectedIndex(), which refreshes the cells and calls the listener. LateUpdate() follows the
 * middle album separately, for the sound, and restacks the cells. ScrollTo() ignores indices
 * outside the list, so UpdateData() has to come first.
 */
#include "screens/music/select/album_carousel.h"

#include "basic/asset_path_control.h"
#include "engine_ext/remote/www_managed.h"
#include "native/sound/sound_fx.h"

namespace velmorine {

void SelectMusicAlbumCellView::UpdateContent(const AlbumInfo& album, bool isSelected) {
    border->SetActive(isSelected), league->SetActive(album.IsLeagueWeeklyAlbum());
    const auto coverPath = album.ImageLargePath();
    // Sets the texture only if the URL has changed, because SetSelectedIndex() refreshes the cells
    // even when their albums stay the same.
    if (std::exchange(imagePath, coverPath.Url()) != coverPath.Url()) WWWManaged::SetCdnTexture(image, coverPath);
}

void SelectMusicAlbumCellView::Draw(host::DrawContext&) {
    auto* clips = object().Get<host::Clips>();
    host::Clips::State* scrollState = clips ? clips->Find("scroll") : nullptr;
    if (!scrollState) return;
    clips->Choose(*scrollState);
    // The progress is the position across the parent, from 0 to 1: x = 270 in a parent 1080 wide
    // gives 0.25.
    scrollState->SetProgress(std::clamp(object().box.pos.x / host::SizeOf(*object().parent()).x, 0.f, 1.f));
    clips->Sample();
}

void CarouselAlbumScrollView::OnStarted() {
    scroller->onSnapped.Add([this](int, int index) { SetScrollSound(true), SetSelectedIndex(index, true); }, this);
}

void CarouselAlbumScrollView::UpdateData(std::vector<const AlbumInfo*> albums) {
    albums_ = std::move(albums);
    // Keeps the old index if it still fits. In a list of 5 albums, index 7 becomes 4 and -1
    // becomes 0.
    selectedIndex_ = lastMiddleIndex_ = albums_.empty() ? -1 : std::clamp(selectedIndex_, 0, int(albums_.size()) - 1);
    scroller->Show<SelectMusicAlbumCellView>(int(albums_.size()), [this](SelectMusicAlbumCellView& cell, int index) {
        cell.UpdateContent(*albums_[index], index == selectedIndex_);
    });
    if (selectedIndex_ >= 0) scroller->JumpToItem(selectedIndex_, false);
}

void CarouselAlbumScrollView::ScrollTo(int index, float seconds, bool isSound) {
    if (index < 0 || index >= int(albums_.size())) return;
    isSoundOn_ = isSound;
    scroller->JumpTo(index, {.viewAnchor = scroller->snapViewAnchor,
                             .cellAnchor = scroller->snapCellAnchor,
                             .includesSpacing = true,
                             .time = seconds,
                             .ease = scroller->snapEase});
    SetSelectedIndex(index, isSound);
}

void CarouselAlbumScrollView::SetSelectedIndex(int index, bool isSound) {
    const bool hasChanged = std::exchange(selectedIndex_, index) != index;
    // The very first selection is silent, even if the caller asks for a sound.
    if (hasChanged && isSound && isFirstInit_) PlaySoundEffect();
    isFirstInit_ = true;
    scroller->Refresh();
    if (onEventListener) onEventListener(index);
}

void CarouselAlbumScrollView::PlaySoundEffect() const {
    SoundFx::StopAll();
    SoundFx::Play(AssetPathControl::SOUND_ALBUM_MUSICSELECT);
}

void CarouselAlbumScrollView::LateUpdate() {
    SortCellsByDepth();
    const int middleIndex = scroller->MiddleDataIndex();
    // The new middle index is stored even while the sound is off, so turning it on doesn't play a
    // sound for an album that passed earlier.
    if (middleIndex >= 0 && std::exchange(lastMiddleIndex_, middleIndex) != middleIndex && isSoundOn_)
        PlaySoundEffect();
}

void CarouselAlbumScrollView::SortCellsByDepth() {
    std::vector<SelectMusicAlbumCellView*> cells;
    scroller->ForEachCell<SelectMusicAlbumCellView>([&](auto& cell) { cells.push_back(&cell); });
    std::ranges::sort(cells, {}, &SelectMusicAlbumCellView::depth);
    for (auto* cell : cells) cell->object().SetIndex(SIZE_MAX);  // draws this album above the previous ones
}

}
