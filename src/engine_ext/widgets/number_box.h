#pragma once
#include "engine_ext/widgets/choice.h"
#include "engine_ext/widgets/sprites_component.h"

namespace velmorine {

// Base class for a row of images. `elements` lists them from right to left.
class AlignedBox : public ManagedComponent {
public:
    enum class AlignType { Left, Center, Right, Fixed };  // where the row is aligned; Fixed leaves it where it is
    static constexpr std::string_view kAlignTypes[] = {"Left", "Center", "Right", "Fixed"};

    Ref<host::SceneObject> alignBase;
    std::vector<Ref<host::Graphic>> elements;
    float spacing = 0;

    AlignType Align() const { return align_; }
    void SetAlign(AlignType align) { align_ = align, UpdateAlignment(); }
    host::SceneObject* CachedRectTransform() const { return &object(); }

    virtual int Count() const = 0;  // number of `elements` in use
    virtual float GetWidth(int index) const;
    virtual float ActualWidth() const;  // total width of the row, including spacing
    virtual void UpdateAlignment();

    void OnEnabledChanged() override;  // hides the images while this component is disabled
    static void VisitFields(auto& visit) {
        ManagedComponent::VisitFields(visit), visit("alignBase", &AlignedBox::alignBase, true);
        visit("elements", &AlignedBox::elements), visit("spacing", &AlignedBox::spacing),
            visit("align", &AlignedBox::align_);
    }

private:
    Choice<AlignType, kAlignTypes> align_;
};

// Shows a number with one image per digit. A number with too many digits is shown as all nines.
class NumberBox : public AlignedBox {
public:
    int fillZero = 0;                        // minimum number of digits, padded with leading zeros
    std::vector<Ref<host::Graphic>> commas;  // images of the digit separators, from right to left
    float commaSpacingBefore = 0, commaSpacingAfter = 0;
    int commaVisibleTerm = 3;  // number of digits between two separators
    std::vector<Ref<host::Graphic>> signs;
    float signPadding = 0;

    uint32_t Value() const { return value_; }
    void SetValue(uint32_t value);
    int SelectedSign() const { return selectedSign_; }  // index in `signs` of the sign to show; -1 for none
    void SetSelectedSign(int sign) { selectedSign_ = sign, PlaceSigns(); }
    host::Graphic* SelectedSignObject() const;

    int ValueCount() const { return valueDigitCount_; }  // number of digits without leading zeros
    int ZeroCount() const { return leadingZeroCount_; }  // number of leading zeros
    int Count() const override { return valueDigitCount_ + leadingZeroCount_; }
    float ActualWidth() const override;

    void OnCreated() override { Redraw(value_); }
    void OnEnabledChanged() override { Redraw(value_); }
    static void VisitFields(auto& visit) {
        AlignedBox::VisitFields(visit), visit("fillZero", &NumberBox::fillZero);
        visit("commas", &NumberBox::commas), visit("commaSpacingBefore", &NumberBox::commaSpacingBefore);
        visit("commaSpacingAfter", &NumberBox::commaSpacingAfter),
            visit("commaVisibleTerm", &NumberBox::commaVisibleTerm);
        visit("signs", &NumberBox::signs), visit("signPadding", &NumberBox::signPadding),
            visit("value", &NumberBox::value_);
        visit("selectedSign", &NumberBox::selectedSign_);
    }

protected:
    virtual void SetSprite(host::Graphic* element, int digit);

private:
    void Redraw(uint32_t value);
    void PlaceSigns();

    uint32_t value_ = 0;
    int valueDigitCount_ = 0, leadingZeroCount_ = 0, selectedSign_ = -1;
};

}
