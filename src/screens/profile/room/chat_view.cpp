/*
 * Adds chat lines to a scrolling list, at once or on a timer, and sizes each cell to its text.
 * Refresh() asks the delegate for a line, stores it in dataList_ and reloads the list, which reads
 * heights and cells back from there.
 */
#include "screens/profile/room/chat_view.h"

#include "shell/popup/popup.h"

namespace velmorine {

float MyRoomChatCellView::SetData(ChatType speechType, const std::string& speechString) {
    const bool isNotice = speechType == ChatType::Notice;
    notice->object().SetActive(isNotice), speechBubble->object().SetActive(!isNotice);
    (isNotice ? notice : speech)->text = speechString;
    constexpr float noticeMargin = 10;
    return object().box.size.y = isNotice ? notice->PreferredHeight() + noticeMargin : ResetSize();
}

float MyRoomChatCellView::ResetSize() {
    constexpr float horizontalMargins = 38, verticalMargins = 23;
    const float textWidth = speech->PreferredWidth(), height = speech->PreferredHeight() + verticalMargins;
    // A text 100 wide in a box 200 wide gives a bubble of 138. Text that reaches the box width
    // gets the fixed width instead.
    const bool fitsOneLine = textWidth < speech->object().box.size.x;
    speechBubble->object().box.size = {fitsOneLine ? textWidth + horizontalMargins : width, height};
    return height;
}

void MyRoomChatView::Initialize() {
    dataList_.clear();
    timeStart_ = 0, timeLength_ = 0;
    scroller->SetSource(this);
}

void MyRoomChatView::SetData(float refreshTime, ChatDelegate getNextLine) {
    chatListener_ = std::move(getNextLine);
    timeStart_ = host::Clock::realTime, timeLength_ = refreshTime;
    Refresh();
}

void MyRoomChatView::Update() {
    // Time goes on while a popup is open, but only one line follows when it closes: with an
    // interval of 5 seconds and a popup open from second 3 to 12, lines come at about 12 and 17.
    if (timeLength_ <= 0 || Popup::IsShown() || host::Clock::realTime - timeStart_ < timeLength_) return;
    timeStart_ = host::Clock::realTime;
    Refresh();
}

void MyRoomChatView::Refresh() {
    auto line = chatListener_ ? chatListener_(*cellViewPrefab) : std::nullopt;
    if (!line) return;
    const float position = scroller->Position();
    // This must be worked out before the new line changes the content length. Content 500 long in
    // a view of 300 counts as at the end from position 198.
    const bool isAtEnd = scroller->ContentLength() - viewSize.y <= position + 2;
    dataList_.push_back(std::move(*line));
    scroller->Reload(position);
    if (const float endPosition = scroller->ContentLength() - viewSize.y; endPosition > 0 && isAtEnd)
        scroller->SetPosition(endPosition);
}

host::SceneObject* MyRoomChatView::GetCellView(host::List& list, int dataIndex, int cellIndex) {
    host::SceneObject& cell = list.TakeCell("profile/room/chat_cell");
    cell.name = std::to_string(cellIndex);
    const Param& line = dataList_[size_t(dataIndex)];
    cell.Get<MyRoomChatCellView>()->SetData(line.speechType, line.text);
    return &cell;
}

}
