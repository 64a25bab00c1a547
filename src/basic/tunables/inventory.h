/*
 * Sets the limits and bonuses for selling and levelling cards and for album themes. The values are
 * shared, writable variables like the other tunables, so a change applies to the whole program
 * from the next read on. The album bonuses form a table spread over separate names, one for each
 * pair of grade letter and digit.
 */
#pragma once

namespace velmorine {

struct InventoryTunables {
    static inline int MaxSellCount = 30;
    static inline int MaterialBonus = 10;          // extra experience for material cards of the same artist, in percent
    static inline int LevelupBonusPerfect = 50;    // extra experience for a "perfect" level-up, in percent
    static inline int LevelupBonusSPerfect = 100;  // extra experience for a "super perfect" level-up, in percent
    static inline int MaxThemeLevel = 3;
    static inline int MaxCardScore = 99;
    static inline int MaxCardEnergy = 99;
    // From C to R, the digits 1, 2 and 3 give 2, 6 and 10 times the value for digit 0: C0 is 5000,
    // so C1 is 10,000, C2 is 30,000 and C3 is 50,000. The N values are half the C values, except
    // that N0 is 0.
    static inline int AlbumGradeThemeBonusN0 = 0;
    static inline int AlbumGradeThemeBonusN1 = 5000;
    static inline int AlbumGradeThemeBonusN2 = 15'000;
    static inline int AlbumGradeThemeBonusN3 = 25'000;
    static inline int AlbumGradeThemeBonusC0 = 5000;
    static inline int AlbumGradeThemeBonusC1 = 10'000;
    static inline int AlbumGradeThemeBonusC2 = 30'000;
    static inline int AlbumGradeThemeBonusC3 = 50'000;
    static inline int AlbumGradeThemeBonusB0 = 10'000;
    static inline int AlbumGradeThemeBonusB1 = 20'000;
    static inline int AlbumGradeThemeBonusB2 = 60'000;
    static inline int AlbumGradeThemeBonusB3 = 100'000;
    static inline int AlbumGradeThemeBonusA0 = 15'000;
    static inline int AlbumGradeThemeBonusA1 = 30'000;
    static inline int AlbumGradeThemeBonusA2 = 90'000;
    static inline int AlbumGradeThemeBonusA3 = 150'000;
    static inline int AlbumGradeThemeBonusS0 = 25'000;
    static inline int AlbumGradeThemeBonusS1 = 50'000;
    static inline int AlbumGradeThemeBonusS2 = 150'000;
    static inline int AlbumGradeThemeBonusS3 = 250'000;
    static inline int AlbumGradeThemeBonusR0 = 50'000;
    static inline int AlbumGradeThemeBonusR1 = 100'000;
    static inline int AlbumGradeThemeBonusR2 = 300'000;
    static inline int AlbumGradeThemeBonusR3 = 500'000;
};

}
