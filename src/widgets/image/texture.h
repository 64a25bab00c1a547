#pragma once
#include "engine_ext/remote/texture_path.h"
#include "widgets/widget.h"

namespace velmorine {

// Shows any texture, unlike UISprite, which only shows atlas images.
class UITexture : public UIWidget {
public:
    std::shared_ptr<const host::Texture> mainTexture;
    host::Rect uvRect{{0, 0}, {1, 1}};  // the visible part; (0, 0) is the lower left corner

    struct Loading {
        bool isMakePixelPerfect = false;
        bool isAutoVisible = false;  // disables the widget until it has an image
        std::function<void(bool isLoaded)> done;
    };
    // Shows an image. If it comes from the content server, returns the operation that loads it. Cancels any unfinished
    // operation from an earlier call, without calling its `done`. If `path` is empty, only calls `done`.
    WWWFile::Result SetTexture(const TexturePath& path, Loading options);
    void ClearTexture();

    host::Vec2 NativeSize() override;
    void OnFill(const host::DrawContext& context, const host::Paint& paint) override;
    static void VisitFields(auto& visit) { UIWidget::VisitFields(visit); }

private:
    void ApplyTexture(TexturePath::Texture loaded, TexturePath::Texture fallback, const Loading& options);
    WWWFile::Result currentLoad_;
    bool isHiddenWhileLoading_ = false;  // whether the widget is disabled until it has an image
};

}
