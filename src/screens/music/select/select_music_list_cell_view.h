#pragma once
#include "engine_ext/widgets/flow_title.h"
#include "host/canvas/button.h"
#include "host/canvas/list.h"
#include "host/clips/clips.h"
#include "screens/music/select/star.h"

namespace velmorine {

// A song, in the list or large beside it. One with clips beside it is posed by that of the name "pose", whose time
// counts the rows from the upper end: the middle of the list is at kMiddle.
class SelectMusicListCellView : public View, public host::ListCell {
public:
    struct Param {
        int16_t code = -1;
        std::string title, albumName;
        std::shared_ptr<host::Texture> cover;  // of its album
        int star = 0;                          // reached at the difficulty
        Difficult difficult{};
        int16_t attribute = -1;
        bool isLock = false, isEvent = false, isWeekly = false, isHighQuality = false;
        bool isDummy = false;         // nothing but a gap between songs
        float starLightAnimTime = 0;  // so that all shimmer in step, as a part of the clip
    };
    using OnEventListener = std::function<const Param*(int dataIndex)>;  // null: there is no such song
    static constexpr float kMiddle = 6;

    void SetItem(OnEventListener listener, std::function<void(SelectMusicListCellView&)> click = {});
    void RefreshCellView() override;
    void Refresh(const Param& param);
    bool isLocked() const { return isLocked_; }
    void PlayAnim(std::function<void()> callback);  // it is unlocked

    void Draw(host::Place& place) override;
    static void Fields(auto& f) {
        using T = SelectMusicListCellView;
        View::Fields(f), f("lockObj", &T::lockObj), f("eventTags", &T::eventTags), f("eventObj", &T::eventObj);
        f("dailyObj", &T::dailyObj), f("weeklyObj", &T::weeklyObj), f("highQualityObj", &T::highQualityObj);
        f("star", &T::star), f("unlockAnim", &T::unlockAnim, true), f("musicTitle", &T::musicTitle);
        f("albumName", &T::albumName), f("starEffectAnim", &T::starEffectAnim, true);
        f("starEffect", &T::starEffect, true);
        f("attributeList", &T::attributeList), f("cover", &T::cover, true);
        f("listFrame", &T::listFrame, true);
        f("OnClick", &T::OnClick);
    }

private:
    void OnClick() {
        if (click_) click_(*this);
    }
    host::Routine Unlock(std::function<void()> callback);

    OnEventListener listener_;
    std::function<void(SelectMusicListCellView&)> click_;
    bool isLocked_ = false;

    Ref<host::SceneObject> listFrame;  // all that is seen and touched
    Ref<host::SceneObject> lockObj, eventTags, eventObj, dailyObj, weeklyObj, highQualityObj;
    std::vector<Ref<host::SceneObject>> attributeList;  // by attribute
    Ref<Star> star;
    Ref<FlowTitle> musicTitle, albumName;
    Ref<host::RawImage> cover;
    Ref<host::Clips> unlockAnim, starEffectAnim;
    std::vector<Ref<host::Image>> starEffect;  // its light on each star
};

}
