#pragma once
#include "native/sound/mina_audio.h"
#include "screens/music/select/select_music_list_cell_view.h"

namespace velmorine {

// A looping list of songs. The song in the middle is selected.
class SelectMusicListView : public View, host::ListSource {
public:
    enum class EVENT { Item, Unlock };  // Item: scrolling or a tap selected another song. Unlock is unused
    using OnEventListener = SelectMusicListCellView::OnEventListener;

    // Fills the list with `maxCount` songs and jumps to the one at `selectedIndex`.
    void SetSlot(int maxCount, int selectedIndex, OnEventListener getParam);
    void Refresh() { scroller->Refresh(); }
    // Scrolls to a song, or jumps there immediately if `isAnimated` is false. Ignores negative indices.
    void JumpToDataIndex(int dataIndex, bool isAnimated);

    int SelectedIndex() const { return selectedIndex_; }  // -1 if there are no songs
    bool IsSortPopup = false;                             // while true, scrolling and tapping don't select songs
    host::List& Scroller() const { return *scroller; }

    void PrepareSound();  // loads the selection sound; call this again after all sounds have been released
    void OnStarted() override { PrepareSound(); }
    void LateUpdate() override;
    static void VisitFields(auto& visit) {
        View::VisitFields(visit), visit("scroller", &SelectMusicListView::scroller);
        visit("cellViewPrefab", &SelectMusicListView::cellViewPrefab), visit("space", &SelectMusicListView::space);
    }

private:
    int GetNumberOfCells(host::List&) override { return maxCount_; }
    float GetCellViewSize(host::List&, int) override { return space; }
    host::SceneObject* GetCellView(host::List& list, int dataIndex, int cellIndex) override;
    void OnCellTapped(SelectMusicListCellView& cell);
    void Select(int dataIndex);

    Ref<host::List> scroller;
    std::string cellViewPrefab;  // layout of a row
    float space = 60;            // height of a row
    OnEventListener getParam_;
    int maxCount_ = 0, selectedIndex_ = -1;
    std::unique_ptr<MinaAudio> selectSound_;
    float lastViewLength_ = 0;  // list height at the last jump, to detect when the window is resized
};

}
