#pragma once
#include "host/draw/texture.h"
#include "host/task/routine.h"
#include "state/music/albums.h"

#include <map>

namespace velmorine {

// The pictures of all albums, in memory while songs are chosen: whoever shows one has it at once.
class Covers {
public:
    using Picture = std::shared_ptr<host::Texture>;
    host::Routine Load();

    // Null for no album, and for a picture that could not be had.
    Picture Small(const AlbumInfo* album) const { return Of(album).small; }
    Picture Large(const AlbumInfo* album) const { return Of(album).large[album ? album->ImageLargeIndex : 0]; }
    Picture Light(const AlbumInfo* album) const { return Of(album).light; }  // its colours alone, to fill a room with

private:
    struct Album {
        Picture small, light, large[3];
    };
    const Album& Of(const AlbumInfo* album) const;
    std::map<const AlbumInfo*, Album> albums_;
};

}
