#pragma once
#include "engine_ext/remote/download_path.h"
#include "engine_ext/widgets/flow_title.h"
#include "host/canvas/image.h"
#include "shell/view.h"

namespace velmorine {

class InvenAlbumView : public View {
public:
    void Refresh(const WWWFile::DownloadPath& albumPath, const std::string& albumName);
    void ResetPosition();  // centres the cover and the name as a group

    static void Fields(auto& field) {
        using T = InvenAlbumView;
        View::Fields(field), field("jacket", &T::jacket), field("name", &T::name), field("padding", &T::padding);
        field("below", &T::below, true);
    }

private:
    Ref<host::RawImage> jacket;
    Ref<FlowTitle> name;           // scrolls if it is too long
    Ref<host::SceneObject> below;  // optional object, aligned with the start of the name
    float padding = 8;
};

}
