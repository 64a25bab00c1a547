#include "shell/popup/common_popup.h"

#include "host/object/scene.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/system_control.h"

namespace velmorine {

MoneyPopup::Param CommonPopup::Texts() const {
    MoneyPopup::Param param;
    param.type = currency;
    param.SetTexts(texts);
    return param;
}

Answer<bool> CommonPopup::With(const std::vector<FormatValue>& values) const {
    auto param = Texts();
    param.message = FormatText(param.message, values);
    return Open(param);
}

Answer<bool> CommonPopup::Adding(const std::string& line) const {
    auto param = Texts();
    param.messages = {param.message, line};
    return Open(param);
}

Answer<bool> CommonPopup::Open(Record param) const {
    Answer<bool> isOk;
    const std::string name = how & OnlyOnce ? "Only" + std::to_string(texts) : "";
    if (!name.empty() && host::Scene::Get().root.Find(name)) return isOk;
    if (how & EndsLoading) LoadingIndicator::Complete();
    param.Need<Popup::Param>().foremost = how & Foremost;
    const auto closed = [take = isOk.Taker(), how = how](Popup*, const Popup::Result& result) {
        if (how & Quits) SystemControl::Quit();
        take(how & OnlyTells || result.isOk);
    };
    Popup::Open(layout, std::move(param), closed, {}, name);
    return isOk;
}

}
