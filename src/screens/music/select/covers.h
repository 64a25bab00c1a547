#pragma once
#include "host/draw/texture.h"
#include "host/task/routine.h"
#include "state/music/albums.h"

#include <map>

namespace velmorine {

// Keeps all album covers in memory while the player selects a song, so that each cover appears without delay.
class Covers {
public:
    using TexturePtr = std::shared_ptr<host::Texture>;
    host::Routine Load();

    // These functions return null if the image is unavailable.
    TexturePtr SmallCover(const AlbumInfo* album) const { return Find(album).small; }
    TexturePtr LargeCover(const AlbumInfo* album) const {
        return Find(album).large[album ? album->ImageLargeIndex : 0];
    }
    // Returns a blurred cover, for the background.
    TexturePtr BlurredCover(const AlbumInfo* album) const { return Find(album).blurred; }

private:
    struct AlbumCovers {
        TexturePtr small, blurred, large[3];
    };
    const AlbumCovers& Find(const AlbumInfo* album) const;
    std::map<const AlbumInfo*, AlbumCovers> coversByAlbum_;
};

}
