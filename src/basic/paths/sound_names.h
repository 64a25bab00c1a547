/*
 * Maps the names that code uses for sounds to the names of the shipped files. The strings contain
 * no folder, so a caller has to add one to get a path. They must match the files letter for
 * letter, including unusual spellings and the ending `.a.bytes`. The constants are plain pointers:
 * `==` between two of them compares addresses, so compare their contents through std::string_view
 * instead.
 */
#pragma once

namespace velmorine {

// Sounds that ship with the game. The prefix BGM_ marks music; all others are sound effects.
struct SoundNames {
    // What marks music is the constant's prefix, not the file's name: this file starts with
    // `sound_`, and only the title and gacha music have files starting with `bgm_`.
    static constexpr const char* BGM_MAIN = "sound_lobby_menu.a.bytes";
    // The file name ends in `_ingame`, but the constant is the one for the result music.
    static constexpr const char* BGM_RESULT = "result_menu_ingame.a.bytes";
    static constexpr const char* BGM_INVENTORY = "sound_inventory_menu.a.bytes";
    static constexpr const char* BGM_SELECT_MUSIC = "sound_music_select.a.bytes";
    static constexpr const char* BGM_CREDIT = "sound_credit.a.bytes";
    static constexpr const char* BGM_MY_ROOM = "sound_my_room.a.bytes";
    // The title music is split into two files, an intro and a loop, each with its own constant.
    static constexpr const char* BGM_TITLE_INTRO = "bgm_sound_title_movie_intro.a.bytes";
    static constexpr const char* BGM_TITLE_LOOP = "bgm_sound_title_movie_loop.a.bytes";
    // Contains a capital S, which has to be kept where file names are case-sensitive.
    static constexpr const char* BGM_GACHA = "bgm_02Sorunda.a.bytes";
    static constexpr const char* SOUND_RESULTSCORE2S = "resultscore2s.a.bytes";
    // The spelling `recivewind` is part of the file name, so changing the string requires renaming
    // the file as well.
    static constexpr const char* SOUND_RECIVEWIND = "recivewind.a.bytes";
    static constexpr const char* SOUND_BUTTON_NORMAL = "button_normal.a.bytes";
    static constexpr const char* SOUND_BUTTON_SMALL = "button_small.a.bytes";
    static constexpr const char* SOUND_BUTTON_CANCEL = "button_cancel.a.bytes";
    static constexpr const char* SOUND_GIFT = "gift.a.bytes";
    static constexpr const char* SOUND_CARD_OPEN = "card_open.a.bytes";
    static constexpr const char* SOUND_BOX_OPEN = "box_open.a.bytes";
    // The three card constants don't share a naming pattern: this file is `get_bcard`, while those
    // for S and R cards start with `cardpack_`. Search for the constant, not for a guessed file
    // name.
    static constexpr const char* SOUND_GET_A_CARD = "get_bcard.a.bytes";
    static constexpr const char* SOUND_GET_S_CARD = "cardpack_s_get.a.bytes";
    static constexpr const char* SOUND_GET_R_CARD = "cardpack_r_get.a.bytes";
    static constexpr const char* SOUND_CARD_SLIDE = "card_slide.a.bytes";
    static constexpr const char* SOUND_ALBUM_MUSICSELECT = "album_musicselect.a.bytes";
    static constexpr const char* SOUND_START_MUSICSELECT = "start_musicselect.a.bytes";
    static constexpr const char* SOUND_EQUIP_CARD_INVENTORY = "equip_card_inventory.a.bytes";
    static constexpr const char* SOUND_POWER_UP_1_CARD_INVENTORY = "powerup_1_card_inventory.a.bytes";
    // `roop` appears in both the constant and the file name; only the string has to agree with the
    // file.
    static constexpr const char* SOUND_POWER_UP_ROOP_CARD_INVENTORY = "powerup_roop_card_inventory.a.bytes";
    static constexpr const char* SOUND_POWER_UP_G_CARD_INVENTORY = "powerup_g_card_inventory.a.bytes";
    static constexpr const char* SOUND_EVOLUTION_CARD_INVENTORY = "evolution_card_inventory.a.bytes";
    static constexpr const char* SOUND_LOCK_CARD_INVENTORY = "lock_card_inventory.a.bytes";
    static constexpr const char* SOUND_UNLOCK_CARD_INVENTORY = "unlock_card_inventory.a.bytes";
    static constexpr const char* SOUND_RAVE_1_INGAME = "rave_1_ingame.a.bytes";
    // Uses the same file as SOUND_RAVE_1_INGAME, and 4 likewise shares the file of 3. Replacing
    // `rave_1_ingame` therefore changes the sound of both 1 and 2.
    static constexpr const char* SOUND_RAVE_2_INGAME = "rave_1_ingame.a.bytes";
    static constexpr const char* SOUND_RAVE_3_INGAME = "rave_3_ingame.a.bytes";
    static constexpr const char* SOUND_RAVE_4_INGAME = "rave_3_ingame.a.bytes";
    static constexpr const char* SOUND_MISS_INGAME = "miss_ingame.a.bytes";
    static constexpr const char* SOUND_STAR_INGAME = "star_ingame.a.bytes";
    static constexpr const char* SOUND_STAMP_INGAME = "stamp_ingame.a.bytes";
    static constexpr const char* SOUND_GAMEOVER_INGAME = "gameover_ingame.a.bytes";
    static constexpr const char* SOUND_TALK_MYROOM = "talk_myroom.a.bytes";
    static constexpr const char* SOUND_CHANGE_CARD = "change_card.a.bytes";
    static constexpr const char* SOUND_RESUME_BEEP = "resume_beep.a.bytes";
    // The file is called `card_select`, so replacing that file changes the pause sound.
    static constexpr const char* SOUND_PAUSE = "card_select.a.bytes";
    static constexpr const char* SOUND_LOADING_CHEER = "loading_cheer.a.bytes";
    static constexpr const char* SOUND_EQUIP_FAIL_CARD_INVENTORY = "equipfail_card_inventory.a.bytes";
    static constexpr const char* SOUND_SLIDE_SCROLL = "slide_scroll.a.bytes";
    static constexpr const char* SOUND_USER_LEVELUP = "userlevelup.a.bytes";
    // The file names put the kind first, `normal_box` and `premium_box`, unlike the constants.
    // `box_open` above is a separate sound.
    static constexpr const char* SOUND_COLLECT_BOX_NORMAL = "normal_box.a.bytes";
    static constexpr const char* SOUND_COLLECT_BOX_PREMIUM = "premium_box.a.bytes";
    static constexpr const char* SOUND_WEEKLY_LEAGUE_TOP = "weekly_league_top.a.bytes";
    static constexpr const char* SOUND_BLUETOOTH_SYNC = "bluetooth_sync.a.bytes";
    // The files of this group start with `live_`, whereas the earlier in-game sounds, such as
    // `miss_ingame`, end in `_ingame`.
    static constexpr const char* SOUND_INGAME_TOUCH = "live_tap.a.bytes";
    static constexpr const char* SOUND_INGAME_GOOD = "live_good_judgment.a.bytes";
    static constexpr const char* SOUND_INGAME_PERFECT = "live_perfect_judgment.a.bytes";
    static constexpr const char* SOUND_INGAME_SPERFECT = "live_s_perfect_judgment.a.bytes";
    // The constant says CLER, but the file is `live_clear`.
    static constexpr const char* SOUND_INGAME_CLER = "live_clear.a.bytes";
    // Gacha effects are the ones whose files start with `se_`. There are three separate cheers:
    // this one, `se_cheer_b3` and `se_cheer_scene1`.
    static constexpr const char* SOUND_GACHA_CHEER = "se_cheer.a.bytes";
    static constexpr const char* SOUND_GACHA_MOVE6_LAST = "se_move_6last.a.bytes";
    static constexpr const char* SOUND_GACHA_FLASH_SCENE1 = "se_flash_scene1.a.bytes";
    // The file names have an underscore before the number, the constants don't: BIG1 is
    // `se_burst_big_1`. Code that builds such a name from a number has to include it.
    static constexpr const char* SOUND_GACHA_BURST_BIG1 = "se_burst_big_1.a.bytes";
    static constexpr const char* SOUND_GACHA_BURST_BIG2 = "se_burst_big_2.a.bytes";
    static constexpr const char* SOUND_GACHA_BURST_BIG3 = "se_burst_big_3.a.bytes";
    static constexpr const char* SOUND_GACHA_BURST_BIG4 = "se_burst_big_4.a.bytes";
    static constexpr const char* SOUND_GACHA_BURST_BIG5 = "se_burst_big_5.a.bytes";
    static constexpr const char* SOUND_GACHA_CHANGE = "se_change.a.bytes";
    static constexpr const char* SOUND_GACHA_FLASH_LAST = "se_flash_last.a.bytes";
    static constexpr const char* SOUND_GACHA_CHEER_B3 = "se_cheer_b3.a.bytes";
    static constexpr const char* SOUND_GACHA_CHEER_SCENE1 = "se_cheer_scene1.a.bytes";
};

}
