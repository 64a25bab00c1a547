#include "screens/cards/book/card_book_member_detail_view.h"

#include "basic/locale_control.h"
#include "engine_ext/remote/www_managed.h"
#include "screens/cards/card_texts.h"
#include "shell/date_text.h"
#include "shell/text_format.h"

namespace velmorine {

static std::string Title(int code) { return LocaleControl::GetString(code) + " / "; }

void CardBookMemberDetailView::SetData(const Param& param) {
    constexpr int centimetresTextId = 30300013, hobbyTitleTextId = 30300026, talentTitleTextId = 30300027;
    WWWManaged::SetCdnTexture(artistRawImage, param.imagePath);
    artistNameReading->text = param.artistNameReading, artistName->text = param.artistName;
    birthday->text = Title(CardTexts::birthday) + DateText(param.birthday);
    blood->text = Title(CardTexts::bloodType) + param.blood;
    height->text =
        Title(CardTexts::height) + FormatText(LocaleControl::GetString(centimetresTextId), {int64_t(param.height)});
    ShowLine(*hobbyTitle, hobbyTitleTextId, *hobbyText, param.hobby);
    ShowLine(*specialskillTitle, talentTitleTextId, *specialskillText, param.specialskill);
}

// Shows a title with its value. The value fills the space next to the title, and scrolls if it is too long.
void CardBookMemberDetailView::ShowLine(host::Text& title, int titleCode, FlowTitle& text,
                                        const std::string& value) const {
    title.text = Title(titleCode);
    const float textWidth = TEXT_AREA_SIZE - title.PreferredWidth();
    text.object().box.size.x = textWidth;
    text.SetText(value, textWidth);
}

}
