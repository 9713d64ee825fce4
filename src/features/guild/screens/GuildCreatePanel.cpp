/*
 * Runs the form for founding a guild: a name field of its own, with the shared GuildForm for the
 * introduction, the join type and the emblem. SetUI starts both from a fresh record. The name
 * enters that record only through TakeName, and OnGuildCreate sends the record once the price, the
 * name and the introduction have passed.
 */
#include "features/guild/screens/GuildCreatePanel.h"

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/TextField.h"
#include "engine/text/Strings.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildName.h"
#include "features/guild/requests/GuildMembershipRequests.h"
#include "features/guild/screens/GuildForm.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {

constexpr std::string_view kNameField = "GuildName/Field";

int32_t FoundingPrice() {
    return Game::RSC().general->guild_create_cost;
}

}  // namespace

GuildForm& GuildCreatePanel::Form() const {
    // The first call may create the component and later ones find the same, so the panel keeps no
    // pointer to it.
    return Object().GetOrAddComponent<GuildForm>();
}

void GuildCreatePanel::init(PopupState& owner) {
    GuildBasicPanel::init(owner);
    auto& name = Get<TextField>(kNameField);
    name.keyboard = KeyboardKind::NamePhonePad;
    name.onCommit.Set(this, [this] {
        // A blank commit is ignored here; OnGuildCreate has its own message for a missing name.
        if (!Strings::Trim(Get<TextField>(kNameField).Text()).empty()) TakeName();
    });
    BindTap("Create_Button", [this] { OnGuildCreate(); }, kChoose);
}

bool GuildCreatePanel::IsFocusName() const {
    return !Get<TextField>("Introduction/Field").HasFocus();
}

// The own record suggests the same mark each time.
void GuildCreatePanel::SetUI() {
    GuildInfo guild;
    guild.Init();
    guild.guild_mark = GuildDataManager::myGuildInfo().guildInfo.GuildMark();
    Get<TextField>(kNameField).SetText("");
    Form().Show(guild);
    Get<CurrencyText>("Create_Button/Cost").SetCost(QFGoodsType::Type::HONORS_POINT, FoundingPrice());
}

void GuildCreatePanel::InitJoinType() {
    Form().SetJoinType(GuildState::GUILD_JOIN_TYPE::LEVEL_NONE);
}

bool GuildCreatePanel::TakeName() {
    auto& field = Get<TextField>(kNameField);
    const std::string name(Strings::Trim(field.Text()));
    const bool isFit = CheckGuildName(name) == GuildNameFault::None;
    // An unfit name also clears the record, so that a good name taken earlier cannot be sent in
    // its place.
    Form().guild.guild_name = isFit ? name : "";
    if (!isFit) field.SetText("");
    return isFit;
}

void GuildCreatePanel::OnGuildCreate() {
    GuildForm& form = Form();
    // With a price of 500 and 320 points, 180 are missing, and the message names that number.
    // Exactly 500 points are enough.
    if (const int32_t missing = FoundingPrice() - UserStat::MyStat().HonorPoint(); missing > 0)
        return GameUI::ToastPopupMessege(LocalizedText::Get("GuildCreatePanel_WarningNeedHonorPoint", missing));
    if (Strings::Trim(Get<TextField>(kNameField).Text()).empty())
        return GameUI::ToastPopupMessegeWithTextID("GuildError_FAILURE_GUILD_CREATE_ERROR_GUILD_NAME_EMPTY");
    // The introduction is looked at only when the name fits. If cleaning changed it, nothing is
    // sent, and the player first sees what is left.
    if (!TakeName() || !form.TakeText(GuildForm::kIntroduction)) return;
    // Filled in only in the record; the field on the screen stays blank.
    if (form.guild.guild_introduce.empty())
        form.guild.guild_introduce = LocalizedText::Get("GuildCreatePanel_DefaultIntroduction");
    QFNetwork::RequestPacket<QFReqGuildManageCreate>(form.guild);
}

}  // namespace gh
