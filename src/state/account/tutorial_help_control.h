#pragma once
#include "basic/tunables/tutorial_help.h"
#include "engine_ext/remote/download_path.h"
#include "records/enums.h"

#include <string>
#include <vector>

namespace velmorine {

// The help images that explain a screen when the player first opens it, and whether the player has seen them on this
// device. Each language has its own images. Their URLs are stored as texts with consecutive codes.
class TutorialHelpControl : public TutorialHelpTunables {
public:
    using PathList = std::vector<WWWFile::DownloadPath>;
    struct Data {
        PathList KoreanPathList, JapanesePathList, EnglishPathList;
    };

    static void Open();
    static void Close();
    static inline bool IsOpened = false;

    static bool GetCompleted(STATE state);
    static void SetCompleted(STATE state, bool isCompleted);
    static int GetVersion(STATE state);
    static void SetVersion(STATE state, int version);
    // Marks the images as unseen if their version has changed since the last call.
    static void CheckVersion(STATE state);
    static const PathList* FindFullImages(STATE state, Language language);  // null if TutorialHelpControl isn't open
};

}
