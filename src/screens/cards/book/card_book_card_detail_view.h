#pragma once
#include "engine_ext/widgets/flow_title.h"
#include "engine_ext/widgets/sprites_component.h"
#include "host/canvas/button.h"
#include "records/asset/enums.h"
#include "shared_ui/cards/card_large_view.h"
#include "shared_ui/cards/card_movie.h"

namespace velmorine {

// A card benefit: a voice line, photo or movie. Until it is unlocked, a cover shows how to unlock it.
class CardBookBenefitTabView : public View {
public:
    struct Param {
        WWWFile::DownloadPath benefitImagePath;
        std::string benefitName;
        BenefitType type = BenefitType::VOICE;
        bool isNew = false, isUnlock = false;
        bool isRelease = false;  // whether the benefit can be unlocked
        bool isPlay = false;     // whether the benefit's voice line is playing
        std::string releaseText;
    };
    void SetTabView(const Param& param);

    static void Fields(auto& field) {
        using T = CardBookBenefitTabView;
        View::Fields(field), field("benefitImage", &T::benefitImage), field("benefitName", &T::benefitName),
            field("icon", &T::icon);
        field("iconSprites", &T::iconSprites), field("playing", &T::playing), field("btnPlay", &T::btnPlay);
        field("playMark", &T::playMark), field("newIcon", &T::newIcon), field("coverObj", &T::coverObj);
        field("btnDetail", &T::btnDetail), field("release", &T::release);
    }

private:
    Ref<host::RawImage> benefitImage;
    Ref<host::Text> benefitName, release;
    Ref<host::Image> icon;
    Ref<SpritesComponent> iconSprites;  // icons for a voice line, photo, movie, and playing voice line
    Ref<host::SceneObject> playing, playMark, newIcon, coverObj;
    Ref<host::Button> btnPlay, btnDetail;  // btnPlay views or plays the benefit; btnDetail unlocks it
    std::string shownImageUrl_;
};

class CardBookCardDetailView : public View {
public:
    // CardDetail: the card itself was tapped. The other events carry the index of the tapped benefit.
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

    static void Fields(auto& field) {
        using T = CardBookCardDetailView;
        View::Fields(field), field("cardLarge", &T::cardLarge), field("nameReading", &T::nameReading),
            field("name", &T::name);
        field("cardName", &T::cardName), field("rubyText", &T::rubyText), field("sapphireText", &T::sapphireText);
        field("emeraldText", &T::emeraldText), field("tabs", &T::tabs), field("movie", &T::movie),
            field("OnDetail", &T::OnDetail);
        field("OnBenefitDetail", &T::OnBenefitDetail), field("OnPlay", &T::OnPlay);
    }

private:
    void OnDetail() { DoEvent(EventType::CardDetail); }
    void OnBenefitDetail(CardBookBenefitTabView& tab) { RaiseEvent(EventType::BenefitDetail, tab); }
    void OnPlay(CardBookBenefitTabView& tab);
    void RaiseEvent(EventType event, const View& tab) { DoEvent(event, {.number = double(tab.object().tag)}); }

    Ref<velmorine::CardLargeView> cardLarge;
    Ref<host::Text> nameReading, name, rubyText, sapphireText, emeraldText;
    Ref<FlowTitle> cardName;
    std::vector<Ref<CardBookBenefitTabView>> tabs;  // one per possible benefit; unused tabs are hidden
    std::vector<BenefitType> types_;                // benefit types of the visible tabs
    Ref<CardMovie> movie;
};

}
