#pragma once
#include "engine_ext/remote/download_path.h"
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "records/enums.h"
#include "shell/view.h"

namespace velmorine {

class Card;

// A card as small as it stands in lists and units.
class CardSmallView : public View {
public:
    struct Param {
        int16_t code = 0;
        WWWFile::DownloadPath photoPath, gradePath;  // the picture, and the frame of its grade
        CardGrade grade = CardGrade::N;
        int level = 0;                                               // 0 does not show
        int16_t attribute = -1, musicAttribute = -1, musicCode = 0;  // the card's, and those of the selected song
        bool isCover = false;                                        // it can't be chosen now
    };
    void Refresh(const Param& param);

    static void Fields(auto& f) {
        using T = CardSmallView;
        View::Fields(f), f("photo", &T::photo), f("grade", &T::grade), f("level", &T::level);
        f("attributeList", &T::attributeList), f("attributeFrame", &T::attributeFrame);
        f("specialEffectEvent", &T::specialEffectEvent);
    }

private:
    Ref<host::RawImage> photo, grade;
    Ref<host::Text> level;
    std::vector<Ref<host::SceneObject>> attributeList;  // by attribute
    Ref<host::SceneObject> attributeFrame;              // the song has the same one
    Ref<host::SceneObject> specialEffectEvent;          // an event makes it stronger with the song
};

CardSmallView::Param GetCardSmallParam(const Card& card, bool isCover = false);

}
