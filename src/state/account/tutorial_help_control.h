#pragma once
#include "basic/tunables/tutorial_help.h"
#include "engine_ext/remote/download_path.h"
#include "records/enums.h"

#include <string>
#include <vector>

namespace velmorine {

// The pictures that explain a screen when it is first seen, and which of them the player has seen on this device.
// The texts from a screen's first code on are their addresses, up to the first code without one.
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
    static void SetCompleted(STATE state, bool value);
    static int GetVersion(STATE state);
    static void SetVersion(STATE state, int version);
    static void CheckVersion(STATE state);                                  // a new one is shown once more
    static const PathList* FindFullImages(STATE state, Language language);  // null while closed
};

}
