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

    // Small(), Large() and Blurred() return null if the image is unavailable.
    TexturePtr Small(const AlbumInfo* album) const { return Find(album).small; }
    TexturePtr Large(const AlbumInfo* album) const { return Find(album).large[album ? album->ImageLargeIndex : 0]; }
    // Returns a blurred cover, for the background.
    TexturePtr Blurred(const AlbumInfo* album) const { return Find(album).blurred; }

private:
    struct AlbumCovers {
        TexturePtr small, blurred, large[3];
    };
    const AlbumCovers& Find(const AlbumInfo* album) const;
    std::map<const AlbumInfo*, AlbumCovers> coversByAlbum_;
};

}
