/*
 * Feeds news images to a looping scroller and moves it on after each interval. The page indicator
 * holds the current page: a snap after scrolling and the end of a jump both go through
 * SetCurrentPage, which updates the indicator and then tells the listeners. SetNews starts the
 * timer that Update checks.
 */
#include "screens/lobby/lobby_news_view.h"

#include "basic/urls_control.h"
#include "shell/popup/popup.h"

namespace velmorine {

using host::Clock;

void LobbyNewsView::Initialize() {
    dataList.clear();
    scroller->SetSource(this);
    scroller->onSnapped.Add([this](int, int dataIndex) { SetCurrentPage(dataIndex); });
}

void LobbyNewsView::SetNews(const ImagePaths& pathList, float refreshTime) {
    if (pathList.empty()) return;
    dataList = pathList;
    scroller->draggable = scroller->loop = dataList.size() > 1;
    scroller->Reload();
    pageIndicator->CreateDots(int(dataList.size()));
    pageIndicator->SetIndex(0);
    IsPlaying = true, timeStart = Clock::realTime, timeLength = refreshTime;
}

void LobbyNewsView::Update() {
    if (!IsPlaying) return;
    // Holding the scroller or showing a popup keeps restarting the countdown, so a full interval
    // passes after either ends.
    if (scroller->isHeld() || Popup::IsShown()) timeStart = Clock::realTime;
    if (Clock::realTime - timeStart < timeLength) return;
    timeStart = Clock::realTime;
    JumpToDataIndex(pageIndicator->Index + 1);
}

void LobbyNewsView::JumpToDataIndex(int dataIndex) {
    const int pageCount = int(dataList.size());
    // Wraps around at both ends: with 3 images, index 3 becomes 0 and -1 becomes 2.
    const int pageIndex = dataIndex < 0 ? pageCount - 1 : dataIndex >= pageCount ? 0 : dataIndex;
    scroller->JumpToItem(pageIndex, true, [this, pageIndex] { SetCurrentPage(pageIndex); });
}

void LobbyNewsView::SetCurrentPage(int dataIndex) {
    // A page reported twice is announced to the listeners once.
    if (dataIndex == pageIndicator->Index) return;
    pageIndicator->SetIndex(dataIndex);
    PageJumpListener(dataIndex);
}

host::SceneObject* LobbyNewsView::GetCellView(host::List& list, int dataIndex, int) {
    host::SceneObject& cell = list.TakeCell("lobby/lobby_news_cell");
    auto* cellView = cell.Get<LobbyNewsCellView>();
    if (!cellView) return nullptr;
    URLsControl::SetCdnTexture(cellView->image, dataList[dataIndex]);
    cellView->button->clickAction = [this, &cell] { DoEvent(TouchEvent::Item, {.number = double(cell.tag)}); };
    return &cell;
}

}
