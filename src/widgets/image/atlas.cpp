/*
 * Keeps one atlas per folder name and finds its images by name. The constructor only records the
 * names that the folder lists; an image is loaded when GetSprite() or First() first returns it.
 * Lookups, lists and changes go to the atlas at the end of the replacement chain, whereas
 * Release() acts on the atlas itself.
 */
#include "widgets/image/atlas.h"

#include "foundation/log.h"
#include "foundation/text/lower.h"
#include "foundation/text/split.h"
#include "host/draw/art.h"

namespace velmorine {

using host::Rect, host::Vec2;

static char SpaceToUnderscore(char character) { return character == ' ' ? '_' : character; }

// Names that differ only in spaces and underscores count as equal, so the map holds one entry for
// both.
bool UIAtlas::Before::operator()(std::string_view a, std::string_view b) const {
    return std::ranges::lexicographical_compare(a, b, {}, SpaceToUnderscore, SpaceToUnderscore);
}

UIAtlas& UIAtlas::FromFolder(std::string_view folder) {
    static std::map<std::string, UIAtlas, std::less<>> atlases;
    auto found = atlases.find(folder);
    if (found == atlases.end()) found = atlases.emplace(folder, UIAtlas(folder)).first;
    return found->second;
}

UIAtlas::UIAtlas(std::string_view folder) : folder_(folder.empty() ? "" : std::string(folder) + "/") {
    for (auto& path : host::ListArtNames(folder)) {
        // For the folder "icons", folder_ has 6 characters and "icons/gem" becomes "gem".
        const std::string name = path.substr(folder_.size());
        sprites_.emplace(name, Sprite{name, {}});
    }
}

UIAtlas::Sprite* UIAtlas::LoadSprite(Sprite& sprite) const {
    // A null texture means not loaded yet, or released. The path uses the stored name, since the
    // caller's spelling may have spaces where the file has underscores.
    if (!sprite.picture.texture) sprite.picture = host::GetArt(folder_ + sprite.name);
    return &sprite;
}

UIAtlas::Sprite* UIAtlas::GetSprite(std::string_view name) {
    if (name.empty()) return Log("Expected a valid name, found nothing"), nullptr;
    UIAtlas& atlas = ReplacementOrSelf();
    if (auto found = atlas.sprites_.find(name); found != atlas.sprites_.end()) return atlas.LoadSprite(found->second);
    if (!atlas.folder_.empty()) return nullptr;
    const host::Sprite& picture = host::GetArt(name);  // the atlas "" has no image list, so load by name
    // Add() stores the image, so that the next lookup finds it in the map. Failed lookups aren't
    // remembered.
    return picture.texture ? &atlas.Add(name, picture) : nullptr;
}

UIAtlas::Sprite* UIAtlas::First() {
    UIAtlas& atlas = ReplacementOrSelf();
    return atlas.sprites_.empty() || atlas.folder_.empty() ? nullptr : atlas.LoadSprite(atlas.sprites_.begin()->second);
}

std::vector<std::string> UIAtlas::GetListOfSprites(std::string_view searchText) {
    const std::string lowerSearchText = ToLower(searchText);
    const auto words = Split(lowerSearchText, " ");
    std::vector<std::string> names;
    for (auto& [name, sprite] : ReplacementOrSelf().sprites_) {
        const std::string lowerName = ToLower(name);
        // "gold coin" returns only "Gold_Coin" if that exists, dropping matches collected so far.
        // Otherwise "coin_gold_big" matches too, because the words may be in any order.
        if (std::ranges::equal(lowerName, lowerSearchText, {}, SpaceToUnderscore, SpaceToUnderscore)) return {name};
        if (std::ranges::all_of(words, [&](auto word) { return lowerName.find(word) != lowerName.npos; }))
            names.push_back(name);
    }
    return names;
}

// The order is alphabetical, not numeric: "run_10" comes before "run_2".
std::vector<std::string> UIAtlas::GetListOfFrames(std::string_view prefix) {
    std::vector<std::string> names;
    for (auto& [name, sprite] : ReplacementOrSelf().sprites_)
        if (std::ranges::equal(std::string_view(name).substr(0, prefix.size()), prefix, {}, SpaceToUnderscore,
                               SpaceToUnderscore))
            names.push_back(name);
    return names;
}

UIAtlas::Sprite& UIAtlas::Add(std::string_view name, host::Sprite picture) {
    auto& sprites = ReplacementOrSelf().sprites_;
    auto found = sprites.find(name);
    if (found == sprites.end())
        found = sprites.emplace(name, Sprite{.name = std::string(name), .material = spriteMaterial()}).first;
    // An existing sprite keeps its inner area, padding and material, and pointers to it stay
    // valid.
    found->second.picture = std::move(picture);
    return found->second;
}

Rect UIAtlas::Sprite::Border() const {
    const float borderWidth = picture.border;
    // For an image of 64 x 32 units with an inner area from (8, 4) to (56, 30), the border is 8
    // left, 4 bottom, 8 right and 2 top.
    return inner ? Rect{inner->min, picture.size - inner->max}
                 : Rect{{borderWidth, borderWidth}, {borderWidth, borderWidth}};
}

Vec2 UIAtlas::Sprite::UnitSizeInUV() const {
    const Vec2 size = picture.size;
    return size.x > 0 && size.y > 0 ? picture.uv.size() * Vec2{1 / size.x, 1 / size.y} : Vec2{};
}

Rect UIAtlas::Sprite::UV(const Rect& offset) const {
    const Vec2 unitSize = UnitSizeInUV();
    return {picture.uv.min + offset.min * unitSize, picture.uv.max + offset.max * unitSize};
}

void UIAtlas::Release() {
    // The entries stay, so that pointers to sprites remain valid and LoadSprite() can fill them
    // again.
    for (auto& [name, sprite] : sprites_) sprite.picture = {};
}

void UIAtlas::SetSpriteMaterial(std::shared_ptr<host::Material> material) {
    UIAtlas& atlas = ReplacementOrSelf();
    for (auto& [name, sprite] : atlas.sprites_) sprite.material = material;
    atlas.material_ = std::move(material);
}

bool UIAtlas::References(const UIAtlas& atlas) const {
    return this == &atlas || (replacement_ && replacement_->References(atlas));
}

bool UIAtlas::CheckIfRelated(const UIAtlas& a, const UIAtlas& b) { return a.References(b) || b.References(a); }

bool UIAtlas::SetReplacement(UIAtlas* atlas) {
    if (atlas == this) atlas = nullptr;
    // Removing the direct link back first lets two atlases swap roles. Longer cycles are refused
    // below: if A uses B and B uses C, C can't use A. When that happens, this line has changed
    // nothing.
    if (atlas && atlas->replacement_ == this) atlas->replacement_ = nullptr;
    if (atlas && atlas->References(*this)) return false;
    replacement_ = atlas, ++replacementVersion_;
    return true;
}

}
