#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "engine_ext/widgets/flow_title.h"
#include "foundation/time/date_time.h"
#include "screens/lobby/message/item_view.h"

namespace velmorine {

// A message in the inbox.
class MessageItem : public View {
public:
    enum class BUTTON_TYPE { Detail, Receipt, Delete };
    struct Params {
        int64_t objectId = 0;
        MessageType type{};
        std::string subject, sender;             // `subject` is shown above `sender`
        bool isReceipt = false;                  // has an item to claim; otherwise, the message can be deleted
        ItemCategory item = ItemCategory::None;  // attached item
        int quantity = 0;
        DateTime expiredTime;
    };
    using ClickedCallback = std::function<void(int64_t messageId, BUTTON_TYPE button)>;
    void SetData(const Params& params, ClickedCallback callback);

    // Updates the countdown. When the message expires, reports a click on Delete, so that the list can remove the
    // message.
    void Update() override;
    static std::string FormatTimeLeft(Ticks timeLeft);
    static void VisitFields(auto& visit) {
        using Self = MessageItem;
        View::VisitFields(visit), visit("imageType", &Self::imageType), visit("item", &Self::item),
            visit("title", &Self::title);
        visit("sender", &Self::sender), visit("remainingTime", &Self::remainingTime);
        visit("expiredTime", &Self::expiredTime), visit("btnReceipt", &Self::btnReceipt);
        visit("btnDelete", &Self::btnDelete), visit("OnDetail", &Self::Click<BUTTON_TYPE::Detail>);
        visit("OnReceipt", &Self::Click<BUTTON_TYPE::Receipt>), visit("OnDelete", &Self::Click<BUTTON_TYPE::Delete>);
    }

private:
    template <BUTTON_TYPE button> void Click() { ReportClick(button); }
    void ReportClick(BUTTON_TYPE button);

    Params params_;
    ClickedCallback clickedCallback;
    bool isCountingDown_ = false;
    Ref<host::Image> imageType;
    Ref<ItemView> item;
    Ref<FlowTitle> title, sender;
    Ref<host::Text> remainingTime;
    Ref<host::SceneObject> expiredTime;
    Ref<ExpandButton> btnReceipt, btnDelete;
};

}
