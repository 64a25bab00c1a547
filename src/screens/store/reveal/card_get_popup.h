#pragma once
#include "screens/store/reveal/appear_card_unit_view.h"
#include "screens/store/reveal/open_card_pack_view.h"
#include "shell/popup/popup.h"

namespace velmorine {

// Reveals newly received cards, page by page. If they are shown as a pack, the player opens the pack first.
class CardGetPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Card_Get";
    enum class PackType { Sheet, Normal, Premium };
    enum class EventType { Equip, AD };
    // The OK button is labelled `btnOkText` on the last page, and `btnNextText` on all others.
    struct Param : Popup::Param {
        std::string skipText, touchPackText, touchCardText, btnNextText, btnEquipText, btnInfoText;
        ItemCategory itemType = ItemCategory::None;
        int itemSpriteIndex = -1;  // sprite of the closed pack; negative to show the cards without a pack
        std::vector<AppearCardUnitView::Param> unitParams;
        bool isAutoEquip = false, isTutorial = false;
        bool isGacha = false;  // set by GachaPopup; closing this popup then stops the opening music
        WWWFile::DownloadPath voiceURI;
        std::function<void()> callback;  // called by GachaPopup when this popup closes
        std::string adText;
        bool isAd = false;
        bool hasMorePacks = false;  // whether more packs follow; the player can then skip them all
    };
    struct Result : Popup::Result {
        bool skipsAllPacks = false;
    };

    // The positions of the cards on a page. There is one layout for each number of cards.
    struct Layout : host::Component {
        float touchY = 0, interval = 0.1f;  // y position of the touch hint; seconds until the next card appears
        std::vector<Ref<host::SceneObject>> rectTransforms;
        static void VisitFields(auto& visit) {
            Component::VisitFields(visit), visit("touchY", &Layout::touchY), visit("interval", &Layout::interval);
            visit("rectTransforms", &Layout::rectTransforms);
        }
    };

    void OnNext(bool isPlaySound);  // opens the pack, shows the next page or closes the popup
    void OnSkip(), OnInfo(), OnEquip(), OnClickedAD();
    void OnBack() override;
    void OnEvent();  // called by the animation clips for S and R cards, to show the card

    static void VisitFields(auto& visit) {
        using Self = CardGetPopup;
        Popup::VisitFields(visit), visit("background", &Self::background),
            visit("backgroundSprites", &Self::backgroundSprites);
        visit("packNormal", &Self::packNormal), visit("packPremium", &Self::packPremium);
        visit("bufferBase", &Self::bufferBase), visit("buffers", &Self::buffers), visit("layouts", &Self::layouts);
        visit("touch", &Self::touch), visit("btnSkip", &Self::btnSkip), visit("btnInfo", &Self::btnInfo);
        visit("btnEquip", &Self::btnEquip), visit("btnAd", &Self::btnAd), visit("flash", &Self::flash);
        visit("specialCard", &Self::specialCard), visit("specialAnimR", &Self::specialAnimR);
        visit("specialAnimS", &Self::specialAnimS), visit("specialR", &Self::specialR);
        visit("specialS", &Self::specialS), visit("shuffleCount", &Self::shuffleCount), visit("OnSkip", &Self::OnSkip);
        visit("OnInfo", &Self::OnInfo), visit("OnEquip", &Self::OnEquip), visit("OnClickedAD", &Self::OnClickedAD);
        visit("OnEvent", &Self::OnEvent);
    }

private:
    void OnPopupDidStart() override;
    void OnClose() override;
    bool OnClickOverride(host::SceneObject* clicked) override;
    OpenCardPackView* CurrentPack() const;  // null if the cards aren't shown as a pack
    void OpenPack();
    void HideAll();
    void ShowCardAppearLayout(int layoutIndex);
    void CompleteLayout();
    void OnTouched(PopupSoundType sound, AppearCardUnitView& card);
    host::Routine OnTask();
    host::Routine OnSpecialTask(Ref<AppearCardUnitView> card, Ref<host::Clips> anim,
                                Ref<host::SceneObject> specialScene);
    void OnVoice();

    Ref<host::Image> background;
    Ref<SpritesComponent> backgroundSprites;  // indexed by PackType
    Ref<OpenCardPackView> packNormal, packPremium;
    Ref<host::SceneObject> bufferBase;             // parent of cards that aren't on the current page
    std::vector<Ref<AppearCardUnitView>> buffers;  // card views, reused on every page
    std::vector<Ref<Layout>> layouts;              // one per number of cards, starting at 1
    Ref<host::Text> touch;
    Ref<ExpandButton> btnSkip, btnInfo, btnEquip, btnAd;
    Ref<host::Clips> flash;  // a white flash that hides transitions
    Ref<CardLargeView> specialCard;
    Ref<host::Clips> specialAnimR, specialAnimS;
    Ref<host::SceneObject> specialR, specialS;
    int shuffleCount = 5;

    std::vector<AppearCardUnitView*> CurrentCards() const;  // the cards on the current page
    PackType packType = PackType::Sheet;
    int currentIndex = 0, maxCount = 0;  // number of cards up to and including this page; total number of cards
    Ref<Layout> selectedLayout;
    Ref<host::Job> pageRoutine_;
    Ref<AppearCardUnitView> touchedSpecialCard_;
    bool isInfo = false;
};

}
