/*
 * Shows one album of the card book with its picture, name, number and a mark for new content.
 * SetData refills the whole cell, so a reused cell keeps nothing from its previous album.
 */
#pragma once
#include "engine_ext/remote/www_managed.h"
#include "engine_ext/widgets/flow_title.h"
#include "host/canvas/text.h"
#include "shell/view.h"

namespace velmorine {

class CardBookAlbumCellView : public View {
public:
    struct Param {
        WWWFile::DownloadPath albumPath;
        std::string name, number;
        bool isNew = false;
    };
    using OnClick = std::function<void(int index)>;
    void SetData(const Param& param, OnClick onClick) {
        onClick_ = std::move(onClick);
        WWWManaged::SetCdnTexture(album, param.albumPath);
        name->SetText(param.name), number->text = param.number;
        mark->SetActive(param.isNew);
    }

    static void VisitFields(auto& visit) {
        using Self = CardBookAlbumCellView;
        View::VisitFields(visit), visit("album", &Self::album), visit("name", &Self::name),
            visit("number", &Self::number), visit("mark", &Self::mark);
        visit("OnTap", &Self::OnTap);
    }

private:
    /* The object's tag is the index that the callback receives. SetData must have run before the
       first tap, because calling an empty std::function throws. */
    void OnTap() { onClick_(object().tag); }
    Ref<host::RawImage> album;
    Ref<FlowTitle> name;
    Ref<host::Text> number;
    Ref<host::SceneObject> mark;
    OnClick onClick_;
};

}
