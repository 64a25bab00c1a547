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
        bool isReceipt = false;                  // has an item to claim; if not, it can be deleted
        ItemCategory item = ItemCategory::None;  // attached item
        int quantity = 0;
        DateTime expiredTime;
    };
    using ClickedCallback = std::function<void(int64_t message, BUTTON_TYPE button)>;
    void SetData(const Params& params, ClickedCallback callback);

    void Update() override;  // updates the countdown, and reports BUTTON_TYPE::Delete when the message expires
    static std::string FormatTimeLeft(Ticks span);
    static void Fields(auto& field) {
        using T = MessageItem;
        View::Fields(field), field("imageType", &T::imageType), field("item", &T::item), field("title", &T::title);
        field("sender", &T::sender), field("remainingTime", &T::remainingTime), field("expiredTime", &T::expiredTime);
        field("btnReceipt", &T::btnReceipt), field("btnDelete", &T::btnDelete),
            field("OnDetail", &T::Click<BUTTON_TYPE::Detail>);
        field("OnReceipt", &T::Click<BUTTON_TYPE::Receipt>), field("OnDelete", &T::Click<BUTTON_TYPE::Delete>);
    }

private:
    template <BUTTON_TYPE button> void Click() { ReportClick(button); }
    void ReportClick(BUTTON_TYPE button);

    Params params_;
    ClickedCallback clickedCallback;
    bool isCounting_ = false;
    Ref<host::Image> imageType;
    Ref<ItemView> item;
    Ref<FlowTitle> title, sender;
    Ref<host::Text> remainingTime;
    Ref<host::SceneObject> expiredTime;
    Ref<ExpandButton> btnReceipt, btnDelete;
};

}
