#pragma once
#include "engine_ext/widgets/number_box.h"
#include "records/growth/card_growth.h"
#include "screens/cards/growth/card_growth_popup.h"

namespace velmorine {

// How well a material went into the card.
class CardLevelupBonusView : public View {
public:
    struct Param {
        CardIntensifyType type{};
        std::string plusText;
    };
    void Refresh(const Param* param);  // null: there was none
    void ResetPosition();              // puts the text behind the picture
    static void Fields(auto& f) {
        using T = CardLevelupBonusView;
        View::Fields(f), f("number", &T::number, true), f("numberColors", &T::numberColors), f("image", &T::image);
        f("imageSprits", &T::imageSprits), f("plus", &T::plus), f("plusColors", &T::plusColors);
        f("empty", &T::empty, true), f("flash", &T::flash, true), f("interval", &T::interval);
    }

private:
    Ref<host::Text> number, plus;
    std::vector<host::Color> numberColors, plusColors;  // with and without a material; by luck
    Ref<host::Image> image;
    Ref<SpritesComponent> imageSprits;    // by CardIntensifyType
    Ref<host::SceneObject> empty, flash;  // flash: of a lucky one
    float interval = 8;
};

// A card takes in its materials, one after the other, and shows what has become of it.
class CardLevelupPopup : public CardGrowthPopup {
public:
    static constexpr auto layout = "Popup_Card_Levelup";
    struct CombineParam {  // after one of the materials
        CardLevelView::Param levelParam;
        int beforeLevel = 0, afterLevel = 0;
    };
    struct Param : CardGrowthPopup::Param {
        CardLargeView::Param targetCardParam;
        CardLevelView::Param targetLevelParam;
        std::vector<CardLargeView::Param> materialParams;  // the last one goes first
        std::string header;
        std::vector<CardLevelupBonusView::Param> bonusParams;  // these are known with the result
        std::vector<CombineParam> combineParams;
    };
    void RefreshResult(const CardLevelView::Param& levelParam, const CardAbilityView::Param& abilityParam,
                       bool isMaxLevel);

    void OnSkip();
    void OnHideMax() { max->SetActive(false); }
    static void Fields(auto& f) {
        using T = CardLevelupPopup;
        CardGrowthPopup::Fields(f), f("combineStartIndex", &T::combineStartIndex);
        f("resultStartIndex", &T::resultStartIndex), f("targetCard", &T::targetCard);
        f("targetLevel", &T::targetLevel), f("targetBonus", &T::targetBonus), f("arrow", &T::arrow);
        f("materials", &T::materials), f("header", &T::header), f("bonus", &T::bonus);
        f("combineToast", &T::combineToast), f("combineBeforeLevel", &T::combineBeforeLevel);
        f("combineAfterLevel", &T::combineAfterLevel), f("max", &T::max), f("maxLevel", &T::maxLevel);
        f("skip", &T::skip), f("OnSkip", &T::OnSkip), f("OnHideMax", &T::OnHideMax);
    }

private:
    struct Material {  // lies above those before it
        Ref<host::SceneObject> rectTransform;
        Ref<CardLargeView> card;
        static void Fields(auto& f) { f("rectTransform", &Material::rectTransform), f("card", &Material::card); }
    };
    void OnPopupDidStart() override;
    void OnEvent(int index) override;  // that material has arrived; above 9: the result has
    void UpdateBonus(const Param& param, int index);
    void UpdateCombine(const Param& param, int index);
    host::Routine OnTask(bool isMaxLevel, int resultIndex);

    int combineStartIndex = 0, resultStartIndex = 10;  // of the clips, by how many materials or results there are
    int combinIndex = -1;                              // the last material, while they are taken in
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
