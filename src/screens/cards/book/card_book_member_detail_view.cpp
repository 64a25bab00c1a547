#include "screens/cards/book/card_book_member_detail_view.h"

#include "basic/locale_control.h"
#include "engine_ext/remote/www_managed.h"
#include "shell/date_text.h"
#include "shell/text_format.h"

namespace velmorine {

static std::string Title(int code) { return LocaleControl::GetString(code) + " / "; }

void CardBookMemberDetailView::SetData(const Param& param) {
    WWWManaged::SetCdnTexture(artistRawImage, param.imagePath);
    artistNameReading->text = param.artistNameReading, artistName->text = param.artistName;
    birthday->text = Title(30300010) + DateText(param.birthday);
    blood->text = Title(30300011) + param.blood;
    height->text = Title(30300012) + FormatText(LocaleControl::GetString(30300013), {int64_t(param.height)});
    ShowLine(*hobbyTitle, 30300026, *hobbyText, param.hobby);
    ShowLine(*specialskillTitle, 30300027, *specialskillText, param.specialskill);
}

// The text uses the space next to its title, and scrolls if it doesn't fit.
void CardBookMemberDetailView::ShowLine(host::Text& title, int titleCode, FlowTitle& text,
                                        const std::string& value) const {
    title.text = Title(titleCode);
    const float room = TEXT_AREA_SIZE - title.PreferredWidth();
    text.object().box.size.x = room;
    text.SetText(value, room);
}

}
