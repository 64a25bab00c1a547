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
        bool isUser = true;   // false for computer-controlled players added by NpcControl
        bool isEntry = true;  // false if this rank is vacant
    };
    static Param MakeParam(const RankingRow& row);

    void SetItem(const Param& param, std::function<void()> onTapped) {  // calls `onTapped` when the row is tapped
        onTapped_ = std::move(onTapped);
        Refresh(param);
    }
    void Refresh(const Param& param);

    static void VisitFields(auto& visit) {
        using Self = RankingView;
        View::VisitFields(visit), visit("rankingImage", &Self::rankingImage),
            visit("rankingSprites", &Self::rankingSprites);
        visit("rankingText", &Self::rankingText), visit("nation", &Self::nation), visit("profile", &Self::profile);
        visit("nickname", &Self::nickname), visit("score", &Self::score), visit("card", &Self::card, true);
        visit("me", &Self::me, true), visit("meColor", &Self::meColor), visit("basicColor", &Self::basicColor);
        visit("mark", &Self::mark, true), visit("markSprites", &Self::markSprites, true);
        visit("zeroBar", &Self::zeroBar, true), visit("entry", &Self::entry, true);
        visit("noEntry", &Self::noEntry, true), visit("OnClick", &Self::OnClick);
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
