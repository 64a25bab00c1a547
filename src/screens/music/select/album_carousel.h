#pragma once
#include "host/canvas/image.h"
#include "host/canvas/list.h"
#include "host/clips/clips.h"
#include "shell/view.h"
#include "state/music/albums.h"

namespace velmorine {

// An album in the carousel. The clip "scroll" poses it by its place, from 0 at the left end to 1 at the right one.
class SelectMusicAlbumCellView : public View {
public:
    void UpdateContent(const AlbumInfo& album, bool isSelected);
    void Draw(host::Place& place) override;
    float depth = 0;  // 1 in the middle, where it lies above the others
    static void Fields(auto& f) {
        using T = SelectMusicAlbumCellView;
        View::Fields(f), f("image", &T::image), f("league", &T::league), f("border", &T::border);
        f("depth", &T::depth);
    }

private:
    Ref<host::RawImage> image;
    Ref<host::SceneObject> league, border;  // the album counts as played in the weekly league; it is selected
    std::string imagePath;
};

// Albums in a curve, for any screen that lets the player choose one: the one that comes to rest in the middle.
class CarouselAlbumScrollView : public View {
public:
    std::function<void(int albumIndex)> onEventListener;  // hears of each selection, also of the same one again

    void UpdateData(std::vector<const AlbumInfo*> albums);
    void InitAlbum(int index) { ScrollTo(index, 0, false); }
    void SelectAlbum(int index) { ScrollTo(index, scrollSpeed, false); }
    void NextAlbum() { ScrollTo(selected_ + 1, SelectSpeed, true); }
    void PreviousAlbum() { ScrollTo(selected_ - 1, SelectSpeed, true); }
    float scrollSpeed = 0.2f, SelectSpeed = 0.2f;  // seconds to a chosen album, and to the next or previous one
    void SetScrollSound(bool isSound) { isSoundOn_ = isSound; }  // with each album that passes the middle
    int GetSelectedIndex() const { return selected_; }           // -1: there are none

    void Started() override;
    void LateUpdate() override;
    static void Fields(auto& f) {
        using T = CarouselAlbumScrollView;
        View::Fields(f), f("scroller", &T::scroller), f("scrollSpeed", &T::scrollSpeed);
        f("SelectSpeed", &T::SelectSpeed), f("OnPressedCell", &T::OnPressedCell);
    }

private:
    void OnPressedCell(SelectMusicAlbumCellView& cell) { SelectAlbum(cell.object().tag), SetScrollSound(true); }
    void ScrollTo(int index, float seconds, bool isSound);
    void SetSelectedIndex(int index, bool isSound);
    void PlaySoundEffect() const;
    void OrderCovers();

    Ref<host::List> scroller;
    std::vector<const AlbumInfo*> albums_;
    int selected_ = -1, passing_ = -1;              // `passing_`: is in the middle, perhaps on the way to another one
    bool isSoundOn_ = false, isFirstInit_ = false;  // `isFirstInit_`: there was a selection; the first one is silent
};

}
