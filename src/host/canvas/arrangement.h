#pragma once
#include "host/canvas/sized.h"

#include <vector>

namespace velmorine::host {

struct Edges {
    float left = 0, bottom = 0, right = 0, top = 0;
    Vec2 size() const { return {left + right, bottom + top}; }
    // Parses "left,bottom,right,top", "horizontal,vertical" or a single number for all edges.
    bool Parse(std::string_view text);
    static void VisitFields(auto& visit) {
        visit("left", &Edges::left), visit("bottom", &Edges::bottom), visit("right", &Edges::right),
            visit("top", &Edges::top);
    }
};

// Base class of Row, Column and Grid, which arrange their visible children each time they are drawn. Call LayOut() to
// arrange them immediately.
class Arrangement : public SizedComponent {
public:
    Edges padding;
    float spacing = 0;
    Vec2 align{0, 1};      // alignment of the children; 0,1 is the top left
    bool stretch = false;  // stretches the children to the height of a Row or the width of a Column
    void LayOut();
    void Draw(DrawContext& context) override;
    static void VisitFields(auto& visit) {
        SizedComponent::VisitFields(visit), visit("padding", &Arrangement::padding),
            visit("spacing", &Arrangement::spacing);
        visit("align", &Arrangement::align), visit("stretch", &Arrangement::stretch);
    }

protected:
    virtual void PlaceChildren(Vec2 innerSize) = 0;
    // Collects the children to arrange and applies their preferred sizes.
    const std::vector<SceneObject*>& MeasureChildren();
    // Returns the children found by the last MeasureChildren().
    const std::vector<SceneObject*>& children() const { return children_; }
    static void PlaceChild(SceneObject& child, Vec2 topLeft);

private:
    std::vector<SceneObject*> children_;
};

class Row : public Arrangement {
public:
    Vec2 GetPreferredSize() override;

protected:
    void PlaceChildren(Vec2 innerSize) override;
};

class Column : public Arrangement {
public:
    Vec2 GetPreferredSize() override;

protected:
    void PlaceChildren(Vec2 innerSize) override;
};

class Grid : public Arrangement {  // places its children row by row, in cells of equal size
public:
    Vec2 cellSize{100, 100};
    int columns = 0;        // number of columns; 0 for as many as fit
    float rowSpacing = -1;  // vertical space between rows; if negative, `spacing` is used
    Vec2 GetPreferredSize() override;
    static void VisitFields(auto& visit) {
        Arrangement::VisitFields(visit), visit("cell", &Grid::cellSize), visit("columns", &Grid::columns),
            visit("rowSpacing", &Grid::rowSpacing);
    }

protected:
    void PlaceChildren(Vec2 innerSize) override;
    int ColumnCount(float width) const;
    Vec2 Gap() const { return {spacing, rowSpacing < 0 ? spacing : rowSpacing}; }
};

}
