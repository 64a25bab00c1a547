#pragma once
#include <functional>
#include <string>
#include <vector>

namespace velmorine {

std::string ShortTypeName(std::string_view function);  // "CardDataWrapper", from __PRETTY_FUNCTION__

// What features make of the master data once its tables are open: their table views, and controls that read them. Each
// feature adds its own where it registers. After those of masterdata/ they open in any order: who needs another's rows
// looks for them when asked.
//     ContentsRegistry::Add<CardDataWrapper, ThemeDataWrapper, …>();
class ContentsRegistry {
public:
    struct Content {
        std::string name;
        bool (*open)() = nullptr;  // false: not yet, it is asked again in the next frame. Some are only closed.
        void (*close)() = nullptr;
    };
    static inline std::vector<Content> contents;

    template <class... Each> static void Add() { (Add(Of<Each>()), ...); }
    static void Close();  // the last one first

private:
    static void Add(Content content);  // once
    template <class T> static Content Of() {
        Content content{.name = ShortTypeName(__PRETTY_FUNCTION__), .close = [] { T::Close(); }};
        if constexpr (requires { bool(T::Open()); }) content.open = [] { return bool(T::Open()); };
        else if constexpr (requires { T::Open(); }) content.open = [] { return T::Open(), true; };
        return content;
    }
};

}
