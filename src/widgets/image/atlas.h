#pragma once
#include "host/draw/material.h"
#include "host/draw/sprite.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace velmorine {

// The images of one art folder. Atlases and their sprites exist until the game exits, so pointers to them stay valid.
// Within a folder, spaces and underscores in sprite names are interchangeable.
class UIAtlas {
public:
    struct Sprite {
        std::string name;      // without the folder
        host::Sprite picture;  // if this is replaced, UISprites show the new image
        // The area inside the border, in units from the lower left corner. If not set, the border of `picture` applies.
        std::optional<host::Rect> inner{};
        // Transparent margins that were trimmed from the image, as fractions of the remaining size. The image keeps the
        // position it had before trimming.
        float paddingLeft = 0, paddingRight = 0, paddingTop = 0, paddingBottom = 0;
        std::shared_ptr<host::Material> material{};  // the atlas's material; set by SetSpriteMaterial()

        host::Rect Border() const;                      // in units; `min` is left and bottom, `max` right and top
        host::Vec2 UnitSizeInUV() const;                // size of one unit in texture coordinates
        host::Rect UV(const host::Rect& offset) const;  // texture coordinates, with edges moved by `offset` units, y up
    };
    static UIAtlas& FromFolder(std::string_view folder);  // "" for images outside any folder

    Sprite* GetSprite(std::string_view name);  // null if not found
    Sprite* First();                           // first by name; null if the folder is empty or ""
    // Returns the sorted names that contain all words of `searchText` or, if one equals the whole text, only that name.
    // Ignores case.
    std::vector<std::string> GetListOfSprites(std::string_view searchText = "");
    std::vector<std::string> GetListOfFrames(std::string_view prefix);  // sorted names that start with `prefix`
    Sprite& Add(std::string_view name, host::Sprite picture);           // replaces the image of an existing sprite

    // The default material for widgets that show this atlas; null to draw their images without special effects.
    const std::shared_ptr<host::Material>& spriteMaterial() { return ReplacementOrSelf().material_; }
    void SetSpriteMaterial(std::shared_ptr<host::Material> material);

    // Scale factor for the native size and borders of widgets that show this atlas, from 0.25 to 4.
    float pixelSize() { return ReplacementOrSelf().pixelSize_; }
    void SetPixelSize(float size) { ReplacementOrSelf().pixelSize_ = std::clamp(size, 0.25f, 4.f); }

    // Releases all images. Call this only while no widget uses them. GetSprite() reloads images from the folder.
    void Release();

    // Uses another atlas in place of this one. Pass null, or this atlas itself, to end the replacement. If this atlas
    // was replacing `atlas`, that replacement ends. Returns false and changes nothing if the replacements would still
    // form a cycle.
    bool SetReplacement(UIAtlas* atlas);
    // Whether `a` and `b` are the same atlas, or one replaces the other.
    static bool CheckIfRelated(const UIAtlas& a, const UIAtlas& b);
    static int replacementVersion() { return replacementVersion_; }  // changes with each successful SetReplacement()

private:
    struct Before {
        using is_transparent = void;
        bool operator()(std::string_view a, std::string_view b) const;
    };
    explicit UIAtlas(std::string_view folder);
    bool References(const UIAtlas& atlas) const;
    UIAtlas& ReplacementOrSelf() { return replacement_ ? replacement_->ReplacementOrSelf() : *this; }
    Sprite* LoadSprite(Sprite& sprite) const;  // loads the image if necessary

    std::string folder_;  // ends with "/" unless empty
    std::map<std::string, Sprite, Before> sprites_;
    std::shared_ptr<host::Material> material_;
    UIAtlas* replacement_ = nullptr;
    float pixelSize_ = 1;
    static inline int replacementVersion_ = 0;
};

}
