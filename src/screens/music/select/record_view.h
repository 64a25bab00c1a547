#pragma once
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "records/entity/rankings.h"
#include "shell/view.h"

namespace velmorine {

// A player with his score in a song.
class RecordView : public View {
public:
    void Refresh(const RankingUserInfo* record);  // null: there is none
    static void Fields(auto& f) {
        using T = RecordView;
        View::Fields(f), f("entry", &T::entry), f("profile", &T::profile), f("nation", &T::nation);
        f("nickname", &T::nickname), f("score", &T::score), f("noEntry", &T::noEntry);
    }

private:
    Ref<host::SceneObject> entry, noEntry;
    Ref<host::RawImage> profile, nation;
    Ref<host::Text> nickname, score;
};

}
