/*
 * Writes two numbers of the selected unit into text fields and switches on a separate object for a
 * number that is missing.
 */
#pragma once
#include "foundation/text/number_text.h"
#include "host/canvas/text.h"
#include "shell/view.h"
#include "state/cards/inventory_control.h"

namespace velmorine {

// Shows the power and health of the selected unit of cards.
class UnitBonusView : public View {
public:
    // Without a selected unit, both strings are empty, which clears the texts and activates
    // `bonusEmpty` and `themeEmpty`.
    void Refresh() {
        const Unit* unit = InventoryControl::SelectedUnit();
        RefreshBonus(unit ? StringExtension::ToCommaSeparatedStringI(unit->Power) : "",
                     unit ? StringExtension::ToCommaSeparatedStringI(unit->Health) : "");
    }
    // An empty string stands for a missing value. The two are handled independently, so one can be
    // missing while the other is shown.
    void RefreshBonus(const std::string& powerText, const std::string& healthText) {
        bonusScore->text = powerText, bonusEmpty->SetActive(powerText.empty());
        themeBonus->text = healthText, themeEmpty->SetActive(healthText.empty());
    }
    static void VisitFields(auto& visit) {
        using Self = UnitBonusView;
        View::VisitFields(visit), visit("bonusScore", &Self::bonusScore), visit("bonusEmpty", &Self::bonusEmpty);
        visit("themeBonus", &Self::themeBonus), visit("themeEmpty", &Self::themeEmpty);
    }

private:
    Ref<host::Text> bonusScore, themeBonus;
    Ref<host::SceneObject> bonusEmpty, themeEmpty;
};

}
