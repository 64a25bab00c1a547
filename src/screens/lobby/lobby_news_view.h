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
    static void VisitFields(auto& visit) {
        ManagedComponent::VisitFields(visit), visit("button", &LobbyNewsCellView::button),
            visit("image", &LobbyNewsCellView::image);
    }
};

// A carousel of news images.
class LobbyNewsView : public View, public host::ListSource {
public:
    enum class TouchEvent { Item };  // the event Item carries the index of the clicked image
    using ImagePaths = std::vector<WWWFile::DownloadPath>;

    void Initialize();
    void SetNews(const ImagePaths& pathList, float refreshTime);  // `refreshTime`: seconds per image
    void JumpToDataIndex(int dataIndex);
    bool IsPlaying = false;                 // whether the carousel advances automatically
    host::Listeners<int> PageJumpListener;  // called with the index of the new page after the carousel has moved

    int GetNumberOfCells(host::List&) override { return int(dataList.size()); }
    float GetCellViewSize(host::List&, int) override { return cellViewSize; }
    host::SceneObject* GetCellView(host::List& list, int dataIndex, int cellIndex) override;

    void Update() override;
    static void VisitFields(auto& visit) {
        using Self = LobbyNewsView;
        View::VisitFields(visit), visit("scroller", &Self::scroller), visit("pageIndicator", &Self::pageIndicator);
        visit("cellViewSize", &Self::cellViewSize);
    }

private:
    void SetCurrentPage(int dataIndex);

    Ref<host::List> scroller;
    Ref<PageIndicatorView> pageIndicator;
    float cellViewSize = 300;
    ImagePaths dataList;
    double timeStart = 0;  // value of Clock::realTime when the countdown to the next image started
    float timeLength = 0;
};

}
