#pragma once
#include "engine_ext/remote/download_path.h"
#include "host/canvas/button.h"
#include "host/canvas/image.h"
#include "host/canvas/list.h"
#include "host/canvas/text.h"
#include "shell/view.h"

#include <optional>

namespace velmorine {

// A card in the card book, showing how many of its benefits are unlocked.
class CardAlbumCellView : public View {
public:
    struct Param {
        WWWFile::DownloadPath cardImagePath;
        int value = 0, valueMax = 0;
        bool isNew = false;   // the card has an unlocked benefit that the player hasn't viewed yet
        bool isLock = false;  // the player has never owned the card
    };
    using OnClick = std::function<void(int index)>;
    void SetData(const Param& param, OnClick onClick);
    host::Button& Button() const { return *button; }

    static void VisitFields(auto& visit) {
        using Self = CardAlbumCellView;
        View::VisitFields(visit), visit("button", &Self::button), visit("cardRawImage", &Self::cardRawImage),
            visit("valueText", &Self::valueText);
        visit("valueMaxText", &Self::valueMaxText), visit("newIcon", &Self::newIcon);
        visit("lockObject", &Self::lockObject), visit("OnTap", &Self::OnTap);
    }

private:
    void OnTap() { onClick_(object().tag); }
    Ref<host::Button> button;
    Ref<host::RawImage> cardRawImage;
    Ref<host::Text> valueText, valueMaxText;
    Ref<host::SceneObject> newIcon, lockObject;
    std::string shownImageUrl_;
    OnClick onClick_;
};

class CardBookCardListView : public View {
public:
    enum class EventType { CardDetail };  // CardDetail carries the index of the clicked card
    using CardChangedDelegate = std::function<std::optional<CardAlbumCellView::Param>(int index)>;
    void SetSlot(int cardCount, CardChangedDelegate getCardParam);  // lists `cardCount` cards and scrolls to the first
    void Refresh() { scroller->Refresh(); }

    static void VisitFields(auto& visit) {
        using Self = CardBookCardListView;
        View::VisitFields(visit), visit("scroller", &Self::scroller);
    }

private:
    void OnCard(int index) { DoEvent(EventType::CardDetail, {.number = double(index)}); }
    Ref<host::List> scroller;
};

}
