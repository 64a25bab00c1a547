#pragma once
#include "engine_ext/widgets/sprites_component.h"
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "shared_ui/cards/card_small_view.h"
#include "state/events/ranking.h"

namespace velmorine {

// A leaderboard entry. Layouts may omit some of its elements.
class RankingView : public View {
public:
    struct Param {
        int ranking = 0;  // one-based
        WWWFile::DownloadPath nationPath, profilePath;
        std::string nickname, score;
        std::optional<CardSmallView::Param> cardParam;
        bool isMe = false, isZero = false;  // `isZero`: the score is 0
        RankState state = RankState::Freeze;
        bool isUser = true;   // false for players that NpcControl has added
        bool isEntry = true;  // false if this rank is vacant
    };
    static Param MakeParam(const RankingRow& row);

    void SetItem(const Param& param, std::function<void()> onTapped) {  // calls `onTapped` when the row is tapped
        onTapped_ = std::move(onTapped);
        Refresh(param);
    }
    void Refresh(const Param& param);

    static void VisitFields(auto& visit) {
        using T = RankingView;
        View::VisitFields(visit), visit("rankingImage", &T::rankingImage), visit("rankingSprites", &T::rankingSprites);
        visit("rankingText", &T::rankingText), visit("nation", &T::nation), visit("profile", &T::profile);
        visit("nickname", &T::nickname), visit("score", &T::score), visit("card", &T::card, true),
            visit("me", &T::me, true);
        visit("meColor", &T::meColor), visit("basicColor", &T::basicColor), visit("mark", &T::mark, true);
        visit("markSprites", &T::markSprites, true), visit("zeroBar", &T::zeroBar, true),
            visit("entry", &T::entry, true);
        visit("noEntry", &T::noEntry, true), visit("OnClick", &T::OnClick);
    }

protected:
    virtual void OnRefresh(const Param&) {}  // lets derived classes show more details

private:
    void ShowPlayer(const Param& param);
    void OnClick() {
        if (onTapped_) onTapped_();
    }
    std::function<void()> onTapped_;
    Ref<host::Image> rankingImage, mark;
    Ref<SpritesComponent> rankingSprites, markSprites;  // medals for the top ranks; markers indexed by RankState
    Ref<host::Text> rankingText, nickname, score;
    Ref<host::RawImage> nation, profile;
    Ref<CardSmallView> card;
    Ref<host::Graphic> zeroBar;
    Ref<host::SceneObject> me, entry, noEntry;
    host::Color meColor, basicColor;  // colours of the player's own and other scores, if the layout has `me`
};

}
