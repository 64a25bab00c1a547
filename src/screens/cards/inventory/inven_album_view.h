#pragma once
#include "engine_ext/remote/download_path.h"
#include "engine_ext/widgets/flow_title.h"
#include "host/canvas/image.h"
#include "shell/view.h"

namespace velmorine {

// An album's jacket and its name, side by side.
class InvenAlbumView : public View {
public:
    void Refresh(const WWWFile::DownloadPath& albumPath, const std::string& albumName);
    void ResetPosition();  // the middle of both together is that of the view

    static void Fields(auto& f) {
        using T = InvenAlbumView;
        View::Fields(f), f("jacket", &T::jacket), f("name", &T::name), f("padding", &T::padding);
        f("below", &T::below, true);
    }

private:
    Ref<host::RawImage> jacket;
    Ref<FlowTitle> name;           // a long one runs through what the jacket leaves
    Ref<host::SceneObject> below;  // starts where the name does
    float padding = 8;
};

}
