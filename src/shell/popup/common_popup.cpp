/*
 * Turns a predefined popup description into parameters, opens the popup and returns an answer that
 * is set by the popup's result handler. The variants differ only in how they change the message;
 * Open() applies the flags for all of them.
 */
#include "shell/popup/common_popup.h"

#include "host/object/scene.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/system_control.h"

namespace velmorine {

MoneyPopup::Param CommonPopup::MakeParam() const {
    MoneyPopup::Param param;
    param.type = currency;
    param.SetTexts(textId);
    return param;
}

Answer<bool> CommonPopup::OpenWithValues(const std::vector<FormatValue>& values) const {
    auto param = MakeParam();
    param.message = FormatText(param.message, values);
    return Open(param);
}

Answer<bool> CommonPopup::OpenWithExtraLine(const std::string& line) const {
    auto param = MakeParam();
    param.messages = {param.message, line};
    return Open(param);
}

Answer<bool> CommonPopup::Open(Record param) const {
    Answer<bool> isOk;
    // The name makes an open popup findable: text ID 12 gives "Only12", which the search below
    // looks for. Without OnlyOnce, the name is empty and the search is skipped.
    const std::string uniqueName = flags & OnlyOnce ? "Only" + std::to_string(textId) : "";
    if (!uniqueName.empty() && host::Scene::Get().root.Find(uniqueName)) return isOk;
    if (flags & EndsLoading) LoadingIndicator::Complete();
    param.ConvertTo<Popup::Param>().foremost = flags & Foremost;
    // Copies the flags instead of capturing `this`, so the handler doesn't need the CommonPopup to
    // still exist when the popup closes.
    const auto onResult = [setIsOk = isOk.MakeCallback(), flags = flags](Popup*, const Popup::Result& result) {
        if (flags & Quits) SystemControl::Quit();
        setIsOk(flags & AlwaysOk || result.isOk);
    };
    Popup::Open(layout, std::move(param), onResult, {}, uniqueName);
    return isOk;
}

}
