#pragma once
#include "native/sound/mina_audio.h"
#include "screens/music/select/select_music_list_cell_view.h"

namespace velmorine {

// The songs in a ring. The one that stands in the middle is selected, whatever has brought it there. One that is
// touched is selected at once, and rolls there.
class SelectMusicListView : public View, host::ListSource {
public:
    enum class EVENT { Item, Unlock };  // Item: another song is selected
    using OnEventListener = SelectMusicListCellView::OnEventListener;

    void SetSlot(int maxCount, int selected, OnEventListener listener);  // anew, with that song in the middle
    void Refresh() { scroller->Refresh(); }
    // On the shorter way round; at once unless `isTween`. Nothing for what is not there.
    void JumpToDataIndex(int dataIndex, bool isTween);

    int SelectedIndex() const { return selectedIndex_; }  // -1: there is no song
    bool IsSortPopup = false;                             // something is open above it: nothing new is selected
    host::List& Scroller() const { return *scroller; }

    void ReadySound();  // of a song that is selected: again whenever all sounds were let go
    void Started() override { ReadySound(); }
    void LateUpdate() override;
    static void Fields(auto& f) {
        View::Fields(f), f("scroller", &SelectMusicListView::scroller);
        f("cellViewPrefab", &SelectMusicListView::cellViewPrefab), f("space", &SelectMusicListView::space);
    }

private:
    int GetNumberOfCells(host::List&) override { return maxCount_; }
    float GetCellViewSize(host::List&, int) override { return space; }
    host::SceneObject* GetCellView(host::List& list, int dataIndex, int cellIndex) override;
    void OnCell(SelectMusicListCellView& cell);
    void Select(int dataIndex);

    Ref<host::List> scroller;
    std::string cellViewPrefab;  // its layout
    float space = 60;            // from one song to the next
    OnEventListener listener_;
    int maxCount_ = 0, selectedIndex_ = -1;
    std::unique_ptr<MinaAudio> tick_;  // heard with each song that is selected
    float height_ = 0;                 // when it was last arranged
};

}
