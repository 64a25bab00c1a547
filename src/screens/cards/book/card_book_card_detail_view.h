#pragma once
#include "engine_ext/widgets/flow_title.h"
#include "engine_ext/widgets/sprites_component.h"
#include "host/canvas/button.h"
#include "records/asset/enums.h"
#include "shared_ui/cards/card_large_view.h"
#include "shared_ui/cards/card_movie.h"

namespace velmorine {

// Something that a card reveals: covered with its condition until then, and after it ready to be looked at or heard.
class CardBookBenefitTabView : public View {
public:
    struct Param {
        WWWFile::DownloadPath benefitImagePath;
        std::string benefitName;
        BenefitType type = BenefitType::VOICE;
        bool isNew = false, isUnlock = false;
        bool isRelease = false;  // else it is still to come
        bool isPlay = false;     // the voice speaks at this moment
        std::string releaseText;
    };
    void SetTabView(const Param& param);

    static void Fields(auto& f) {
        using T = CardBookBenefitTabView;
        View::Fields(f), f("benefitImage", &T::benefitImage), f("benefitName", &T::benefitName), f("icon", &T::icon);
        f("iconSprites", &T::iconSprites), f("playing", &T::playing), f("btnPlay", &T::btnPlay);
        f("playMark", &T::playMark), f("newIcon", &T::newIcon), f("coverObj", &T::coverObj);
        f("btnDetail", &T::btnDetail), f("release", &T::release);
    }

private:
    Ref<host::RawImage> benefitImage;
    Ref<host::Text> benefitName, release;
    Ref<host::Image> icon;
    Ref<SpritesComponent> iconSprites;  // voice, photo, movie, and a voice that speaks
    Ref<host::SceneObject> playing, playMark, newIcon, coverObj;
    Ref<host::Button> btnPlay, btnDetail;  // looks at it; pays for it, or only tells what is still missing
    std::string shown_;                    // the picture's address
};

// A card of the book, large, with all that it reveals.
class CardBookCardDetailView : public View {
public:
    // CardDetail: the card itself. The others come with the place of what was touched.
    enum class EventType { CardDetail, BenefitDetail, BenefitPhoto, BenefitVoice, BenefitMovie };
    using Tabs = std::vector<CardBookBenefitTabView::Param>;
    struct Param {
        CardLargeView::Param cardLargeInfo;
        std::string nameReading, name, cardName;
        Tabs tabDatas;
    };
    void SetData(const Param& param);
    void RefreshList(const Tabs& tabDatas);
    void RefreshItemValue();  // what the player has to pay with
    void ShowLayout() { cardLarge->ShowEffect(); }
    void HideLayout() { cardLarge->HideEffect(); }
    velmorine::CardLargeView& CardLargeView() const { return *cardLarge; }

    static void Fields(auto& f) {
        using T = CardBookCardDetailView;
        View::Fields(f), f("cardLarge", &T::cardLarge), f("nameReading", &T::nameReading), f("name", &T::name);
        f("cardName", &T::cardName), f("rubyText", &T::rubyText), f("sapphireText", &T::sapphireText);
        f("emeraldText", &T::emeraldText), f("tabs", &T::tabs), f("movie", &T::movie), f("OnDetail", &T::OnDetail);
        f("OnBenefitDetail", &T::OnBenefitDetail), f("OnPlay", &T::OnPlay);
    }

private:
    void OnDetail() { DoEvent(EventType::CardDetail); }
    void OnBenefitDetail(CardBookBenefitTabView& tab) { Tell(EventType::BenefitDetail, tab); }
    void OnPlay(CardBookBenefitTabView& tab);
    void Tell(EventType event, const View& tab) { DoEvent(event, {.number = double(tab.object().tag)}); }

    Ref<velmorine::CardLargeView> cardLarge;
    Ref<host::Text> nameReading, name, rubyText, sapphireText, emeraldText;
    Ref<FlowTitle> cardName;
    std::vector<Ref<CardBookBenefitTabView>> tabs;  // as many as a card can have; they share the room
    std::vector<BenefitType> types_;                // of those that are shown
    Ref<CardMovie> movie;
};

}
