#pragma once
#include "host/draw/material.h"
#include "host/draw/sprite.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace velmorine {

// The pictures of one folder of art. Its sprites are there from the first call to the end of the game, so that pointers
// to them may be kept. In a name a blank counts as "_".
class UIAtlas {
public:
    struct Sprite {
        std::string name;      // without the folder
        host::Sprite picture;  // may be exchanged: all who show it follow
        // The part within its border, in units from its lower left corner. Unless it is set, the picture's own border
        // counts.
        std::optional<host::Rect> inner{};
        // How much clear edge was cut off on each side, 1 for as much as is left. What is left stands where it stood.
        float paddingLeft = 0, paddingRight = 0, paddingTop = 0, paddingBottom = 0;
        std::shared_ptr<host::Material> material{};  // that of its atlas

        host::Rect Border() const;  // widths in units: `min` on the left and below, `max` on the right and above
        host::Vec2 Unit() const;    // as texture coordinates
        host::Rect UV(const host::Rect& offset) const;  // of the picture, with its edges moved by so many units, y up
    };
    static UIAtlas& Of(std::string_view folder);  // "" has those that lie in no folder

    Sprite* GetSprite(std::string_view name);  // null if there is none
    Sprite* First();                           // by name; null for an empty folder, and for none
    // Names, sorted: the one that is equal but for case, else all that hold each of these words.
    std::vector<std::string> GetListOfSprites(std::string_view match = "");
    std::vector<std::string> GetListOfFrames(std::string_view prefix);  // the names that begin so, sorted
    Sprite& Add(std::string_view name, host::Sprite picture);           // or puts it in place of the old one

    // With which sprites draw its pictures, if they have none of their own. None: as plain pictures.
    const std::shared_ptr<host::Material>& spriteMaterial() { return Actual().material_; }
    void SetSpriteMaterial(std::shared_ptr<host::Material> material);

    // For the native size and the borders of all that shows its pictures. 0.25 to 4.
    float pixelSize() { return Actual().pixelSize_; }
    void SetPixelSize(float size) { Actual().pixelSize_ = std::clamp(size, 0.25f, 4.f); }

    void Release();  // lets go all pictures, once nobody shows them: those of the folder come back when asked for

    // Another atlas that stands in for this one; null, or itself, for none. If this one stood in for that, it no longer
    // does. False if it would still lead in a circle.
    bool SetReplacement(UIAtlas* atlas);
    static bool CheckIfRelated(const UIAtlas& a, const UIAtlas& b);  // one of them stands in for the other, or is it
    static int replacements() { return replacements_; }              // how often one was set

private:
    struct Before {
        using is_transparent = void;
        bool operator()(std::string_view a, std::string_view b) const;
    };
    explicit UIAtlas(std::string_view folder);
    bool References(const UIAtlas& atlas) const;
    UIAtlas& Actual() { return replacement_ ? replacement_->Actual() : *this; }
    Sprite* Open(Sprite& sprite) const;  // its picture is read when it is first asked for

    std::string folder_;  // ends with a "/", or is empty
    std::map<std::string, Sprite, Before> sprites_;
    std::shared_ptr<host::Material> material_;
    UIAtlas* replacement_ = nullptr;
    float pixelSize_ = 1;
    static inline int replacements_ = 0;
};

}
