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
        using Self = CardBookBenefitTabView;
        View::VisitFields(visit), visit("benefitImage", &Self::benefitImage), visit("benefitName", &Self::benefitName),
            visit("icon", &Self::icon);
        visit("iconSprites", &Self::iconSprites), visit("playing", &Self::playingIndicator);
        visit("btnPlay", &Self::btnPlay), visit("playMark", &Self::playMark), visit("newIcon", &Self::newIcon);
        visit("coverObj", &Self::coverObj), visit("btnDetail", &Self::btnDetail), visit("release", &Self::release);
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
    using TabParams = std::vector<CardBookBenefitTabView::Param>;
    struct Param {
        CardLargeView::Param cardLargeInfo;
        std::string nameReading, name, cardName;
        TabParams tabDatas;
    };
    void SetData(const Param& param);
    void RefreshList(const TabParams& tabDatas);
    void RefreshItemValue();  // updates the displayed ruby, sapphire and emerald balances
    void ShowLayout() { cardLarge->ShowEffect(); }
    void HideLayout() { cardLarge->HideEffect(); }
    velmorine::CardLargeView& CardLargeView() const { return *cardLarge; }

    static void VisitFields(auto& visit) {
        using Self = CardBookCardDetailView;
        View::VisitFields(visit), visit("cardLarge", &Self::cardLarge), visit("nameReading", &Self::nameReading),
            visit("name", &Self::name);
        visit("cardName", &Self::cardName), visit("rubyText", &Self::rubyText);
        visit("sapphireText", &Self::sapphireText), visit("emeraldText", &Self::emeraldText);
        visit("tabs", &Self::tabs), visit("movie", &Self::moviePlayer), visit("OnDetail", &Self::OnDetail);
        visit("OnBenefitDetail", &Self::OnBenefitDetail), visit("OnPlay", &Self::OnPlay);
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
