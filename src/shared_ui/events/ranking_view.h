#pragma once
#include "engine_ext/widgets/sprites_component.h"
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "shared_ui/cards/card_small_view.h"
#include "state/events/ranking.h"

namespace velmorine {

// One row of any ranking, with the player who holds that place, if there is one. Parts that the layout doesn't have are
// skipped.
class RankingView : public View {
public:
    struct Param {
        int ranking = 0;  // starts at 1
        WWWFile::DownloadPath nationPath, profilePath;
        std::string nickname, score;
        std::optional<CardSmallView::Param> cardParam;
        bool isMe = false, isZero = false;  // `isZero` if the score is 0
        RankState state = RankState::Freeze;
        bool isUser = true;   // false if the entry has no user id
        bool isEntry = true;  // false if no player holds this place
    };
    static Param Of(const RankingRow& row);

    void SetItem(const Param& param, std::function<void()> callback) {  // `callback` is called when the row is touched
        callback_ = std::move(callback);
        Refresh(param);
    }
    void Refresh(const Param& param);

    static void Fields(auto& f) {
        using T = RankingView;
        View::Fields(f), f("rankingImage", &T::rankingImage), f("rankingSprites", &T::rankingSprites);
        f("rankingText", &T::rankingText), f("nation", &T::nation), f("profile", &T::profile);
        f("nickname", &T::nickname), f("score", &T::score), f("card", &T::card, true), f("me", &T::me, true);
        f("meColor", &T::meColor), f("basicColor", &T::basicColor), f("mark", &T::mark, true);
        f("markSprites", &T::markSprites, true), f("zeroBar", &T::zeroBar, true), f("entry", &T::entry, true);
        f("noEntry", &T::noEntry, true), f("OnClick", &T::OnClick);
    }

protected:
    virtual void OnRefresh(const Param&) {}  // for derived classes that show more

private:
    void ShowPlayer(const Param& param);
    void OnClick() {
        if (callback_) callback_();
    }
    std::function<void()> callback_;
    Ref<host::Image> rankingImage, mark;
    Ref<SpritesComponent> rankingSprites, markSprites;  // medals for the first places; marks, indexed by RankState
    Ref<host::Text> rankingText, nickname, score;
    Ref<host::RawImage> nation, profile;
    Ref<CardSmallView> card;
    Ref<host::Graphic> zeroBar;
    Ref<host::SceneObject> me, entry, noEntry;
    host::Color meColor, basicColor;  // colours of the score, only used if the layout has `me`
};

}
