#pragma once
#include "host/canvas/toggle.h"
#include "shell/popup/popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

class MusicListSortPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Recommended_Sort_Refine";
    struct Param : Popup::Param {
        int sort = 0, attributes = 0, clear = 0;  // as stored in SelectMusicControl
    };
    struct Result : Popup::Result {
        int sort = 0, attributes = 0, clear = 0;
    };
    static void Fields(auto& field) {
        using T = MusicListSortPopup;
        Popup::Fields(field), field("sort", &T::sort), field("attributes", &T::attributes), field("clear", &T::clear);
        field("OnChoose", &T::OnChoose);
    }

private:
    void OnPopupDidStart() override;
    void OnChoose(host::Toggle& toggle);
    using Choice = std::vector<Ref<host::Toggle>>;  // the first toggle stands for 0, every other toggle for one flag
    Choice sort, attributes, clear;
};

class MusicListSortPresenter : public IPresenter {
    host::Routine Run() override;
};

}
