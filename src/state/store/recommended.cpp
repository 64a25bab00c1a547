#include "state/store/recommended.h"

#include "basic/version_control.h"
#include "foundation/file/file_control.h"
#include "state/store/store_control.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <stdexcept>

namespace velmorine {

Recommended::Recommended(const RecommendStoreData& data)
    : StoreProduct(data), PackageItems(PackageItem::Read(data.packageItem)) {
    if (data.isPayCash && data.targetDevice != VersionControl::TargetDevice)
        throw std::invalid_argument("only sold on other devices");
    AssetControl::AddDownloadPath(ProductImagePath()), AssetControl::AddDownloadPath(ProductSmallImagePath());
}

WWWFile::DownloadPath Recommended::ProductImagePath() const {
    return StorePicture(data, AssetPathControl::PATH_FOLDER_IMAGE_STORE_RECOMMNEND, "_l");
}
WWWFile::DownloadPath Recommended::ProductSmallImagePath() const {
    using Paths = AssetPathControl;
    return Paths::ToImagePath(
        Paths::OfLanguage(data.productSmallImageKR, data.productSmallImageJP, data.productSmallImageUS),
        Paths::PATH_FOLDER_IMAGE_STORE_RECOMMNEND, std::to_string(data.code),
        Paths::LanguageSuffix() + std::string("_s"));
}

Recommended* RecommendStoreDataWrapper::GetDataWithGroup(int16_t group) {
    const auto found = std::ranges::find(Map(), group, &Recommended::ProductGroup);
    return found == Map().end() ? nullptr : &*found;
}

std::vector<int16_t> RecommendStoreDataWrapper::getmember() {
    std::vector<int16_t> codes;
    for (const Recommended& each : Map())
        if (each.IsMembership()) codes.push_back(each.Code());
    return codes;
}

std::vector<Recommended*> RecommendStoreDataWrapper::HideList() {
    std::vector<Recommended*> hidden;
    for (Recommended& each : Map())
        if (!each.IsDisplayed(ListedAt())) hidden.push_back(&each);
    return hidden;
}

// The prices that the player has seen, keyed by product code.
static nlohmann::json Seen() {
    const std::string path = AssetPathControl::STORE_CACHE_PATH;
    const auto text = FileControl::Exists(path) ? FileControl::ReadAllText(path) : std::nullopt;
    auto seen = nlohmann::json::parse(text.value_or(""), nullptr, false);
    return seen.is_object() ? seen : nlohmann::json::object();
}

void RecommendStoreDataWrapper::Open() {
    TableView::Open();
    CheckNewMark();
}

void RecommendStoreDataWrapper::CheckNewMark() {
    UpdateDisplayList();
    if (DisplayList().empty()) return;
    const nlohmann::json seen = Seen();
    bool isAnyNew = false;
    for (Recommended* each : DisplayList()) {
        const auto price = seen.find(std::to_string(each->Code()));
        const bool isNew = price == seen.end() || *price != each->Price();
        each->IsNewMark |= isNew, isAnyNew |= isNew;
    }
    StoreControl::IsNewMark.Set(isAnyNew);
}

void RecommendStoreDataWrapper::HideNewMark() {
    for (Recommended& each : Map()) each.IsNewMark = false;
    if (IsOpened()) StoreControl::IsNewMark.Set(false);
}

void RecommendStoreDataWrapper::SaveSeen() {
    auto seen = nlohmann::json::object();
    for (const Recommended* each : DisplayList()) seen[std::to_string(each->Code())] = each->Price();
    if (IsOpened()) FileControl::WriteAllText(AssetPathControl::STORE_CACHE_PATH, seen.dump());
}

}
