#pragma once
#include "engine_ext/remote/download_path.h"
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "records/entity/rankings.h"
#include "shell/view.h"

namespace velmorine {

// Shows a player and their score for a song, or a text if there is no record.
class RecordView : public View {
public:
    struct Param {
        bool isEntry = false;
        WWWFile::DownloadPath nationPath, profilePath;
        std::string nickname;
        int score = 0;
        std::string noEntryHeader;  // shown if there is no record
    };
    static Param MakeParam(const RankingUserInfo* record);  // pass null if there is no record
    void Refresh(const Param& param);
    static void VisitFields(auto& visit) {
        using Self = RecordView;
        View::VisitFields(visit), visit("entry", &Self::entry), visit("profile", &Self::profile),
            visit("nation", &Self::nation);
        visit("nickname", &Self::nickname), visit("score", &Self::score), visit("noEntry", &Self::noEntry);
    }

private:
    Ref<host::SceneObject> entry;
    Ref<host::RawImage> profile, nation;
    Ref<host::Text> nickname, score, noEntry;
};

}
