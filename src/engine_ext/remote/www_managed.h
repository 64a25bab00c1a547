#pragma once
#include "engine_ext/remote/www_file.h"
#include "host/canvas/image.h"

// Loads files for objects that show one file at a time. A new request cancels the object's previous one, so that an
// older file can't replace a newer one.
namespace velmorine::WWWManaged {

WWWFile::Result Load(Object& target, const WWWFile::DownloadPath& path, WWWFile::OnResultCallback callback);

using OnPostProcess = std::function<std::shared_ptr<host::Texture>(std::shared_ptr<host::Texture>)>;

struct CdnTexture {
    std::shared_ptr<host::Texture> emptyTexture;  // shown if the image can't be loaded
    std::function<void(bool isShown)> handleResult;
    bool autoSize = false;    // resizes the target to the size of the image
    bool autoEnabled = true;  // hides the target until there is an image to show
    OnPostProcess processing;
};

// Loads the image at `path` and shows it on `target`. If `target` is destroyed or another file is requested for it
// first, `handleResult` isn't called.
WWWFile::Result SetCdnTexture(host::RawImage* target, const WWWFile::DownloadPath& path, CdnTexture options = {});

}
