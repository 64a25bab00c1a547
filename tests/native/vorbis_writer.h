#pragma once
#include <functional>
#include <string>

namespace velmorine {

// An Ogg Vorbis file with the samples that `sample` gives, from -1 to 1, for each second of its length.
std::string WriteVorbis(double seconds, const std::function<float(double second)>& sample, int channels = 2,
                        int frequency = 44100);

}
