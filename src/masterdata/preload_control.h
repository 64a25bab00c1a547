#pragma once
#include "engine_ext/remote/download_path.h"
#include "host/task/routine.h"

namespace velmorine {

// Has the pictures of a screen or popup in memory before it appears, so that all are there at once. Whoever opens it
// names them under a key of his own, and waits:
//     for (Card* card : cards) PreloadControl::AddDownloadPath("Inventory", card->SmallImagePath());
//     co_await PreloadControl::PreloadTexture("Inventory");
class PreloadControl {
public:
    static void AddDownloadPath(const std::string& key, WWWFile::DownloadPath path);
    static host::Routine PreloadTexture(std::string key);  // ends when all loads have, also the failed ones
    static host::Routine PreloadTexture(WWWFile::DownloadPath path);
    static void RemoveTexture(const std::string& key);  // out of memory
    static void Forget(const std::string& key);         // and they don't come back with the next ones under that key
    static void Clear();                                // at each scene change
};

}
