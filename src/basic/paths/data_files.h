/*
 * Gives the game's data files fixed places below the persistent root folder. Each constant holds
 * only a relative path and a reference to the root; the full path is put together whenever a
 * constant is converted to a string or has a suffix added. Code that stores the converted string
 * therefore keeps the old location if the root changes later. JSON files lie in `qv/data/`, and
 * the binary tables lie one level deeper in `qv/data/asset/`. The strings are names on the
 * player's device, so a changed string no longer finds a file saved under the previous one.
 */
#pragma once
#include "basic/paths/local_path.h"

namespace velmorine {

// Paths of local files, most of which contain master data.
struct DataFiles {
    // The three JSON files here differ by a single letter, so a slip in one string makes two
    // constants share a file.
    static constexpr LocalPath PATH_FILE_ASSET_CONTEXT{"qv/data/a.json"};
    static constexpr LocalPath PATH_FILE_ASSET_BUILT_IN{"qv/data/b.json"};
    static constexpr LocalPath PATH_FILE_ASSET_CONTEXT_TEST{"qv/data/c.json"};
    // Unlike the other entries, this one lies below `qv/image/`. Its folder `sync/` is also not
    // the `autoSync/` folder of FolderPaths::PATH_FOLDER_IMAGE_AUTO_SYNC.
    static constexpr LocalPath AUTO_SYNC{"qv/image/sync/auto_sync.i.bytes"};
    // The caches lie next to the `asset/` folder, not in it, so emptying that folder leaves them
    // alone.
    static constexpr LocalPath STORE_CACHE_PATH{"qv/data/ns.json"};      // last-seen prices of recommended products
    static constexpr LocalPath INVENTORY_CACHE_PATH{"qv/data/ni.json"};  // cards that the player has already seen
    static constexpr LocalPath CARD_BOOK_CACHE_PATH{"qv/data/nc.json"};  // benefits marked as new
    static constexpr LocalPath NPC_CACHE_PATH{"qv/data/np.json"};

    // From here on, the paths repeat the text of FolderPaths::PATH_FOLDER_ASSET instead of being
    // built from it. Moving the tables means changing both places. The short file names are all
    // different; a new table needs an unused one, or it would share a file with another table.
    static constexpr LocalPath PATH_FILE_ASSET_GAME_CONFIG{"qv/data/asset/gcd.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_LOCALE{"qv/data/asset/lcd.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_POPUP_LOCALE{"qv/data/asset/pld.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_PROVIDABLE_ITEM{"qv/data/asset/pid.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_EXTRA_RESOURCE{"qv/data/asset/erd.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_WORD_FILTER{"qv/data/asset/wfd.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_INPUT_CHAR_RANGE{"qv/data/asset/icd.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_ARTIST{"qv/data/asset/atd.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_THEME_TYPE{"qv/data/asset/ttd.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_THEME{"qv/data/asset/tmd.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_ALBUM{"qv/data/asset/abd.bin"};
    // The names starting with `cb` are easy to mix up: `cbd` is for card balance, `cbt` for card
    // benefits, and `cbr` and `cbc` for card book rewards and charts.
    static constexpr LocalPath PATH_FILE_ASSET_CARD_BALANCE{"qv/data/asset/cbd.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_CARD_GRADE{"qv/data/asset/cgd.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_CARD{"qv/data/asset/cdd.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_CARD_BENEFIT{"qv/data/asset/cbt.bin"};
    // The event table is `see` and the effect table is `sed`, one letter apart.
    static constexpr LocalPath PATH_FILE_ASSET_SPECIAL_EFFECT_EVENT{"qv/data/asset/see.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_SPECIAL_EFFECT{"qv/data/asset/sed.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_NEWS{"qv/data/asset/nsd.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_ATTENDANCE{"qv/data/asset/add.bin"};
    // `acd` here and `cad` for the comeback attendance contain the same letters in a different
    // order.
    static constexpr LocalPath PATH_FILE_ASSET_ATTENDANCE_CONSECUTIVE{"qv/data/asset/acd.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_ATTENDANCE_EVENT{"qv/data/asset/ade.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_ATTENDANCE_EVENT_DAYS{"qv/data/asset/ded.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_COMEBACK_ATTENDANCE{"qv/data/asset/cad.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_MUSIC{"qv/data/asset/msd.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_LIVE_VIDEO{"qv/data/asset/lvd.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_PROFILE{"qv/data/asset/prd.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_UPDATE_NOTICE{"qv/data/asset/und.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_ACHIEVEMENT{"qv/data/asset/amd.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_USER_LEVEL{"qv/data/asset/urd.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_NATION{"qv/data/asset/nad.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_BACKGROUND{"qv/data/asset/bgd.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_SCHEDULE{"qv/data/asset/sdd.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_MISSION{"qv/data/asset/mid.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_BEGINNER_MISSION{"qv/data/asset/bmd.bin"};
    // `red` belongs to the raffle event, while `rer` further down belongs to the ranking event's
    // rewards.
    static constexpr LocalPath PATH_FILE_ASSET_RAFFLE_EVENT{"qv/data/asset/red.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_RAFFLE_EVENT_ITEM{"qv/data/asset/rid.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_STATISTICS{"qv/data/asset/std.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_MY_ROOM{"qv/data/asset/mrd.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_CARD_BOOK_REWARD{"qv/data/asset/cbr.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_CARD_BOOK_CHART{"qv/data/asset/cbc.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_HELP{"qv/data/asset/hlp.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_LEAGUE_WEEKLY_INFO{"qv/data/asset/lwi.bin"};
    // Not to be confused with NPC_CACHE_PATH, which is `np.json` one folder higher.
    static constexpr LocalPath PATH_FILE_ASSET_NPC{"qv/data/asset/npc.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_LEAGUE_WEEKLY_REWARD{"qv/data/asset/lwr.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_MEMBER_SHIP{"qv/data/asset/med.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_COLLECT_EVENT{"qv/data/asset/cet.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_TAPJOY_REWARD{"qv/data/asset/tjr.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_EVENT_LEAGUE_WEEKLY_REWARD{"qv/data/asset/elr.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_RANKING_EVENT_REWARD{"qv/data/asset/rer.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_TITLE_JACK_EVENT{"qv/data/asset/tje.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_MUSIC_GOAL{"qv/data/asset/mgd.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_FRIENDSHIP{"qv/data/asset/fsd.bin"};
    // The store tables lie directly in `qv/data/asset/`, not in the `store/` subfolder that
    // FolderPaths::PATH_FOLDER_ASSET_STORE names.
    static constexpr LocalPath PATH_FILE_ASSET_DIAMOND_STORE{"qv/data/asset/dis.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_DIAMOND_STORE_EVENT{"qv/data/asset/die.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_RHYTHMPOINT_STORE{"qv/data/asset/rps.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_HEADPHONE_STORE{"qv/data/asset/hps.bin"};
    // `cds` is the card store, whereas `cdd` above holds the cards themselves.
    static constexpr LocalPath PATH_FILE_ASSET_CARD_STORE{"qv/data/asset/cds.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_CARD_INVEN_EXPAND_STORE{"qv/data/asset/ces.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_RECOMMEND_STORE{"qv/data/asset/rcs.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_RUBY_STORE{"qv/data/asset/rus.bin"};
    // `cos` and `cus` differ by one letter, as do `rcs` and `rus` above.
    static constexpr LocalPath PATH_FILE_ASSET_CONDITION_STORE{"qv/data/asset/cos.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_COMEBACK_USER_STORE{"qv/data/asset/cus.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_URLS{"qv/data/asset/url.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_BADGE{"qv/data/asset/bdg.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_PRISM{"qv/data/asset/prs.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_SKILL{"qv/data/asset/skl.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_MARATHON{"qv/data/asset/mar.bin"};
    // `mrr` is for the marathon's ranking rewards and `mpr` for its point rewards; `mrd` above
    // belongs to My Room.
    static constexpr LocalPath PATH_FILE_ASSET_MARATHON_RANKING_REWARD{"qv/data/asset/mrr.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_MARATHON_POINT_REWARD{"qv/data/asset/mpr.bin"};
    static constexpr LocalPath PATH_FILE_ASSET_MARATHON_EXCHANGE{"qv/data/asset/mex.bin"};
};

}
