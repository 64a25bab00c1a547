#pragma once
#include "host/canvas/image.h"
#include "host/canvas/list.h"
#include "host/canvas/text.h"
#include "shell/view.h"

namespace velmorine {

enum class ChatType { Notice, Speech };

// A line of chat: either a full-width notice or a speech bubble that fits its text.
class MyRoomChatCellView : public View {
public:
    float SetData(ChatType speechType, const std::string& speechString);  // returns the line's height
    static void VisitFields(auto& visit) {
        using Self = MyRoomChatCellView;
        View::VisitFields(visit), visit("notice", &Self::notice), visit("speechBubble", &Self::speechBubble),
            visit("speech", &Self::speech);
        visit("width", &Self::width);
    }

private:
    float ResetSize();
    Ref<host::Text> notice, speech;
    Ref<host::Image> speechBubble;
    float width = 0;  // width of a speech bubble whose text wraps
};

// A chat for the player's room. It can add new lines at regular intervals, but the game doesn't use this yet.
class MyRoomChatView : public View, public host::ListSource {
public:
    struct Param {
        ChatType speechType{};
        std::string text;
        float height = 0;
    };
    // Returns the next line, or std::nullopt if there is none. `cell` can be used to measure the line's height.
    using ChatDelegate = std::function<std::optional<Param>(MyRoomChatCellView& cell)>;

    void Initialize();  // call this before SetData(); discards all lines and stops adding new ones
    void SetData(float refreshTime, ChatDelegate getNextLine);
    void Refresh();  // adds the next line immediately

    int GetNumberOfCells(host::List&) override { return int(dataList_.size()); }
    float GetCellViewSize(host::List&, int dataIndex) override { return dataList_[size_t(dataIndex)].height; }
    host::SceneObject* GetCellView(host::List& list, int dataIndex, int cellIndex) override;

    void Update() override;
    static void VisitFields(auto& visit) {
        using Self = MyRoomChatView;
        View::VisitFields(visit), visit("scroller", &Self::scroller), visit("cellViewPrefab", &Self::cellViewPrefab);
        visit("viewSize", &Self::viewSize);
    }

private:
    Ref<host::List> scroller;
    Ref<MyRoomChatCellView> cellViewPrefab;
    host::Vec2 viewSize;
    ChatDelegate chatListener_;
    std::vector<Param> dataList_;
    double timeStart_ = 0;
    float timeLength_ = 0;  // seconds between lines; 0 if stopped
};

}
