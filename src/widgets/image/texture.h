#pragma once
#include "engine_ext/remote/texture_path.h"
#include "widgets/widget.h"

namespace velmorine {

// Shows a texture from anywhere; without one, nothing.
class UITexture : public UIWidget {
public:
    std::shared_ptr<const host::Texture> mainTexture;
    host::Rect uvRect{{0, 0}, {1, 1}};  // the part that shows, from the lower left corner

    struct Loading {
        bool isMakePixelPerfect = false;
        bool isAutoVisible = false;  // the widget is off until the picture is there, and on with it
        std::function<void(bool isLoaded)> done;
    };
    // Shows a picture, and returns its load if it is one of the content server. A load that still runs is given up:
    // nobody hears of it. Without any picture, what is there stays.
    WWWFile::Result SetTexture(const TexturePath& path, Loading how);
    void ClearTexture();

    host::Vec2 NativeSize() override;
    void OnFill(const host::Place& place, const host::Paint& paint) override;
    static void Fields(auto& f) { UIWidget::Fields(f); }

private:
    void Take(TexturePath::Texture loaded, TexturePath::Texture otherwise, const Loading& how);
    WWWFile::Result loading_;
    bool isWaiting_ = false;  // switched off for as long as it loads
};

}
