#pragma once
#include "engine_ext/remote/www_managed.h"
#include "widgets/widget.h"

namespace velmorine {

// Shows a texture from anywhere; without one, nothing.
class UITexture : public UIWidget {
public:
    std::shared_ptr<const host::Texture> mainTexture;
    host::Rect uvRect{{0, 0}, {1, 1}};  // the part that shows, from the lower left corner

    struct Loading {
        std::shared_ptr<const host::Texture> fallback;  // shows if the file cannot be had
        bool isMakePixelPerfect = false;
        bool isAutoVisible = false;  // the widget is switched off meanwhile
        std::function<void(bool isLoaded)> done;
    };
    // Shows a file of the content server, and returns its load. One that still runs is given up: nobody hears of it.
    // Without a path, the fallback shows, or else what is there stays.
    WWWFile::Result SetTexture(const WWWFile::DownloadPath& path, Loading how);
    void ClearTexture();

    host::Vec2 NativeSize() override;
    void OnFill(const host::Place& place, const host::Paint& paint) override;
    static void Fields(auto& f) { UIWidget::Fields(f); }

private:
    void Take(std::shared_ptr<const host::Texture> texture, const Loading& how);
    WWWFile::Result loading_;
    bool isWaiting_ = false;  // switched off for as long as it loads
};

}
