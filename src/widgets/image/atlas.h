#pragma once
#include "host/draw/sprite.h"

#include <map>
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
    };
    static UIAtlas& Of(std::string_view folder);  // "" has those that lie in no folder

    Sprite* GetSprite(std::string_view name);  // null if there is none
    Sprite* First();                           // by name; null for an empty folder, and for none
    std::vector<std::string> GetListOfSprites(std::string_view start = "");  // the names that begin so, sorted
    Sprite& Add(std::string_view name, host::Sprite picture);                // or puts it in place of the old one

    void Release();  // lets go all pictures, once nobody shows them: those of the folder come back when asked for

    // Another atlas that stands in for this one; null for none. False if that would lead in a circle.
    bool SetReplacement(UIAtlas* atlas);
    static int replacements() { return replacements_; }  // how often one was set

private:
    struct Before {
        using is_transparent = void;
        bool operator()(std::string_view a, std::string_view b) const;
    };
    explicit UIAtlas(std::string_view folder);
    UIAtlas& Actual() { return replacement_ ? replacement_->Actual() : *this; }
    Sprite* Open(Sprite& sprite) const;  // its picture is read when it is first asked for

    std::string folder_;  // ends with a "/", or is empty
    std::map<std::string, Sprite, Before> sprites_;
    UIAtlas* replacement_ = nullptr;
    static inline int replacements_ = 0;
};

}
