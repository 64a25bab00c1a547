#pragma once
#include "engine_ext/widgets/flow_title.h"
#include "engine_ext/widgets/sprites_component.h"
#include "host/canvas/button.h"
#include "records/asset/enums.h"
#include "shared_ui/cards/card_large_view.h"
#include "shared_ui/cards/card_movie.h"

namespace velmorine {

// A benefit of a card: a voice line, photo or movie. Until the player unlocks it, a cover shows how to do so.
class CardBookBenefitTabView : public View {
public:
    struct Param {
        WWWFile::DownloadPath benefitImagePath;
        std::string benefitName;
        BenefitType type = BenefitType::VOICE;
        bool isNew = false, isUnlock = false;
        bool isRelease = false;  // whether it is available yet
        bool isPlay = false;     // its voice line is playing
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
    Ref<SpritesComponent> iconSprites;  // icons for voice, photo, movie, and a voice line being played
    Ref<host::SceneObject> playing, playMark, newIcon, coverObj;
    Ref<host::Button> btnPlay, btnDetail;  // btnPlay views or plays the benefit, btnDetail unlocks it
    std::string shownImageUrl_;
};

// A large card from the book, with its benefits.
class CardBookCardDetailView : public View {
public:
    // CardDetail: the card itself was tapped. The other events carry the index of a benefit.
    enum class EventType { CardDetail, BenefitDetail, BenefitPhoto, BenefitVoice, BenefitMovie };
    using Tabs = std::vector<CardBookBenefitTabView::Param>;
    struct Param {
        CardLargeView::Param cardLargeInfo;
        std::string nameReading, name, cardName;
        Tabs tabDatas;
    };
    void SetData(const Param& param);
    void RefreshList(const Tabs& tabDatas);
    void RefreshItemValue();  // updates the displayed numbers of rubies, sapphires and emeralds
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
    void OnBenefitDetail(CardBookBenefitTabView& tab) { RaiseEvent(EventType::BenefitDetail, tab); }
    void OnPlay(CardBookBenefitTabView& tab);
    void RaiseEvent(EventType event, const View& tab) { DoEvent(event, {.number = double(tab.object().tag)}); }

    Ref<velmorine::CardLargeView> cardLarge;
    Ref<host::Text> nameReading, name, rubyText, sapphireText, emeraldText;
    Ref<FlowTitle> cardName;
    std::vector<Ref<CardBookBenefitTabView>> tabs;  // one for each possible benefit; unused ones are hidden
    std::vector<BenefitType> types_;                // types of the visible tabs
    Ref<CardMovie> movie;
};

}
