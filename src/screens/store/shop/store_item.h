#pragma once
#include "engine_ext/remote/download_path.h"
#include "engine_ext/widgets/sprites_component.h"
#include "host/canvas/text.h"
#include "records/enums.h"
#include "shell/view.h"

namespace velmorine {

enum class StoreTab;

// IDs of two texts that each contain the code of a web page: card details and drop rates.
constexpr int cardDetailsPageTextId = 39990003, dropRatesPageTextId = 39990004;

class StoreItem : public View {
public:
    struct Param {
        StoreTab tab{};  // determines the image shown if the product's own is unavailable
        WWWFile::DownloadPath itemPath;
        std::string name, bonus;  // `bonus` describes extra items
        std::string price;
        ItemCategory paymentType = ItemCategory::None;  // None if free or sold for real money
        bool isForMoney = false;                        // shown with a lock, because real money isn't accepted
        int iconIndex = 0, effectIndex = 0;             // tag and light effect; 0 for none
        int backgroundType = 0;
        WWWFile::DownloadPath iconPath;  // replaces the icon of the currency
    };
    void Refresh(const Param& param);
    void SetOnClickListener(std::function<void()> listener) { onClick_ = std::move(listener); }
    static void VisitFields(auto& visit) {
        using Self = StoreItem;
        View::VisitFields(visit), visit("rawImageBox", &Self::rawImageBox), visit("drawing", &Self::placeholderImage);
        visit("drawings", &Self::placeholderSprites), visit("name", &Self::name, true),
            visit("bonus", &Self::bonus, true);
        visit("textPrice", &Self::textPrice, true), visit("priceIcon", &Self::priceIcon, true);
        visit("priceSprites", &Self::priceSprites, true), visit("itemIcon", &Self::itemIcon, true);
        visit("tagBase", &Self::tagBase, true), visit("icon", &Self::icon, true);
        visit("effects", &Self::effects, true), visit("backgroundImage", &Self::backgroundImage, true);
        visit("backgroundSprites", &Self::backgroundSprites, true), visit("OnBuy", &Self::OnBuy);
    }

private:
    void OnBuy() {
        if (const auto listener = onClick_) listener();
    }
    std::function<void()> onClick_;
    Ref<host::RawImage> rawImageBox, itemIcon;
    Ref<host::Image> placeholderImage;
    Ref<SpritesComponent> placeholderSprites;  // indexed by StoreTab
    Ref<host::Text> name, bonus, textPrice, icon;
    Ref<host::SceneObject> tagBase;
    Ref<host::Image> priceIcon, backgroundImage;
    Ref<SpritesComponent> priceSprites;  // diamond, rhythm point, ruby, and a lock for real money
    Ref<SpritesComponent> backgroundSprites;
    std::vector<Ref<host::SceneObject>> effects;  // `effectIndex` 1 shows the first effect, 0 shows none
};

// Returns the index of a currency's sprite: 0 for diamonds, 1 for rhythm points, 2 for rubies, or -1 for anything else.
int GetCurrencySpriteIndex(ItemCategory paymentType);

}
