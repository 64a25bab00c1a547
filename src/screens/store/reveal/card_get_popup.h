#pragma once
#include "screens/store/reveal/appear_card_unit_view.h"
#include "screens/store/reveal/open_card_pack_view.h"
#include "shell/popup/popup.h"

namespace velmorine {

// Cards that the player has just been given: first the closed pack, if they came in one, then page by page, each face
// down until he turns it.
class CardGetPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Card_Get";
    enum class PackType { Sheet, Normal, Premium };
    enum class EventType { Equip, AD };
    struct Param : Popup::Param {  // btnOkText is for the last page
        std::string skipText, touchPackText, touchCardText, btnNextText, btnEquipText, btnInfoText;
        ItemCategory itemType = ItemCategory::None;
        int itemSpriteIndex = -1;  // of the pack; below 0: there is none
        std::vector<AppearCardUnitView::Param> unitParams;
        bool isAutoEquip = false, isTutorial = false;
        bool isGacha = false;  // it follows the opening, whose music ends with it
        WWWFile::DownloadPath voiceURI;
        std::function<void()> callback;  // for the opening, see GachaPopup
        std::string adText;
        bool isAd = false;
        bool hasMore = false;  // packs: whoever skips this one skips them all
    };
    struct Result : Popup::Result {
        bool skipsAll = false;
    };

    // A page: the places of so many cards, in the order in which they come.
    struct Layout : host::Component {
        float touchY = 0, interval = 0.1f;  // where the hint stands; seconds between two cards
        std::vector<Ref<host::SceneObject>> rectTransforms;
        static void Fields(auto& f) {
            Component::Fields(f), f("touchY", &Layout::touchY), f("interval", &Layout::interval);
            f("rectTransforms", &Layout::rectTransforms);
        }
    };

    void OnNext(bool isPlaySound);  // opens the pack, shows the next page, or ends
    void OnSkip(), OnInfo(), OnEquip(), OnClickedAD();
    void OnBack() override;
    void OnEvent();  // of a special scene: now the card is seen

    static void Fields(auto& f) {
        using T = CardGetPopup;
        Popup::Fields(f), f("background", &T::background), f("backgroundSprites", &T::backgroundSprites);
        f("packNormal", &T::packNormal), f("packPremium", &T::packPremium), f("bufferBase", &T::bufferBase);
        f("buffers", &T::buffers), f("layouts", &T::layouts), f("touch", &T::touch), f("btnSkip", &T::btnSkip);
        f("btnInfo", &T::btnInfo), f("btnEquip", &T::btnEquip), f("btnAd", &T::btnAd), f("flash", &T::flash);
        f("specialCard", &T::specialCard), f("specialAnimR", &T::specialAnimR), f("specialAnimS", &T::specialAnimS);
        f("specialR", &T::specialR), f("specialS", &T::specialS), f("shuffleCount", &T::shuffleCount);
        f("OnSkip", &T::OnSkip), f("OnInfo", &T::OnInfo), f("OnEquip", &T::OnEquip);
        f("OnClickedAD", &T::OnClickedAD), f("OnEvent", &T::OnEvent);
    }

private:
    void OnPopupDidStart() override;
    void OnClose() override;
    bool OnClickOverride(host::SceneObject* clicked) override;
    OpenCardPackView* Pack() const;  // null for cards without one
    void OpenPack();
    void HideAll();
    void ShowCardAppearLayout(int index);
    void CompleteLayout();
    void OnTouched(PopupSoundType sound, AppearCardUnitView& card);
    host::Routine OnTask();
    host::Routine OnSpecialTask(Ref<AppearCardUnitView> card, Ref<host::Clips> anim, Ref<host::SceneObject> scene);
    void OnVoice();

    Ref<host::Image> background;
    Ref<SpritesComponent> backgroundSprites;  // by PackType
    Ref<OpenCardPackView> packNormal, packPremium;
    Ref<host::SceneObject> bufferBase;             // holds the cards that no page shows
    std::vector<Ref<AppearCardUnitView>> buffers;  // for the places of any page, by their numbers
    std::vector<Ref<Layout>> layouts;              // of 1 card, of 2 and so on
    Ref<host::Text> touch;
    Ref<ExpandButton> btnSkip, btnInfo, btnEquip, btnAd;
    Ref<host::Clips> flash;  // light that covers a change
    Ref<CardLargeView> specialCard;
    Ref<host::Clips> specialAnimR, specialAnimS;
    Ref<host::SceneObject> specialR, specialS;
    int shuffleCount = 5;

    std::vector<AppearCardUnitView*> Cards() const;  // of the page
    PackType packType = PackType::Sheet;
    int currentIndex = 0, maxCount = 0;  // cards that had their page, and all
    Ref<Layout> selectedLayout;
    Ref<host::Job> page_;
    Ref<AppearCardUnitView> special_;
    bool isInfo = false;
};

}
