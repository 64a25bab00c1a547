#pragma once
#include "engine_ext/widgets/flow_title.h"
#include "host/canvas/button.h"
#include "host/canvas/list.h"
#include "host/clips/clips.h"
#include "screens/music/select/star.h"

namespace velmorine {

// A song: either a row of the song list, whose appearance depends on its position, or the large view next to the list.
class SelectMusicListCellView : public View, public host::ListCell {
public:
    struct Param {
        int16_t code = -1;
        std::string title, albumName;
        std::shared_ptr<host::Texture> cover;  // the album cover
        int star = 0;                          // stars earned at this difficulty
        Difficult difficult{};
        int16_t attribute = -1;
        bool isLock = false, isEvent = false, isWeekly = false, isHighQuality = false;
        bool isDummy = false;         // an empty row
        float starLightAnimTime = 0;  // star shimmer progress from 0 to 1, shared by all rows so that they stay in sync
    };
    using OnEventListener = std::function<const Param*(int dataIndex)>;  // null if there is no song at `dataIndex`
    // The time in the animation clip "pose" at which a row is in the middle of the list. Each row further down adds 1.
    static constexpr float kMiddleTime = 6;

    void SetItem(OnEventListener getParam, std::function<void(SelectMusicListCellView&)> onClick = {});
    void RefreshCellView() override;
    void Refresh(const Param& param);
    bool isLocked() const { return isLocked_; }
    void PlayAnim(std::function<void()> onDone);  // plays the unlock animation

    void Draw(host::DrawContext& context) override;
    static void VisitFields(auto& visit) {
        using Self = SelectMusicListCellView;
        View::VisitFields(visit), visit("lockObj", &Self::lockObj), visit("eventTags", &Self::eventTags),
            visit("eventObj", &Self::eventObj);
        visit("dailyObj", &Self::dailyObj), visit("weeklyObj", &Self::weeklyObj);
        visit("highQualityObj", &Self::highQualityObj), visit("star", &Self::star);
        visit("unlockAnim", &Self::unlockAnim, true), visit("musicTitle", &Self::musicTitle);
        visit("albumName", &Self::albumName), visit("starEffectAnim", &Self::starEffectAnim, true);
        visit("starEffect", &Self::starEffect, true), visit("attributeList", &Self::attributeList);
        visit("cover", &Self::cover, true), visit("listFrame", &Self::listFrame, true);
        visit("OnClick", &Self::OnClick);
    }

private:
    void OnClick() {
        if (onClick_) onClick_(*this);
    }
    host::Routine PlayUnlockAnimation(std::function<void()> onDone);

    OnEventListener getParam_;
    std::function<void(SelectMusicListCellView&)> onClick_;
    bool isLocked_ = false;

    Ref<host::SceneObject> listFrame;  // contains everything visible
    Ref<host::SceneObject> lockObj, eventTags, eventObj, dailyObj, weeklyObj, highQualityObj;
    std::vector<Ref<host::SceneObject>> attributeList;  // one icon per song attribute
    Ref<Star> star;
    Ref<FlowTitle> musicTitle, albumName;
    Ref<host::RawImage> cover;
    Ref<host::Clips> unlockAnim, starEffectAnim;
    std::vector<Ref<host::Image>> starEffect;  // the shimmer on each star
};

}
