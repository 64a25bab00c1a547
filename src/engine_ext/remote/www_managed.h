#pragma once
#include "engine_ext/remote/www_file.h"
#include "host/canvas/image.h"

// Loads files for objects that show one file at a time. A new load cancels the target's previous one.
namespace velmorine::WWWManaged {

WWWFile::Result Load(Object& target, const WWWFile::DownloadPath& path, WWWFile::OnResultCallback callback);

using OnPostProcess = std::function<std::shared_ptr<host::Texture>(std::shared_ptr<host::Texture>)>;

struct CdnTexture {
    std::shared_ptr<host::Texture> emptyTexture;  // shown if the image can't be loaded
    std::function<void(bool isShown)> handleResult;
    bool autoSize = false;    // resizes the target to fit the image
    bool autoEnabled = true;  // hides the target until the image is loaded
    OnPostProcess processing;
};

// Shows the image at `path` on the target. If the target is destroyed or gets another image before then, `handleResult`
// isn't called.
WWWFile::Result SetCdnTexture(host::RawImage* target, const WWWFile::DownloadPath& path, CdnTexture options = {});

}
