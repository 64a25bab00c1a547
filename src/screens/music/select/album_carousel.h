#pragma once
#include "host/canvas/image.h"
#include "host/canvas/list.h"
#include "host/clips/clips.h"
#include "shell/view.h"
#include "state/music/albums.h"

namespace velmorine {

// An album in the carousel. The animation clip "scroll" makes it smaller and darker towards the edges.
class SelectMusicAlbumCellView : public View {
public:
    void UpdateContent(const AlbumInfo& album, bool isSelected);
    void Draw(host::DrawContext& context) override;
    float depth = 0;  // set by the clip "scroll"; albums with a higher value are drawn on top
    static void VisitFields(auto& visit) {
        using Self = SelectMusicAlbumCellView;
        View::VisitFields(visit), visit("image", &Self::image), visit("league", &Self::league),
            visit("border", &Self::border);
        visit("depth", &Self::depth);
    }

private:
    Ref<host::RawImage> image;
    // `league`: badge for albums with a song that counts towards the player's league score. `border`: highlights the
    // selected album.
    Ref<host::SceneObject> league, border;
    std::string imagePath;
};

// A carousel of albums. The album that stops in the middle is selected.
class CarouselAlbumScrollView : public View {
public:
    // Called whenever an album is selected, even if it was already selected. UpdateData() doesn't call it.
    std::function<void(int albumIndex)> onEventListener;

    void UpdateData(std::vector<const AlbumInfo*> albums);
    void InitAlbum(int index) { ScrollTo(index, 0, false); }
    void SelectAlbum(int index) { ScrollTo(index, scrollSpeed, false); }
    void NextAlbum() { ScrollTo(selectedIndex_ + 1, SelectSpeed, true); }
    void PreviousAlbum() { ScrollTo(selectedIndex_ - 1, SelectSpeed, true); }
    // How many seconds it takes to scroll to a tapped album (scrollSpeed) or to the previous or next one (SelectSpeed).
    float scrollSpeed = 0.2f, SelectSpeed = 0.2f;
    void SetScrollSound(bool isSound) { isSoundOn_ = isSound; }  // whether albums that pass the middle play a sound
    int GetSelectedIndex() const { return selectedIndex_; }      // -1 if there are no albums

    void OnStarted() override;
    void LateUpdate() override;
    static void VisitFields(auto& visit) {
        using Self = CarouselAlbumScrollView;
        View::VisitFields(visit), visit("scroller", &Self::scroller), visit("scrollSpeed", &Self::scrollSpeed);
        visit("SelectSpeed", &Self::SelectSpeed), visit("OnPressedCell", &Self::OnPressedCell);
    }

private:
    void OnPressedCell(SelectMusicAlbumCellView& cell) { SelectAlbum(cell.object().tag), SetScrollSound(true); }
    void ScrollTo(int index, float seconds, bool isSound);
    void SetSelectedIndex(int index, bool isSound);
    void PlaySoundEffect() const;
    void SortCellsByDepth();

    Ref<host::List> scroller;
    std::vector<const AlbumInfo*> albums_;
    int selectedIndex_ = -1;
    int lastMiddleIndex_ = -1;                      // index of the album nearest the middle in the last frame
    bool isSoundOn_ = false, isFirstInit_ = false;  // `isFirstInit_`: false until SetSelectedIndex() is first called
};

}
