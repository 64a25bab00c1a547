/*
 * Names the folders that file paths are built from, each as a relative path plus a reference to
 * one of the root folders. Downloaded files use the default persistent root, while the temporary
 * and built-in folders name their root explicitly. A file's path is made by adding its name to a
 * folder with LocalPath's `+`, which inserts no separator, so a folder string has to end in a
 * slash. Many folders lie inside others in this list, so work on a whole folder tree also reaches
 * the nested ones.
 */
#pragma once
#include "basic/paths/local_path.h"

namespace velmorine {

// Folders for downloaded and built-in files. Don't correct the odd spellings: players already have files in these
// folders.
struct FolderPaths {
    // Adding "a.png" to a folder such as `qv/image/card/` gives the root followed by
    // `qv/image/card/a.png`. Without the final slash it would be `qv/image/carda.png`.
    static constexpr LocalPath PATH_FOLDER_DOCUMENT{"qv/"};
    // Has the same relative path as PATH_FOLDER_DOCUMENT, so only the root keeps temporary files
    // apart from lasting ones.
    static constexpr LocalPath PATH_FOLDER_TEMP{"qv/", Folders::cache};
    // The relative path is empty, so this is the assets root itself. File names are joined
    // directly to the root string, which has to supply its own separator.
    static constexpr LocalPath PATH_FOLDER_BUILTIN{"", Folders::assets};
    // Built-in folders have no `qv/` prefix, unlike the downloaded ones.
    static constexpr LocalPath PATH_FOLDER_BUILTIN_BGM{"new_bgm/", Folders::assets};
    static constexpr LocalPath PATH_FOLDER_BUILTIN_SOUNDFX{"new_soundfx/", Folders::assets};

    static constexpr LocalPath PATH_FOLDER_DATA{"qv/data/"};
    static constexpr LocalPath PATH_FOLDER_ASSET{"qv/data/asset/"};
    // DataFiles keeps its store tables one level higher, directly in PATH_FOLDER_ASSET.
    static constexpr LocalPath PATH_FOLDER_ASSET_STORE{"qv/data/asset/store/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE{"qv/image/"};
    static constexpr LocalPath PATH_FOLDER_VIDEO{"qv/video/"};
    static constexpr LocalPath PATH_FOLDER_SEQ{"qv/seq/"};
    static constexpr LocalPath PATH_FOLDER_SOUND{"qv/sound/"};
    static constexpr LocalPath PATH_FOLDER_SOUND_PREVIEW{"qv/sound/preview/"};
    static constexpr LocalPath PATH_FOLDER_SOUND_ALBUM_VOICE{"qv/sound/voice/"};
    static constexpr LocalPath PATH_FOLDER_SOUND_EVENT_ATTENDANCE_VOICE{"qv/sound/attendance_voice/"};
    static constexpr LocalPath PATH_FOLDER_SOUND_RESULT_VOICE{"qv/sound/result_voice/"};
    // The capital G matters on file systems that distinguish case. The image folder for
    // backgrounds is spelled `background/`.
    static constexpr LocalPath PATH_FOLDER_SOUND_BACKGROUND_VOICE{"qv/sound/backGround/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_TITLE{"qv/image/title/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_ICON{"qv/image/icon/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_BANNER{"qv/image/banner/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_AUTO_SYNC{"qv/image/autoSync/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_ARTIST_EMPTY{"qv/image/artistEmpty/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_ARTIST_NAME{"qv/image/artistName/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_ARTIST_NAME_STROKE{"qv/image/artistNameStroke/"};
    // `cardName/` has no constant of its own; only its subfolders `name/` and `sign/` do.
    static constexpr LocalPath PATH_FOLDER_IMAGE_ARTIST_NAME_CARDNAME{"qv/image/cardName/name/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_ARTIST_SIGN_CARDNAME{"qv/image/cardName/sign/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_ARTIST_BEST_ARTIST{"qv/image/bestArtist/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_ARTIST_TUTORIAL{"qv/image/tutorialArtist/"};
    // Written entirely in lower case, unlike neighbours such as `tutorialArtist/`. The same goes
    // for `albumicon/` and `eventlogin/`.
    static constexpr LocalPath PATH_FOLDER_IMAGE_TITLE_JACK_EVENT{"qv/image/titlejackevent/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_ARTIST_CARD_BOOK_PHOTO{"qv/image/cardBook/photo/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_ARTIST_CARD_BOOK_NAME{"qv/image/cardBook/name/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_ARTIST_INGAME{"qv/image/ingame/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_ARTIST_LOBBY_WEEKLY{"qv/image/weekly/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_THEME_TYPE_GRADE{"qv/image/themeType/grade/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_ALBUM{"qv/image/album/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_ALBUMICON{"qv/image/albumicon/"};
    // Starts with `CardBook/`, while the photo and name folders above use `cardBook/`. Where case
    // counts, these are two separate folders, so the strings can't be merged.
    static constexpr LocalPath PATH_FOLDER_IMAGE_ALBUM_CONTENT{"qv/image/CardBook/Content/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_CARD{"qv/image/card/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_NEWS{"qv/image/news/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_NOTICE{"qv/image/notice/"};
    // `Bg/` has a capital B here, but the collect event's folder is `bg/`.
    static constexpr LocalPath PATH_FOLDER_IMAGE_MUSIC_BG{"qv/image/music/Bg/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_PROFILE{"qv/image/profile/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_FAVORITE{"qv/image/favorite/"};
    // The constant's own name never reaches the disk; only the string decides where the files are.
    static constexpr LocalPath PAHT_FOLDER_IMAGE_SMALLFACE{"qv/image/smallFace/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_NATION{"qv/image/nation/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_MESSAGE{"qv/image/message/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_HELP{"qv/image/help/"};
    // Lies beside `help/`, not inside it, so clearing one doesn't affect the other.
    static constexpr LocalPath PATH_FOLDER_IMAGE_HELP_FULL{"qv/image/helpFull/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_UPDATE_NOTICE{"qv/image/updateNotice/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_ACHIEVEMENT_ICON{"qv/image/achievement/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_ACHIEVEMENT_RANGE_ICON{"qv/image/achievementRange/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_BACK_GROUND{"qv/image/background/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_LOBBY_ARTIST{"qv/image/lobbyArtist/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_STATISTICS_HEADER{"qv/image/statistics/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_COLLECT_EVENT_ITEM{"qv/image/collectEvent/item/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_COLLECT_EVENT_BG{"qv/image/collectEvent/bg/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_PRISM{"qv/image/prism/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_BADGE{"qv/image/badge/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_EVENT_LOGIN_BG{"qv/image/eventlogin/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_RAFFLE_EVENT{"qv/image/raffleEvent/"};
    // Nested in the raffle event's folder. The marathon event's folders below are arranged in the
    // same way.
    static constexpr LocalPath PATH_FOLDER_IMAGE_RAFFLE_EVENT_ITEM_BACKGROUND{"qv/image/raffleEvent/itemBackground/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_MARATHON_EVENT{"qv/image/marathonEvent/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_MARATHON_EVENT_EVENT_BG{"qv/image/marathonEvent/eventBackground/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_MARATHON_EVENT_EXCHANGE_PRODUCT{
        "qv/image/marathonEvent/exchangeProduct/"};
    // Lies inside PATH_FOLDER_IMAGE_ARTIST_INGAME, although the constants' names don't show it.
    static constexpr LocalPath PATH_FOLDER_IMAGE_INGAME_BACKGROUND{"qv/image/ingame/background/"};
    // Parent of the folders below; removing it with its contents removes the pictures of every
    // store listed here.
    static constexpr LocalPath PATH_FOLDER_IMAGE_STORE{"qv/image/store/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_STORE_DIAMOND{"qv/image/store/diamond/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_STORE_DIAMOND_EVENT{"qv/image/store/diamondEvent/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_STORE_RHYTHM_POINT{"qv/image/store/rhythmPoint/"};
    // The folder is `heaphone/` on disk. Another spelling would point to a different folder and
    // miss the files already saved.
    static constexpr LocalPath PATH_FOLDER_IMAGE_STORE_HEADPHONE{"qv/image/store/heaphone/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_STORE_CARD{"qv/image/store/card/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_STORE_CARD_INVEN_EXPAND{"qv/image/store/cardInvenExpand/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_STORE_RECOMMNEND{"qv/image/store/recommend/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_STORE_CONDITION{"qv/image/store/condition/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_STORE_COMEBACK_USER{"qv/image/store/comebackUser/"};
    static constexpr LocalPath PATH_FOLDER_IMAGE_STORE_RUBY{"qv/image/store/ruby/"};
};

}
