#pragma once
#include "engine_ext/remote/download_path.h"
#include "engine_ext/widgets/page_indicator_view.h"
#include "host/canvas/button.h"
#include "host/canvas/list.h"
#include "shell/view.h"

namespace velmorine {

class LobbyNewsCellView : public ManagedComponent {
public:
    Ref<host::Button> button;
    Ref<host::RawImage> image;
    static void Fields(auto& f) {
        ManagedComponent::Fields(f), f("button", &LobbyNewsCellView::button), f("image", &LobbyNewsCellView::image);
    }
};

// Pictures that take turns. A touch tells which one it was.
class LobbyNewsView : public View, public host::ListSource {
public:
    enum class TouchEvent { Item };  // with its number
    using Pictures = std::vector<WWWFile::DownloadPath>;

    void Initialize();
    void SetNews(const Pictures& pathList, float refreshTime);  // seconds a page. Without any, those before stay
    void JumpToDataIndex(int dataIndex);
    bool IsPlaying = false;                 // it turns by itself
    host::Listeners<int> PageJumpListener;  // it rests on a new page

    int GetNumberOfCells(host::List&) override { return int(dataList.size()); }
    float GetCellViewSize(host::List&, int) override { return cellViewSize; }
    host::SceneObject* GetCellView(host::List& list, int dataIndex, int cellIndex) override;

    void Update() override;
    static void Fields(auto& f) {
        using T = LobbyNewsView;
        View::Fields(f), f("scroller", &T::scroller), f("pageIndicator", &T::pageIndicator);
        f("cellViewSize", &T::cellViewSize);
    }

private:
    void ShowPage(int dataIndex);

    Ref<host::List> scroller;
    Ref<PageIndicatorView> pageIndicator;
    float cellViewSize = 300;
    Pictures dataList;
    double timeStart = 0;  // of the page that shows
    float timeLength = 0;
};

}
