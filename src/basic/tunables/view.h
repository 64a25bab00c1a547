/*
 * Sets display limits, toast behaviour and refresh times for the screens. Most are plain variables
 * that return to these values when the program restarts, but the time per loading tip lives in
 * Preferences.
 */
#pragma once
#include "foundation/preferences.h"

namespace velmorine {

struct ViewTunables {
    static inline float ToastTime = 1;  // seconds
    static inline bool ToastTouchable = true;
    static inline int HeadphoneDisplayMaxCount = 99'999;
    static inline int RhythmPointDisplayMaxCount = 999'999'999;
    static inline int DiamondDisplayMaxCount = 99'999;
    static inline int RubyDisplayMaxCount = 99'999;
    static inline int MusicTicketDisplayMaxCount = 999;
    static inline int CollectEventItemDisplayMaxCount = 999'999;
    static inline int LoadingTipCount = 3;
    static inline int NewsRefreshTime = 300;  // seconds until the next news image appears
    static inline bool LeagueWeeklyClassLock4 = true;
    static inline bool LeagueWeeklyClassLock5 = true;
    static inline int BackgroundRefreshTime = 10;

    // Reads the preference on each call, so a new value applies at once; 5 is used until one is
    // stored.
    static float LoadingTipTerm() { return Preferences::GetFloat("tip_Term", 5); }  // seconds
    static void SetLoadingTipTerm(float seconds) {
        Preferences::SetFloat("tip_Term", seconds);
        Preferences::Save();
    }
};

}
