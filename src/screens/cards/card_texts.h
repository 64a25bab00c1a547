/*
 * Gives names to numeric text IDs, so that screens can ask for a text without repeating its
 * number. The constants are static, so they are used through the type without an instance;
 * CardGrowthPopup, for example, passes `ok` to LocaleControl::GetString. The numbers are keys into
 * the text data, so changing one here selects another text rather than changing the wording.
 */
#pragma once

namespace velmorine {

// IDs of texts in the inventory and other card screens.
struct CardTextIds {
    // Headlines
    static constexpr int inventoryTitle = 30300001, overviewTitle = 30300029, cardInfoTitle = 30300005;
    static constexpr int sellTitle = 30300002, levelUpTitle = 30300003, upgradeTitle = 30300004;
    static constexpr int unitTitle = 30100024, selectCardTitle = 30300030;
    static constexpr int autoPickPopup = 7080;  // also has captions for filters

    // Captions of buttons and switches
    static constexpr int backButton = 20404018, cardsByTheme = 20404019, cardPacks = 20404024, sell = 20404025;
    static constexpr int autoUnit = 20404026, levelUp = 20404027, upgrade = 20404028, suggestMaterials = 20404029;
    // `cardBook` is the caption of a button or switch here, not a headline, so it has its own ID
    // in the caption group.
    static constexpr int units = 20404069, myCards = 20404070, cardBook = 20404071, choose = 20404083;
    static constexpr int clearUnit = 20404084, benefits = 20404085, saveUnit = 20404087, reset = 20404103;
    static constexpr int sortAndFilter = 20404088, lowestFirst = 20404089, highestFirst = 20404090;
    // `ok` is also the caption that CardGrowthPopup::ShowOkButton sets once the result animation
    // is over.
    static constexpr int unitsFirst = 20404106, ok = 20404001;

    // Labels and messages
    static constexpr int levelPrefix = 30000008, unitPrefix = 20403921;  // prefixes for a level and a unit's number
    static constexpr int stats = 20403923, skill = 20403924, noSkill = 42000000, noTeamGrade = 30300007;
    static constexpr int member = 20404094, birthday = 30300010, bloodType = 30300011, height = 30300012;
    // `anyAttribute`, `snow`, `moon` and, on the next line, `flower` have consecutive IDs,
    // 20404058 to 20404061, while `attribute` is a separate text outside that run.
    static constexpr int attribute = 20403271, anyAttribute = 20404058, snow = 20404059, moon = 20404060;
    static constexpr int flower = 20404061;
    static constexpr int cardsForSale = 20102017, pickMaterial = 30300008, pickUnitCard = 20403922;
    static constexpr int pickAnyCard = 20403180, saleIsFinal = 20403062;
    static constexpr int upgradeGuide = 20403064, materialIsUsedUp = 20403065;

    // Toasts (short notifications)
    static constexpr int locked = 20403124, unlocked = 20403125, saved = 20403126, removedFromTeam = 20403127;
    static constexpr int newFavorite = 20403128, highestGrade = 20403165;
};

}
