#pragma once
#include "engine_ext/widgets/number_box.h"
#include "records/growth/card_growth.h"
#include "screens/cards/growth/card_growth_popup.h"

namespace velmorine {

// Shows how well one material card worked: good, perfect or super perfect.
class CardLevelupBonusView : public View {
public:
    struct Param {
        CardIntensifyType type{};
        std::string plusText;
    };
    void Refresh(const Param* param);  // `param` is null if this row has no material card
    void ResetPosition();              // places the text next to the image
    static void VisitFields(auto& visit) {
        using Self = CardLevelupBonusView;
        View::VisitFields(visit), visit("number", &Self::number, true), visit("numberColors", &Self::numberColors),
            visit("image", &Self::image);
        visit("imageSprits", &Self::imageSprits), visit("plus", &Self::plus), visit("plusColors", &Self::plusColors);
        visit("empty", &Self::empty, true), visit("flash", &Self::flash, true), visit("interval", &Self::interval);
    }

private:
    Ref<host::Text> number, plus;
    // `numberColors`: colours with and without a material card. `plusColors`: colours for perfect and super perfect.
    std::vector<host::Color> numberColors, plusColors;
    Ref<host::Image> image;
    Ref<SpritesComponent> imageSprits;    // indexed by CardIntensifyType
    Ref<host::SceneObject> empty, flash;  // `flash`: visible for perfect and super perfect
    float interval = 8;
};

// Animates a card's level-up, one material card at a time, and then shows the result.
class CardLevelupPopup : public CardGrowthPopup {
public:
    static constexpr auto layout = "Popup_Card_Levelup";
    struct CombineParam {  // card level before and after adding one material
        CardLevelView::Param levelParam;
        int beforeLevel = 0, afterLevel = 0;
    };
    struct Param : CardGrowthPopup::Param {
        CardLargeView::Param targetCardParam;
        CardLevelView::Param targetLevelParam;
        std::vector<CardLargeView::Param> materialParams;  // in reverse order: the last one is used first
        std::string header;
        // These two have one entry per material card, in order of use. They are filled in once the server has
        // responded.
        std::vector<CardLevelupBonusView::Param> bonusParams;
        std::vector<CombineParam> combineParams;
    };
    void RefreshResult(const CardLevelView::Param& levelParam, const CardAbilityView::Param& abilityParam,
                       bool isMaxLevel);

    void OnSkip();
    void OnHideMax() { max->SetActive(false); }
    static void VisitFields(auto& visit) {
        using Self = CardLevelupPopup;
        CardGrowthPopup::VisitFields(visit), visit("combineStartIndex", &Self::combineStartIndex);
        visit("resultStartIndex", &Self::resultStartIndex), visit("targetCard", &Self::targetCard);
        visit("targetLevel", &Self::targetLevel), visit("targetBonus", &Self::targetBonus);
        visit("arrow", &Self::arrow), visit("materials", &Self::materials), visit("header", &Self::header);
        visit("bonus", &Self::bonus), visit("combineToast", &Self::combineToast);
        visit("combineBeforeLevel", &Self::combineBeforeLevel), visit("combineAfterLevel", &Self::combineAfterLevel);
        visit("max", &Self::max), visit("maxLevel", &Self::maxLevel), visit("skip", &Self::skip);
        visit("OnSkip", &Self::OnSkip), visit("OnHideMax", &Self::OnHideMax);
    }

private:
    struct Material {  // a material card; later ones are drawn on top
        Ref<host::SceneObject> rectTransform;
        Ref<CardLargeView> card;
        static void VisitFields(auto& visit) {
            visit("rectTransform", &Material::rectTransform), visit("card", &Material::card);
        }
    };
    void OnPopupDidStart() override;
    // `eventIndex`: 0 when the first material is used, 1 for the second, and so on; 10 when the new stats appear.
    void OnEvent(int eventIndex) override;
    void UpdateBonus(const Param& param, int materialIndex);
    void UpdateCombine(const Param& param, int materialIndex);
    host::Routine OnTask(bool isMaxLevel, int resultIndex);

    // Indices of the first "combine" clip and the first "result" clip. Both kinds have one clip for each possible
    // number of materials.
    int combineStartIndex = 0, resultStartIndex = 10;
    int combinIndex = -1;  // index of the last material during the "combine" animation, otherwise -1
    Ref<CardLargeView> targetCard;
    Ref<CardLevelView> targetLevel;
    Ref<CardLevelupBonusView> targetBonus;
    Ref<host::SceneObject> arrow, combineToast, max;
    std::vector<Material> materials;
    Ref<host::Text> header;
    std::vector<Ref<CardLevelupBonusView>> bonus;
    Ref<NumberBox> combineBeforeLevel, combineAfterLevel, maxLevel;
    Ref<ExpandButton> skip;
};

}
