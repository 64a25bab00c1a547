#pragma once
#include "engine_ext/managed_component.h"
#include "host/canvas/text.h"

namespace velmorine {

// A title in one line. One that is wider than its place runs through it again and again, followed by a copy of itself.
// Both texts hang on the left edge; the copy looks like the first.
class FlowTitle : public ManagedComponent {
public:
    Ref<host::Text> firstText, secondText;
    float limitWidth = 0;          // 0: its own width
    float textDistance = 60;       // between the text and its copy
    float textManualDistance = 0;  // if `isManualDistance`: from one start to the other
    bool isManualDistance = false;
    float waitTime = 1.5f, movespeed = 40;  // seconds before it sets off; units a second
    float userDirection = -1;               // which way it runs: 1 is to the right
    bool isCenterText = false;              // where it fits

    void SetText(const std::string& text);                    // anew, also where it stays the same
    void SetText(const std::string& text, float limitWidth);  // for this text
    void SetAlpha(float alpha);

    void Created() override;  // a text of the layout shows, too
    void Update() override;
    void Draw(host::Place& place) override;
    static void Fields(auto& f) {
        ManagedComponent::Fields(f), f("firstText", &FlowTitle::firstText), f("secondText", &FlowTitle::secondText);
        f("limitWidth", &FlowTitle::limitWidth), f("textDistance", &FlowTitle::textDistance);
        f("textManualDistance", &FlowTitle::textManualDistance);
        f("isManualDistance", &FlowTitle::isManualDistance), f("waitTime", &FlowTitle::waitTime);
        f("movespeed", &FlowTitle::movespeed);
        f("userDirection", &FlowTitle::userDirection), f("isCenterText", &FlowTitle::isCenterText);
    }

private:
    float Limit() const;
    void Begin();

    float askedLimit_ = 0;
    float usedLimit_ = -1;  // below 0: it was never set
    float loop_ = 0;        // from one start to the other; 0 while it stands
    float waited_ = 0;
};

}
