#pragma once
#include <functional>
#include <string>
#include <vector>

namespace velmorine {

std::string ShortTypeName(std::string_view functionSignature);  // extracts "CardDataWrapper" from __PRETTY_FUNCTION__

// Table views and controls that are opened after the master data tables. Features add theirs in their register
// functions. Those in masterdata/ are opened first. Don't rely on the order of the others: access their rows only when
// you need them, not in Open().
//     ContentsRegistry::Add<CardDataWrapper, ThemeDataWrapper, …>();
class ContentsRegistry {
public:
    struct Content {
        std::string name;
        // Returns false to be called again in the next frame. Null if there is nothing to open.
        bool (*open)() = nullptr;
        void (*close)() = nullptr;
    };
    static inline std::vector<Content> contents;

    template <class... Each> static void Add() { (Add(CreateContent<Each>()), ...); }
    static void Close();  // closes the contents in reverse order

private:
    static void Add(Content content);  // ignores duplicates
    template <class T> static Content CreateContent() {
        Content content{.name = ShortTypeName(__PRETTY_FUNCTION__), .close = [] { T::Close(); }};
        if constexpr (requires { bool(T::Open()); }) content.open = [] { return bool(T::Open()); };
        else if constexpr (requires { T::Open(); }) content.open = [] { return T::Open(), true; };
        return content;
    }
};

}
