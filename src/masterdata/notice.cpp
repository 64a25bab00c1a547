/*
 * Shows a message popup with the values filled into its text and waits for the answer, completing
 * the loading indicator first if the layout is an "Exception" one.
 */
#include "masterdata/notice.h"

#include "shell/overlay/loading_indicator.h"
#include "shell/popup/message_popup.h"

namespace velmorine {

host::Async<bool> Notice(std::string layout, int text, std::vector<FormatValue> values) {
    MessagePopup::Param param;
    param.SetTexts(text);
    param.message = FormatText(param.message, values);
    param.foremost = layout.find("Exception") != layout.npos;
    if (param.foremost) LoadingIndicator::Complete();
    co_return (co_await Show<MessagePopup>(layout, param)).isOk;
}

}
