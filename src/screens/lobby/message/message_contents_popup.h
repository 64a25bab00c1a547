#pragma once
#include "engine_ext/remote/download_path.h"
#include "host/canvas/scroll_view.h"
#include "screens/lobby/message/item_view.h"
#include "shell/popup/message_popup.h"

namespace velmorine {

// A message opened from the inbox. Besides its text, it can have an image, which may be a link, and an attached item.
class MessageContentsPopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_Message_Contents";
    struct Param : MessagePopup::Param {
        std::string subject;
        WWWFile::DownloadPath imageDownloadPath;
        std::string imageURI;
        bool isReceipt = false;
        ItemCategory item = ItemCategory::None;
        int quantity = 0;
        std::function<void(MessageContentsPopup& contents)> onClickedReceipt, onClickedImage;
    };
    void ReceiptComplete();  // hides the item and disables the button that claims it
    static void VisitFields(auto& visit) {
        using Self = MessageContentsPopup;
        MessagePopup::VisitFields(visit), visit("subject", &Self::subject), visit("imageBase", &Self::imageBase),
            visit("image", &Self::image);
        visit("link", &Self::link), visit("item", &Self::item), visit("btnReceipt", &Self::btnReceipt);
        visit("OnReceipt", &Self::OnReceipt), visit("OnImage", &Self::OnImage);
    }

private:
    void OnPopupDidStart() override;
    void OnReceipt() { GetParam<Param>().onClickedReceipt(*this); }
    void OnImage();

    Ref<host::Text> subject;
    Ref<host::SceneObject> imageBase, link;
    Ref<host::RawImage> image;
    Ref<ItemView> item;
    Ref<ExpandButton> btnReceipt;
};

}
