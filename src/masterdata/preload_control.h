#pragma once
#include "engine_ext/remote/download_path.h"
#include "host/task/routine.h"

namespace velmorine {

// Loads the images of a screen or popup into memory before it opens, so that they all appear together. Add the images
// under a key, then wait:
//     for (const CardDesign* card : cards) PreloadControl::AddDownloadPath("Card", card->SmallImagePath());
//     co_await PreloadControl::PreloadTexture("Card");
class PreloadControl {
public:
    static void AddDownloadPath(const std::string& key, WWWFile::DownloadPath path);
    static host::Routine PreloadTexture(std::string key);  // ends when every image has either loaded or failed to load
    static host::Routine PreloadTexture(WWWFile::DownloadPath path);
    static void RemoveTexture(const std::string& key);
    // Like RemoveTexture(), but also removes the list of files added under `key`.
    static void Forget(const std::string& key);
    static void Clear();  // called on every scene change
};

}
