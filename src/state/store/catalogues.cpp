/*
 * Builds the products of the store tabs and finds the offers and groups among them. Products and
 * offers with an image register it for download in their constructors. Diamond products look up
 * their offers by code on each call instead of keeping pointers, and the offers found at two times
 * show whether the tab is out of date.
 */
#include "state/store/catalogues.h"

#include "masterdata/tables/extra_resources.h"

#include <algorithm>

namespace velmorine {

using Paths = AssetPathControl;

HeadphoneProduct::HeadphoneProduct(const HeadphoneStoreData& data) : StoreProduct(data) {
    AssetControl::AddDownloadPath(ProductImagePath());
}
WWWFile::DownloadPath HeadphoneProduct::ProductImagePath() const {
    return StoreImagePath(data, Paths::PATH_FOLDER_IMAGE_STORE_HEADPHONE);
}

const std::string& RhythmPointProduct::Desc() const {
    // The function returns a reference, so the empty text has to outlive the call.
    static const std::string noText;
    return data.storeDesc ? LocaleControl::GetString(*data.storeDesc) : noText;
}

DiamondEvent::DiamondEvent(const DiamondStoreEventData& data) : data(data) {
    AssetControl::AddDownloadPath(ProductImagePath());
}
WWWFile::DownloadPath DiamondEvent::ProductImagePath() const {
    return StoreImagePath(data, Paths::PATH_FOLDER_IMAGE_STORE_DIAMOND_EVENT);
}

std::vector<DiamondEvent*> DiamondStoreEventDataWrapper::FindWithDiamondCode(int16_t diamondCode) {
    std::vector<DiamondEvent*> events;
    // A negative code matches nothing, even if an offer has the same negative code.
    for (DiamondEvent& event : Map())
        if (diamondCode >= 0 && event.DiamondStoreCode() == diamondCode) events.push_back(&event);
    return events;
}

DiamondProduct::DiamondProduct(const DiamondStoreData& data) : StoreProduct(data) {
    AssetControl::AddDownloadPath(ProductImagePath());
}
WWWFile::DownloadPath DiamondProduct::ProductImagePath() const {
    return StoreImagePath(data, Paths::PATH_FOLDER_IMAGE_STORE_DIAMOND);
}
DiamondEvent* DiamondProduct::FindActiveEvent(DateTime now) const {
    // A free product counts as claimed without a current offer, so it is checked against the
    // offer's exact term; a paid one uses the display term. Table order decides between several
    // matches.
    for (DiamondEvent* event : Events())
        if (Price() > 0 ? event->IsValid(now) : event->IsFreeNow(now)) return event;
    return nullptr;
}

bool DiamondStoreDataWrapper::IsUpdateDisplayList() {
    if (!TimeControl::IsSynced()) return false;
    return TableView::IsUpdateDisplayList() ||
           std::ranges::any_of(DisplayList(), [now = TimeControl::CurrentTime()](const DiamondProduct* product) {
               // The pointers differ if an offer has started, ended or given way to another since
               // the last update. Both calls read the current PaymentCount, so a purchase alone
               // makes no difference here.
               return product->FindActiveEvent(now) != product->FindActiveEvent(LastUpdateTime());
           });
}

CardPackProduct::CardPackProduct(const CardStoreData& data) : StoreProduct(data) {
    AssetControl::AddDownloadPath(ProductImagePath());
}
WWWFile::DownloadPath CardPackProduct::GetIconPath() const { return ExtraResourceDataWrapper::GetPath(data.icon); }
WWWFile::DownloadPath CardPackProduct::ProductImagePath() const {
    return StoreImagePath(data, Paths::PATH_FOLDER_IMAGE_STORE_CARD);
}

std::map<int, std::vector<CardPackProduct*>> CardStoreDataWrapper::GroupItemList() {
    std::map<int, std::vector<CardPackProduct*>> groups;
    for (CardPackProduct* pack : DisplayList()) groups[pack->GroupNumber()].push_back(pack);
    return groups;
}

std::vector<CardPackProduct*> CardStoreDataWrapper::GetGroupIndexForList(size_t position) {
    const auto groups = GroupItemList();
    // Positions follow ascending group numbers: with groups 2, 5 and 9, position 1 returns the
    // packs of group 5. A position past the end gives an empty list.
    return position < groups.size() ? std::next(groups.begin(), position)->second : std::vector<CardPackProduct*>();
}

}
