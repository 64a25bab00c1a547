#pragma once
#include "engine_ext/remote/www_file.h"
#include "host/canvas/image.h"

// Loads for something that shows one thing at a time: a new one cancels that which still runs for the same target.
namespace velmorine::WWWManaged {

WWWFile::Result Load(Object& target, const WWWFile::DownloadPath& path, WWWFile::OnResultCallback callback);

using OnPostProcess = std::function<std::shared_ptr<host::Texture>(std::shared_ptr<host::Texture>)>;

struct CdnTexture {
    std::shared_ptr<host::Texture> emptyTexture;  // shown if the picture cannot be had
    std::function<void(bool isShown)> handleResult;
    bool autoSize = false;    // the target becomes as large as the picture
    bool autoEnabled = true;  // it is not seen before it has one
    OnPostProcess processing;
};

// Puts the picture at `path` on the target. A target that is gone, or gets another picture meanwhile, hears nothing.
WWWFile::Result SetCdnTexture(host::RawImage* target, const WWWFile::DownloadPath& path, CdnTexture how = {});

}
