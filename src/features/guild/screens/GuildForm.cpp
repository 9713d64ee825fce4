/*
 * Edits a GuildInfo of its own, which the owning panel reads when it sends. Show copies the
 * starting record, fills the controls and binds them. From then on the join type and the emblem
 * change the record at once, while a typed text reaches it only through TakeText. A TextRow
 * describes each text, so both share one way of counting, cleaning and storing.
 */
#include "features/guild/screens/GuildForm.h"

#include <string>
#include <utility>

#include "app/Game.h"
#include "core/UtilText.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/TextField.h"
#include "engine/text/Strings.h"
#include "features/guild/screens/GuildMarkSettingPopupState.h"
#include "ui/GameUI.h"
#include "ui/widgets/UIDynamicLabel.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {

// The row names members of the record and of the limits instead of values, so the same code can
// read and write either text. The field's handlers keep a reference to it, so a row must live as
// long as the program.
const GuildForm::TextRow GuildForm::kIntroduction = {"Introduction", "Common_IntroduceMaxLength",
                                                     &GuildInfo::guild_introduce,
                                                     &GeneralProtocol::guild_limit_byte_summary};
const GuildForm::TextRow GuildForm::kNotice = {"Notice", "Common_NoticeMaxLength", &GuildInfo::guild_notice,
                                               &GeneralProtocol::guild_limit_byte_chat};

namespace {

std::string FieldOf(const GuildForm::TextRow& row) {
    return std::string(row.path) + "/Field";
}

int32_t MostBytes(const GuildForm::TextRow& row) {
    return (*Game::RSC().general).*row.mostBytes;
}

// Without what the server's reader, the labels or the other players cannot bear.
std::string CleanText(std::string text, const GuildForm::TextRow& row) {
    constexpr std::string_view kDots = "...";
    // Each step works on what the one before has left. The length comes last, because the
    // replacements above can change it.
    if (Util::IsJsonErrorChar(text)) {
        GameUI::ToastPopupMessegeWithTextID("Common_UnsupportedCharacter");
        text = Util::ReplaceJsonErrorChar(text);
    }
    if (UIDynamicLabel::IsUnSupportCharacter(text)) {
        GameUI::ToastPopupMessegeWithTextID("Common_UnsupportedCharacter");
        text = UIDynamicLabel::ReplaceUnSupportCharacter(text, "?");
    }
    if (Game::IsFilteredStringWidthChatProhibitWord(text)) {
        GameUI::ToastPopupMessegeWithTextID("Common_HasProhibitedWord");
        text = Game::GetFilteredStringWithChatProhibitedWord(text);
    }
    if (const int32_t most = MostBytes(row); Util::GetUnicodeStringLength(text) > most) {
        // The player is told half of the limit, in line with ShowLength: a limit of 100 is named
        // as 50.
        GameUI::ToastPopupMessege(LocalizedText::Get(row.tooLongKey, most / 2));
        // Room for the dots is taken off first. If they count 3 of a limit of 100, the text keeps
        // at most 97, and the whole stays within 100.
        text =
            Util::GetStringWithinUnicodeLength(text, most - Util::GetUnicodeStringLength(kDots)) + std::string(kDots);
    }
    return text;
}

}  // namespace

void GuildForm::Show(const GuildInfo& start) {
    guild = start;
    for (const TextRow* row : {&kIntroduction, &kNotice}) {
        // A panel without "Notice" simply leaves that text out.
        if (Object().FindOptional(row->path)) ShowText(*row);
    }
    SetJoinType(guild.member_join_type);
    SetMark(guild.GuildMark());
    BindTap("JoinCondition/Button_L", [this] { StepJoinType(-1); }, kChoose);
    BindTap("JoinCondition/Button_R", [this] { StepJoinType(1); }, kChoose);
    BindTap(
        "Emblem/Button",
        [this] {
            // The choice comes later, when the form may be gone, so the handler holds a Ref and
            // tests it.
            GuildMarkSettingPopupState::OpenPopup(guild.guild_mark, [self = Ref(this)](int32_t mark) {
                if (self) self->SetMark(mark);
            });
        },
        kChoose);
}

// --- The texts

void GuildForm::ShowText(const TextRow& row) {
    auto& field = Get<TextField>(FieldOf(row));
    field.keyboard = KeyboardKind::NamePhonePad;
    field.SetText(guild.*row.text);
    field.onChange.Set(this, [this, &row] { ShowLength(row); });
    field.onCommit.Set(this, [this, &row] {
        // A blank commit leaves the record's text as it was. A direct call of TakeText does store
        // the empty text.
        if (!Strings::Trim(Get<TextField>(FieldOf(row)).Text()).empty()) TakeText(row);
    });
    ShowLength(row);
}

void GuildForm::ShowLength(const TextRow& row) const {
    const int32_t length = Util::GetUnicodeStringLength(Get<TextField>(FieldOf(row)).Text());
    // Whole division: a length of 7 with a limit of 100 shows 3 of 50.
    SetTextById(std::string(row.path) + "/Count", "Common_InputCharNum", length / 2, MostBytes(row) / 2);
}

bool GuildForm::TakeText(const TextRow& row) {
    auto& field = Get<TextField>(FieldOf(row));
    const std::string typed(Strings::Trim(field.Text()));
    guild.*row.text = CleanText(typed, row);
    field.SetText(guild.*row.text);
    ShowLength(row);
    // Compared with the trimmed text, so spaces at the ends do not count as a change: " hi " gives
    // "hi" and true. A text that was cut or had characters replaced gives false.
    return guild.*row.text == typed;
}

// --- Who may join, and the emblem

void GuildForm::SetJoinType(GuildState::GUILD_JOIN_TYPE type) {
    guild.member_join_type = type;
    SetText("JoinCondition/Text_Info", GuildState::GetJoinTypeName(type));
}

void GuildForm::StepJoinType(int32_t step) {
    constexpr auto kCount = static_cast<int32_t>(GuildState::GUILD_JOIN_TYPE::MAX);
    // Adding the count keeps the remainder from going negative. With 4 types, a step of -1 from 0
    // gives (0 - 1 + 4) % 4 = 3, and a step of 1 from 3 gives 0. This needs types that run from 0
    // without gaps up to MAX.
    const int32_t next = (static_cast<int32_t>(guild.member_join_type) + step + kCount) % kCount;
    SetJoinType(GuildState::GUILD_JOIN_TYPE{next});
}

void GuildForm::SetMark(int32_t mark) {
    constexpr float kSize = 92;
    // The record and the picture are set together, so what is sent is what the player sees.
    guild.guild_mark = mark;
    ZORIconCreater::SetZORIcon(ZORIconCreater::GUILD_MARK_ICON, Find("Emblem/GuildMark"), mark, kSize, kSize);
}

}  // namespace gh
