#pragma once
#include "engine_ext/widgets/flow_title.h"
#include "engine_ext/widgets/sprites_component.h"
#include "host/canvas/button.h"
#include "records/asset/enums.h"
#include "shared_ui/cards/card_large_view.h"
#include "shared_ui/cards/card_movie.h"

namespace velmorine {

// A card benefit: a voice line, photo or movie. Until it is unlocked, a cover explains how to unlock it.
class CardBookBenefitTabView : public View {
public:
    struct Param {
        WWWFile::DownloadPath benefitImagePath;
        std::string benefitName;
        BenefitType type = BenefitType::VOICE;
        bool isNew = false, isUnlock = false;
        bool isRelease = false;  // whether the benefit can be unlocked at all
        bool isPlay = false;     // whether the benefit's voice line is playing
        std::string releaseText;
    };
    void SetTabView(const Param& param);

    static void VisitFields(auto& visit) {
        using T = CardBookBenefitTabView;
        View::VisitFields(visit), visit("benefitImage", &T::benefitImage), visit("benefitName", &T::benefitName),
            visit("icon", &T::icon);
        visit("iconSprites", &T::iconSprites), visit("playing", &T::playingIndicator), visit("btnPlay", &T::btnPlay);
        visit("playMark", &T::playMark), visit("newIcon", &T::newIcon), visit("coverObj", &T::coverObj);
        visit("btnDetail", &T::btnDetail), visit("release", &T::release);
    }

private:
    Ref<host::RawImage> benefitImage;
    Ref<host::Text> benefitName, release;
    Ref<host::Image> icon;
    Ref<SpritesComponent> iconSprites;  // in order: voice line, photo, movie, playing voice line
    Ref<host::SceneObject> playingIndicator, playMark, newIcon, coverObj;
    Ref<host::Button> btnPlay, btnDetail;  // btnPlay views or plays the benefit; btnDetail offers to unlock it
    std::string shownImageUrl_;
};

class CardBookCardDetailView : public View {
public:
    // CardDetail is sent when the card itself is tapped. The other events carry the index of the tapped benefit.
    enum class EventType { CardDetail, BenefitDetail, BenefitPhoto, BenefitVoice, BenefitMovie };
    using Tabs = std::vector<CardBookBenefitTabView::Param>;
    struct Param {
        CardLargeView::Param cardLargeInfo;
        std::string nameReading, name, cardName;
        Tabs tabDatas;
    };
    void SetData(const Param& param);
    void RefreshList(const Tabs& tabDatas);
    void RefreshItemValue();  // updates the displayed ruby, sapphire and emerald balances
    void ShowLayout() { cardLarge->ShowEffect(); }
    void HideLayout() { cardLarge->HideEffect(); }
    velmorine::CardLargeView& CardLargeView() const { return *cardLarge; }

    static void VisitFields(auto& visit) {
        using T = CardBookCardDetailView;
        View::VisitFields(visit), visit("cardLarge", &T::cardLarge), visit("nameReading", &T::nameReading),
            visit("name", &T::name);
        visit("cardName", &T::cardName), visit("rubyText", &T::rubyText), visit("sapphireText", &T::sapphireText);
        visit("emeraldText", &T::emeraldText), visit("tabs", &T::tabs), visit("movie", &T::moviePlayer),
            visit("OnDetail", &T::OnDetail);
        visit("OnBenefitDetail", &T::OnBenefitDetail), visit("OnPlay", &T::OnPlay);
    }

private:
    void OnDetail() { DoEvent(EventType::CardDetail); }
    void OnBenefitDetail(CardBookBenefitTabView& tab) { RaiseEvent(EventType::BenefitDetail, tab); }
    void OnPlay(CardBookBenefitTabView& tab);
    void RaiseEvent(EventType event, const View& tab) { DoEvent(event, {.number = double(tab.object().tag)}); }

    Ref<velmorine::CardLargeView> cardLarge;
    Ref<host::Text> nameReading, name, rubyText, sapphireText, emeraldText;
    Ref<FlowTitle> cardName;
    std::vector<Ref<CardBookBenefitTabView>> tabs;  // unused tabs are hidden
    std::vector<BenefitType> benefitTypes_;         // benefit types of the visible tabs
    Ref<CardMovie> moviePlayer;
};

}
