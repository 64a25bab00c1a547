#pragma once
#include "engine_ext/remote/download_path.h"
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "records/entity/rankings.h"
#include "shell/view.h"

namespace velmorine {

// A player with their score for a song.
class RecordView : public View {
public:
    struct Param {
        bool isEntry = false;
        WWWFile::DownloadPath nationPath, profilePath;
        std::string nickname;
        int score = 0;
        std::string noEntryHeader;  // heading shown if there is no record
    };
    static Param Of(const RankingUserInfo* record);  // pass null if there is no record
    void Refresh(const Param& param);
    static void Fields(auto& field) {
        using T = RecordView;
        View::Fields(field), field("entry", &T::entry), field("profile", &T::profile), field("nation", &T::nation);
        field("nickname", &T::nickname), field("score", &T::score), field("noEntry", &T::noEntry);
    }

private:
    Ref<host::SceneObject> entry;
    Ref<host::RawImage> profile, nation;
    Ref<host::Text> nickname, score, noEntry;
};

}
