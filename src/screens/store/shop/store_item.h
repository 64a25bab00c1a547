#pragma once
#include "engine_ext/remote/download_path.h"
#include "engine_ext/widgets/sprites_component.h"
#include "host/canvas/text.h"
#include "records/enums.h"
#include "shell/view.h"

namespace velmorine {

enum class StoreTab;

// A product on its stand: its picture, what there is in it, and its price.
class StoreItem : public View {
public:
    struct Param {
        StoreTab tab{};  // whose drawing stands for a missing picture
        WWWFile::DownloadPath itemPath;
        std::string name, bonus;  // bonus: what comes on top
        std::string price;
        ItemCategory paymentType = ItemCategory::None;  // none: real money
        bool isForMoney = false;                        // which nobody takes here
        int iconIndex = 0, effectIndex = 0;             // its tag, and its light; 0: none
        int backgroundType = 0;                         // on which ground: what it is, or whether it costs real money
        WWWFile::DownloadPath iconPath;                 // of what it costs, in place of the currency's drawing
    };
    void Refresh(const Param& param);
    void SetOnClickListener(std::function<void()> listener) { onClick_ = std::move(listener); }
    static void Fields(auto& f) {
        using T = StoreItem;
        View::Fields(f), f("rawImageBox", &T::rawImageBox), f("drawing", &T::drawing);
        f("drawings", &T::drawings), f("name", &T::name, true);
        f("bonus", &T::bonus, true), f("textPrice", &T::textPrice, true), f("priceIcon", &T::priceIcon, true);
        f("priceSprites", &T::priceSprites, true), f("itemIcon", &T::itemIcon, true);
        f("tagBase", &T::tagBase, true);
        f("icon", &T::icon, true);
        f("effects", &T::effects, true);
        f("backgroundImage", &T::backgroundImage, true), f("backgroundSprites", &T::backgroundSprites, true);
        f("OnBuy", &T::OnBuy);
    }

private:
    void OnBuy() {
        if (const auto listener = onClick_) listener();
    }
    std::function<void()> onClick_;
    Ref<host::RawImage> rawImageBox, itemIcon;
    Ref<host::Image> drawing;
    Ref<SpritesComponent> drawings;  // by StoreTab
    Ref<host::Text> name, bonus, textPrice, icon;
    Ref<host::SceneObject> tagBase;
    Ref<host::Image> priceIcon, backgroundImage;
    Ref<SpritesComponent> priceSprites;  // diamond, rhythm point, ruby, and what can't be bought
    Ref<SpritesComponent> backgroundSprites;
    std::vector<Ref<host::SceneObject>> effects;  // the first is effect 1
};

// The sprite's place in a list of the currencies that a price can have; -1 for real money.
int CurrencyOf(ItemCategory paymentType);

}
