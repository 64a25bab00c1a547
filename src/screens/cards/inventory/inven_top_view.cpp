#include "screens/cards/inventory/inven_top_view.h"

#include "engine_ext/remote/www_managed.h"

namespace velmorine {

void InvenTopView::Initialize(const WWWFile::DownloadPath& imagePath, const Texts& texts) {
    WWWManaged::SetCdnTexture(image, imagePath);
    const std::pair<ExpandButton*, const std::string&> buttons[] = {
        {btnUnit, texts.unit},       {btnInfo, texts.info}, {btnLevelup, texts.levelup},
        {btnUpgrade, texts.upgrade}, {btnSell, texts.sell}, {btnAlbum, texts.album}};
    for (auto& [button, text] : buttons) button->SetText(text), button->SetIconVisible(false);
}

}
