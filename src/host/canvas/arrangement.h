#pragma once
#include "host/canvas/sized.h"

#include <vector>

namespace velmorine::host {

struct Edges {
    float left = 0, bottom = 0, right = 0, top = 0;
    Vec2 size() const { return {left + right, bottom + top}; }
    bool Parse(std::string_view text);  // "left,bottom,right,top", or one number for all edges
    static void Fields(auto& field) {
        field("left", &Edges::left), field("bottom", &Edges::bottom), field("right", &Edges::right),
            field("top", &Edges::top);
    }
};

// Base class for layouts that arrange their visible children whenever they are drawn. Call LayOut() to arrange them
// immediately.
class Arrangement : public Sized {
public:
    Edges padding;
    float spacing = 0;
    Vec2 align{0, 1};      // alignment of the children as a group; 0,1 is top left
    bool stretch = false;  // children get the full height of a Row, or the full width of a Column
    void LayOut();
    void Draw(DrawContext& context) override;
    static void Fields(auto& field) {
        Sized::Fields(field), field("padding", &Arrangement::padding), field("spacing", &Arrangement::spacing);
        field("align", &Arrangement::align), field("stretch", &Arrangement::stretch);
    }

protected:
    virtual void Arrange(Vec2 area) = 0;
    const std::vector<SceneObject*>& CollectChildren();  // finds the children to arrange, and sets their sizes
    const std::vector<SceneObject*>& children() const { return children_; }  // result of the last CollectChildren()
    static void PlaceChild(SceneObject& child, Vec2 topLeft);

private:
    std::vector<SceneObject*> children_;
};

class Row : public Arrangement {
public:
    Vec2 GetPreferredSize() override;

protected:
    void Arrange(Vec2 area) override;
};

class Column : public Arrangement {
public:
    Vec2 GetPreferredSize() override;

protected:
    void Arrange(Vec2 area) override;
};

class Grid : public Arrangement {  // children fill the grid row by row
public:
    Vec2 cell{100, 100};
    int columns = 0;        // 0 for as many as fit
    float rowSpacing = -1;  // if negative, `spacing` is used
    Vec2 GetPreferredSize() override;
    static void Fields(auto& field) {
        Arrangement::Fields(field), field("cell", &Grid::cell), field("columns", &Grid::columns),
            field("rowSpacing", &Grid::rowSpacing);
    }

protected:
    void Arrange(Vec2 area) override;
    int Columns(float width) const;
    Vec2 Gap() const { return {spacing, rowSpacing < 0 ? spacing : rowSpacing}; }
};

}
