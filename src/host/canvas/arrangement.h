#pragma once
#include "host/canvas/sized.h"

#include <vector>

namespace velmorine::host {

struct Edges {
    float left = 0, bottom = 0, right = 0, top = 0;
    Vec2 size() const { return {left + right, bottom + top}; }
    bool Parse(std::string_view text);  // "left,bottom,right,top", or one number for all
    static void Fields(auto& f) {
        f("left", &Edges::left), f("bottom", &Edges::bottom), f("right", &Edges::right), f("top", &Edges::top);
    }
};

// Places its visible children beside each other, each in the size that it prefers. This happens whenever it is drawn,
// or at once by LayOut().
class Arrangement : public Sized {
public:
    Edges padding;
    float spacing = 0;
    Vec2 align{0, 1};      // of all children together; 0,1 = top left
    bool stretch = false;  // children fill it crosswise
    void LayOut();
    void Draw(Place& place) override;
    static void Fields(auto& f) {
        Sized::Fields(f), f("padding", &Arrangement::padding), f("spacing", &Arrangement::spacing);
        f("align", &Arrangement::align), f("stretch", &Arrangement::stretch);
    }

protected:
    virtual void Arrange(Vec2 room) = 0;
    const std::vector<SceneObject*>& Children();  // looks for those that take part, and gives them their sizes
    const std::vector<SceneObject*>& children() const { return children_; }  // found before
    static void Put(SceneObject& child, Vec2 topLeft);

private:
    std::vector<SceneObject*> children_;
};

class Row : public Arrangement {
public:
    Vec2 Preferred() override;

protected:
    void Arrange(Vec2 room) override;
};

class Column : public Arrangement {
public:
    Vec2 Preferred() override;

protected:
    void Arrange(Vec2 room) override;
};

class Grid : public Arrangement {  // row by row
public:
    Vec2 cell{100, 100};
    int columns = 0;        // 0: as many as there is room for
    float rowSpacing = -1;  // between the rows; below 0: the same as between the columns
    Vec2 Preferred() override;
    static void Fields(auto& f) {
        Arrangement::Fields(f), f("cell", &Grid::cell), f("columns", &Grid::columns),
            f("rowSpacing", &Grid::rowSpacing);
    }

protected:
    void Arrange(Vec2 room) override;
    int Columns(float width) const;
    Vec2 Gap() const { return {spacing, rowSpacing < 0 ? spacing : rowSpacing}; }
};

}
