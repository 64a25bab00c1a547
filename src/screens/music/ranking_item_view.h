#pragma once
#include "engine_ext/widgets/sprites_component.h"
#include "host/canvas/image.h"
#include "host/canvas/list.h"
#include "host/canvas/text.h"
#include "shared_ui/cards/card_small_view.h"

namespace velmorine {

// A place of a ranking, with the player who holds it, if anybody does.
class MusicRankingItemView : public View {
public:
    struct Param {
        int16_t ranking = 0;  // from 1
        WWWFile::DownloadPath nationPath, profilePath;
        std::string nickname, score;
        std::optional<CardSmallView::Param> cardParam;
        bool isEntry = false;
    };
    void SetItem(const Param& param, std::function<void()> callback) {
        callback_ = std::move(callback);
        Refresh(param);
    }
    void Refresh(const Param& param);

    static void Fields(auto& f) {
        using T = MusicRankingItemView;
        View::Fields(f), f("rankingImage", &T::rankingImage), f("rankingSprites", &T::rankingSprites);
        f("rankingText", &T::rankingText), f("nation", &T::nation), f("profile", &T::profile);
        f("nickname", &T::nickname), f("score", &T::score), f("card", &T::card, true);
        f("entry", &T::entry), f("noEntry", &T::noEntry), f("OnClick", &T::OnClick);
    }

private:
    void OnClick() {
        if (callback_) callback_();
    }
    std::function<void()> callback_;
    Ref<host::Image> rankingImage;
    Ref<SpritesComponent> rankingSprites;  // the marks of the first places
    Ref<host::Text> rankingText, nickname, score;
    Ref<host::RawImage> nation, profile;
    Ref<CardSmallView> card;
    Ref<host::SceneObject> entry, noEntry;
};

// The places below the first one. It has only as many rows as can be seen.
class MusicRankingScrollView : public View {
public:
    enum class TouchEvent { TheFirst, User };  // User: the one of that rank, from 0
    using Listener = std::function<MusicRankingItemView::Param(int rank)>;

    void SetSlot(int count, Listener listener);  // anew, from the top
    void Refresh() { scroller->Refresh(); }
    static void Fields(auto& f) { View::Fields(f), f("scroller", &MusicRankingScrollView::scroller); }

private:
    Ref<host::List> scroller;
};

}
