#pragma once
#include "engine_ext/widgets/choice.h"
#include "engine_ext/widgets/sprites_component.h"

namespace velmorine {

// A row of pictures within a box. They grow from the right edge of `alignBase` to the left, and it is moved so that the
// row stands where it should.
class AlignedBox : public ManagedComponent {
public:
    enum class AlignType { Left, Center, Right, Fixed };  // Fixed: `alignBase` stays where it is
    static constexpr std::string_view kAlignTypes[] = {"Left", "Center", "Right", "Fixed"};

    Ref<host::SceneObject> alignBase;
    std::vector<Ref<host::Graphic>> elements;
    float spacing = 0;

    AlignType Align() const { return align_; }
    void SetAlign(AlignType align) { align_ = align, UpdateAlignment(); }
    host::SceneObject* CachedRectTransform() const { return &object(); }

    virtual int Count() const = 0;  // of the elements in use
    virtual float GetWidth(int index) const;
    virtual float ActualWidth() const;  // of what shows
    virtual void UpdateAlignment();

    void Switched() override;  // what is off shows nothing
    static void Fields(auto& f) {
        ManagedComponent::Fields(f), f("alignBase", &AlignedBox::alignBase, true);
        f("elements", &AlignedBox::elements), f("spacing", &AlignedBox::spacing), f("align", &AlignedBox::align_);
    }

private:
    Choice<AlignType, kAlignTypes> align_;
};

// A number with one picture a digit: element 0 shows the ones, element 1 the tens. A number with more digits than
// elements is all nines. All digits are as wide as the first. Their pictures are the SpritesComponent beside it.
class NumberBox : public AlignedBox {
public:
    int fillZero = 0;                        // so many digits show at least
    std::vector<Ref<host::Graphic>> commas;  // the first stands before the last group of digits
    float commaSpacingBefore = 0, commaSpacingAfter = 0;
    int commaVisibleTerm = 3;  // digits in a group
    std::vector<Ref<host::Graphic>> signs;
    float signPadding = 0;

    uint32_t Value() const { return value_; }
    void SetValue(uint32_t value);
    int SelectedSign() const { return selectedSign_; }  // stands before the number; -1 for none
    void SetSelectedSign(int sign) { selectedSign_ = sign, PlaceSigns(); }
    host::Graphic* SelectedSignObject() const;

    int ValueCount() const { return valueCount_; }  // digits of the value,
    int ZeroCount() const { return zeroCount_; }    // and zeros before it
    int Count() const override { return valueCount_ + zeroCount_; }
    float ActualWidth() const override;

    void Created() override { Redraw(value_); }
    void Switched() override { Redraw(value_); }
    static void Fields(auto& f) {
        AlignedBox::Fields(f), f("fillZero", &NumberBox::fillZero);
        f("commas", &NumberBox::commas), f("commaSpacingBefore", &NumberBox::commaSpacingBefore);
        f("commaSpacingAfter", &NumberBox::commaSpacingAfter), f("commaVisibleTerm", &NumberBox::commaVisibleTerm);
        f("signs", &NumberBox::signs), f("signPadding", &NumberBox::signPadding), f("value", &NumberBox::value_);
        f("selectedSign", &NumberBox::selectedSign_);
    }

protected:
    virtual void SetSprite(host::Graphic* element, int digit);

private:
    void Redraw(uint32_t value);
    void PlaceSigns();

    uint32_t value_ = 0;
    int valueCount_ = 0, zeroCount_ = 0, selectedSign_ = -1;
};

}
