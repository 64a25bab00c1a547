/*
 * Writes a member's profile into the labels of the detail page. SetData puts a localized heading
 * before the birthday, blood type and height in a single label, while hobby and talent go through
 * ShowLine, which uses a separate title and a scrolling value.
 */
#include "screens/cards/book/card_book_member_detail_view.h"

#include "basic/locale_control.h"
#include "engine_ext/remote/www_managed.h"
#include "screens/cards/card_texts.h"
#include "shell/date_text.h"
#include "shell/text_format.h"

namespace velmorine {

static std::string FormatHeading(int textId) { return LocaleControl::GetString(textId) + " / "; }

void CardBookMemberDetailView::SetData(const Param& param) {
    constexpr int centimetresTextId = 30300013, hobbyTitleTextId = 30300026, talentTitleTextId = 30300027;
    WWWManaged::SetCdnTexture(artistRawImage, param.imagePath);
    artistNameReading->text = param.artistNameReading, artistName->text = param.artistName;
    birthday->text = FormatHeading(CardTextIds::birthday) + FormatDate(param.birthday);
    blood->text = FormatHeading(CardTextIds::bloodType) + param.blood;
    height->text = FormatHeading(CardTextIds::height) +
                   FormatText(LocaleControl::GetString(centimetresTextId), {int64_t(param.height)});
    ShowLine(*hobbyTitle, hobbyTitleTextId, *hobbyText, param.hobby);
    ShowLine(*specialskillTitle, talentTitleTextId, *specialskillText, param.specialskill);
}

// Shows a title with its value. The value fills the space next to the title and scrolls if it is too long.
void CardBookMemberDetailView::ShowLine(host::Text& titleLabel, int titleTextId, FlowTitle& valueLabel,
                                        const std::string& value) const {
    titleLabel.text = FormatHeading(titleTextId);
    // Needs the title's text to be set first, as the width left depends on it: with TEXT_AREA_SIZE
    // at 225 and a title 80 wide, the value gets 145, both for its box and as the width passed to
    // SetText.
    const float valueWidth = TEXT_AREA_SIZE - titleLabel.PreferredWidth();
    valueLabel.object().box.size.x = valueWidth;
    valueLabel.SetText(value, valueWidth);
}

}
