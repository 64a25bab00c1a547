#pragma once
#include "host/draw/sprite.h"

#include <deque>
#include <string>
#include <vector>

namespace velmorine {

// The pictures of one folder of art. They are there from the first call to the end of the game, so that pointers to
// them may be kept. In a name a blank counts as "_".
class UIAtlas {
public:
    struct Sprite {
        std::string name;  // without the folder
        UIAtlas* atlas = nullptr;
        host::Sprite picture;  // may be exchanged: all who show it follow
    };
    static UIAtlas& Of(const std::string& folder);  // "" has those that lie in no folder

    Sprite* GetSprite(std::string_view name);          // null if there is none
    int FindSpriteIndex(std::string_view name) const;  // -1 if there is none
    Sprite& spriteAt(int index);
    int spriteCount() const;
    std::vector<std::string> GetListOfSprites(std::string_view start = "") const;  // names that begin so, sorted
    Sprite& Add(const std::string& name, host::Sprite picture);                    // or puts it in place of the old one

    // Another atlas that stands in for this one, or null. False if that one is itself replaced by this one.
    bool SetReplacement(UIAtlas* atlas);

    const std::string folder;

private:
    explicit UIAtlas(std::string folder) : folder(std::move(folder)) {}
    UIAtlas& Actual();

    std::deque<Sprite> sprites_;
    UIAtlas* replacement_ = nullptr;
};

}
