/*
 * Fills the panel of one base and runs its buttons. Open stores the base's index, and SetUI
 * redraws the panel from the shared guild battle data, which small getters look up again at each
 * call by the map's side and that index. Init has to come first, since map_ is used without a
 * test. On the history tab a tap on a row opens a preview of the parties that attacker used, and
 * attacker_ ties the marked row to the preview. Open, a change of tab and OnClose all pass through
 * HideOffenceParty, which clears the two together.
 */
#include "features/guildbattle/screens/GuildBattleBaseInfoPopupUI.h"

#include "engine/animation/Animation.h"
#include "engine/controls/RadioButton.h"
#include "engine/words/Says.h"
#include "features/chat/QFChatUI.h"
#include "features/guild/GuildDataManager.h"
#include "features/guildbattle/screens/GuildBattleFighter.h"
#include "features/guildbattle/screens/GuildBattleMapUIPopupState.h"
#include "features/guildbattle/screens/GuildBattlePartySelectPopupState.h"
#include "features/guildbattle/screens/GuildBattleSimplePartyUI.h"
#include "features/guildbattle/screens/GuildVirtualBattlePartySelectPopupState.h"
#include "features/heroes/UnitIcon.h"
#include "features/parties/SimplePartySlot.h"
#include "features/pets/PetIcon.h"
#include "features/social/PlayerPhoto.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {
namespace baseinfo {

const TemplateComponent<GuildBattleBaseInfoPopupUI> registered("GuildBattleBaseInfoPopupUI");

constexpr std::string_view kAttackers = "05AttackInfo/AttackInfoScrollList", kAttackerParties = "Popup_GBAttackerInfo";
// The three party ids are 11, 12 and 13. kFirstParty + index serves both as the key into
// offence_party and as the number in the name of the PartyPreview node.
constexpr int32_t kFirstParty = 11, kParties = 3, kMembers = 5;

GuildBattleDataManager& Battle() {
    return GuildDataManager::guildBattleInfo();
}

}  // namespace baseinfo

struct GBBaseScoreListItemContainer : ScreenComponent<> {
    void Show(const GuildBattleBaseScoreData& attack) const {
        GuildBattleFighter{attack.offence_platform_id, attack.offence_nickname, attack.offence_level,
                           attack.offence_past_group, attack.offence_raid_winner}
            .Show(*this);
        // The same test decides in OnAttacker whether a tap opens the preview, so the two have to
        // agree.
        SetActive("Parties", !attack.offence_party.empty());
        // Stars count from 1: with opened_wave at 2, star_1 and star_2 are shown and star_3 is
        // hidden.
        for (int32_t star = 1; star <= baseinfo::kParties; ++star)
            SetActive(Format("Star/star_{0}", star), star <= attack.opened_wave);
        Says::On(Get("Star"), Format("{0} of 3 parties beaten", attack.opened_wave));
    }
};

// A party that attacked the base. One that was no more needed is greyed.
struct OffencePartyPreview {
    enum class PREVIEW_STATE { WIN, LOSE, READY };

    // Fills one preview. A null party means that the record holds none under this id; the frames
    // are still written, because the same nodes serve one attacker after another.
    static void SetParty(const ScreenPart& place, const GuildBattleBaseScoreData::OffencePartyInfo* party,
                         PREVIEW_STATE state) {
        constexpr float kHeroSize = 88, kPetSize = 74;
        place.SetActive("star", party && state == PREVIEW_STATE::WIN);
        for (int32_t index = 0; index < baseinfo::kMembers; ++index) {
            // A party may have fewer than five members. The places left over get id 0, so that
            // they don't keep the hero of the attacker shown before.
            const bool isThere = party && index < std::ssize(party->memberRscIds);
            SimplePartySlot slot{.unit_rsc_id = isThere ? party->memberRscIds[index] : 0};
            slot.CreateUnit();
            auto& icon = place.Get<UnitIcon>(Format("EmptyFrame_{0}/UnitIcon", index));
            icon.SetPlainUnit(slot.unit);
            icon.SetSize(kHeroSize, kHeroSize);
            icon.SetBlind(state == PREVIEW_STATE::READY);
        }
        SimplePetSlot pet{.pet_rsc_id = party ? party->petRscId : 0};
        pet.CreatePet();
        auto& icon = place.Get<PetIcon>("Pet_Frame/PetUnit");
        // Switched before the early return, or the pet of the party shown before would stay in
        // view when this one has none.
        icon.Object().SetActive(pet.pet != nullptr);
        if (!pet.pet) return;
        icon.SetPet(pet.pet);
        icon.SetSize(kPetSize, kPetSize);
        icon.MarkPetLv(false);
        icon.SetBlind(state == PREVIEW_STATE::READY);
    }
};

}  // namespace

// Asked of the map at each call and not stored, so the getters below follow the map when it
// changes sides.
bool GuildBattleBaseInfoPopupUI::IsAttack() const {
    return map_->GuildWarMap == GUILD_BATTLE_MAP_TYPE::ATTACK;
}

// Null when the list has no entry for the index, so callers test it before they use it.
const GuildBattleBaseData* GuildBattleBaseInfoPopupUI::Base() const {
    const GuildBattleBaseListData& bases = IsAttack() ? baseinfo::Battle().guild_enemy_info.attackStageList
                                                      : baseinfo::Battle().guild_my_info.defenceStageList;
    return bases.GetBaseData(current_battle_index);
}

const GuildBattleBaseScoreListData& GuildBattleBaseInfoPopupUI::Scores() const {
    return IsAttack() ? baseinfo::Battle().guild_enemy_info.baseScoreList
                      : baseinfo::Battle().guild_my_info.baseScoreList;
}

const GuildBattleDeckListData& GuildBattleBaseInfoPopupUI::Decks() const {
    return IsAttack() ? baseinfo::Battle().guild_enemy_info.enemyDeckInfo
                      : baseinfo::Battle().guild_my_info.defenceDeckInfo;
}

GuildBattleSimplePartyUI& GuildBattleBaseInfoPopupUI::Parties() const {
    return Get<GuildBattleSimplePartyUI>("03Right_Party");
}

// --- Opening and closing

void GuildBattleBaseInfoPopupUI::Init(GuildBattleMapUIPopupState& map) {
    map_ = &map;
    // 0 stands for no base, as the map numbers its bases from 1.
    current_battle_index = 0;
    Object().SetActive(false);
    // Only the button makes the map check the battle. When the map itself closes the panel it
    // calls OnClose directly.
    const auto close = [this] {
        OnClose();
        map_->IsValidGuildBattle();  // Tells when the battle is over meanwhile.
    };
    BindTap("00CloseButton", close, kChoose);
    BindTap("Tap_01Party", [this] { ShowTab(BASE_UI_INFO_TYPE::PARTY); }, "Silence");
    BindTap("Tap_02Score", [this] { ShowTab(BASE_UI_INFO_TYPE::HISTORY); }, "Silence");
    BindTap("04Attack_Button", [this] { OnGoToAttackParty(); }, kChoose);
    BindTap("04OK_Button", [this] { OnBattle(); }, kChoose);
    BindClick(std::string(baseinfo::kAttackerParties) + "/02Button_Close", [this] { HideOffenceParty(); });
    auto& attackers = Records<GBBaseScoreListItemContainer>(baseinfo::kAttackers);
    attackers.OnTap("", [this](const GuildBattleBaseScoreData& attack) { OnAttacker(attack); });
    // The mark on a row depends on attacker_, so whoever changes that must refresh the list
    // afterwards, as OnAttacker and HideOffenceParty do through UpdateThumbNail.
    attackers.Decorate([this](GBBaseScoreListItemContainer& row, const GuildBattleBaseScoreData& attack) {
        row.SetActive("Select", attack.offence_user_id == attacker_);
    });
}

void GuildBattleBaseInfoPopupUI::Open(int32_t battleIndex) {
    // Read before SetActive, after which it would be true in any case.
    const bool wasOpen = Object().ActiveSelf();
    Object().SetActive(true);
    Get<Animation>("").Play(wasOpen ? "UI_PopupNextStageList" : "UI_PopupStageList");
    // Needed once for each opening. When the player goes from base to base with the panel open,
    // this is skipped and only the content changes.
    if (!wasOpen) {
        QFChatUI::UpdateNotifyFrame();
        map_->SetActiveBaseViewBtn(false);
        Parties().Init(/*hideReady=*/false, /*inverse=*/true);
    }
    // std::exchange stores the new index and hands back the old one, so the tab returns to the
    // parties only for another base. OnClose sets the index to 0, so opening base 5, closing it
    // and opening it again compares 0 with 5 and counts as a change too.
    if (std::exchange(current_battle_index, battleIndex) != battleIndex) {
        currentType = BASE_UI_INFO_TYPE::PARTY;
        Parties().SetDefenceType(GuildBattleSimplePartyUI::Type::DEFENCE_3VS3);
    }
    // Comes before SetUI, so that the new rows are drawn with no attacker marked.
    HideOffenceParty();
    SetUI();
}

void GuildBattleBaseInfoPopupUI::OnClose() {
    current_battle_index = 0;
    HideOffenceParty();
    // The counterpart of Init in Open, which runs again at the next opening because the object is
    // inactive by then.
    Parties().Destroy();
    Object().SetActive(false);
    QFChatUI::UpdateNotifyFrame();
    map_->SetActiveBaseViewBtn(true);
}

// --- Drawing

void GuildBattleBaseInfoPopupUI::ShowTab(BASE_UI_INFO_TYPE tab) {
    // The chosen attacker is dropped with the tab, so coming back to the history starts with no
    // row marked and no preview.
    currentType = tab;
    HideOffenceParty();
    SetUI();
}

// Also called by the map's UpdateBaseInfo while the panel is open. It leaves attacker_ alone, so
// an open preview and its mark outlast such a redraw.
void GuildBattleBaseInfoPopupUI::SetUI() {
    const bool isParty = currentType == BASE_UI_INFO_TYPE::PARTY;
    Get<RadioButton>("Tap_01Party").SetValue(isParty);
    Get<RadioButton>("Tap_02Score").SetValue(!isParty);
    SetActive("03Right_Party", isParty);
    SetActive("05AttackInfo", !isParty);
    SetActive("04Attack_Button", IsAttack());
    SetActive("04OK_Button", !IsAttack());
    // Both reasons are worked out on each redraw, though only one of the buttons is visible. An
    // empty reason means that the action is allowed.
    CloseFor("04Attack_Button", WhyNoAttack());
    CloseFor("04OK_Button", WhyNoPractice());
    ShowDefender();
    isParty ? ShowParties() : ShowAttackers();
}

void GuildBattleBaseInfoPopupUI::ShowDefender() const {
    const GuildBattleBaseData* base = Base();
    // A base can have an entry and still no defender, in which case defence_userId is not above 0.
    // The level is then emptied, so that the last defender's doesn't remain.
    const bool isDefended = base && base->defence_userId > 0;
    SetText("01Title/01Text",
            isDefended ? base->user_info.nickName : LocalizedText::Get("Common_GuildBattleBaseUserEmpty"));
    SetText("01Title/Text_Level", isDefended ? GuildBattleFighter::LevelText(base->user_info.level) : "");
}

void GuildBattleBaseInfoPopupUI::ShowParties() const {
    SetActive("Loading", Decks().IsSendPacket());
    const GuildBattleBaseData* base = Base();
    // Also guards the use of base further down: without an entry, without known decks or after the
    // battle was deleted, the parties are cleared with a null deck.
    const bool isThere = base && Decks().IsKnown() &&
                         baseinfo::Battle().GuildBattleDetailState(map_->GuildWarMap) !=
                             QFGuild::GUILD_BATTLE_DETAIL_STATE::DELETE_BATTLE;
    if (!isThere) return Parties().SetData(nullptr, /*opened=*/0);
    // The second argument says how much is open to view. On the enemy's map that is the base's
    // occupy_state, while the guild's own parties are passed as fully opened.
    Parties().SetData(&Decks().GetDeckInfoToBattleIndex(current_battle_index),
                      IsAttack() ? base->occupy_state : GuildBattleSimplePartyUI::kAllOpened, IsAttack());
}

// --- Attack and practice

std::string GuildBattleBaseInfoPopupUI::WhyNoAttack() const {
    // Returns the first reason that applies, so the order decides what the player reads. Someone
    // with no attacks left who has also attacked this base already is told about the attacks left.
    // The test for a defender comes first and covers a null base as well.
    const GuildBattleBaseData* base = Base();
    const GuildBattleMemberData& me = baseinfo::Battle().guild_my_info.guild_battle_member;
    if (!base || base->defence_userId <= 0) return LocalizedText::Get("Common_GuildBattleBaseNotUserInfo");
    if (!baseinfo::Battle().IsAttackPossible()) return LocalizedText::Get("Common_OnlyUseBattle");
    if (me.battle_join_check != QFGuild::GUILD_BATTLE_REGIST::JOIN)
        return LocalizedText::Get("Common_NotDefenceSettingIsNotGuildBattle");
    if (me.offence_count < 1) return LocalizedText::Get("GuildBattleBasePartyUI_NotEnoughtOffenceCount");
    if (me.IsAttacked(current_battle_index)) return LocalizedText::Get("GuildBattleBasePartyUI_AlreadyBattle");
    return "";
}

std::string GuildBattleBaseInfoPopupUI::WhyNoPractice() const {
    const GuildBattleBaseData* base = Base();
    // The order matters: base is tested before it is used, and OnBattle is asked only about a
    // defender of the player's own guild.
    const bool isPossible =
        base && !IsAttack() && baseinfo::Battle().guild_virtual_battle.OnBattle(base->defence_userId);
    return isPossible ? "" : LocalizedText::Get("GuildVirtualBattlePartySelectPopupState_NotUseVirtualGuildBattle");
}

void GuildBattleBaseInfoPopupUI::OnBattle() const {
    const GuildBattleBaseData* base = Base();
    // Tested again at the tap, because the battle may have ended since the button was drawn. The
    // map is asked first, so its check takes place even when there is no base.
    if (!map_->IsValidGuildBattle() || !base) return;
    // Goes into the shared battle data before the party selection opens; the opponent is passed as
    // an argument instead.
    baseinfo::Battle().guild_virtual_battle.virtualBattleType =
        GuildVirtualBattleData::GUILD_VIRTUAL_BATTLE_TYPE::GUILD_BATTLE_MAP;
    GuildVirtualBattlePartySelectPopupState::Open(base->defence_userId);
}

void GuildBattleBaseInfoPopupUI::OnGoToAttackParty() const {
    const GuildBattleBaseData* base = Base();
    if (!map_->IsValidGuildBattle() || !base) return;
    // Takes a copy of the index and not this. The confirmation may come after the panel has
    // closed, when current_battle_index is back at 0.
    const auto attack = [index = current_battle_index] { GuildBattlePartySelectPopupState::Open(index); };
    // Goes straight on only when the base has not fallen and no attack on it is notified.
    // Otherwise the player must confirm, and if both hold, the text for a fallen base is used.
    if (!base->IsOccupied() && base->battle_noti_count() == 0) return attack();
    GameUI::OpenMessageTwoButtonPopupWithTextID(
        "Common_Notice",
        base->IsOccupied() ? "GuildBattleBasePartyUI_ConfirmText" : "GuildBattleBasePartyUI_IsAttakedConfirmText",
        "Common_Cancel", "Common_Confirm", attack);
}

// --- The attackers of today

void GuildBattleBaseInfoPopupUI::ShowAttackers() const {
    SetActive("Loading", !baseinfo::Battle().guild_my_info.IsDataCompleted());
    const int64_t today = baseinfo::Battle().guild_battle_time.guild_battle_daily_battle_start;
    std::vector<GuildBattleBaseScoreData> attacks;
    std::vector<int64_t> photos;
    for (const GuildBattleBaseScoreData& attack : Scores().GetBattleBaseScoreDataToBattleIndex(current_battle_index)) {
        // The list also holds attacks from before today. With a day that starts at 1000, an attack
        // at 999 is left out and one at 1000 is kept.
        if (attack.date_add_time < today) continue;
        attacks.push_back(attack);
        photos.push_back(attack.offence_platform_id);
    }
    // The rows are moved into the list, so attacks must not be read after this.
    Records<GBBaseScoreListItemContainer>(baseinfo::kAttackers).Show(std::move(attacks));
    PlayerPhoto::AskFor(std::move(photos));
}

void GuildBattleBaseInfoPopupUI::UpdateThumbNail() const {
    // False when the other tab is open or the whole panel is closed, so HideOffenceParty can call
    // this in any state without touching a list that isn't visible.
    if (Get("05AttackInfo").ActiveInHierarchy()) Records<GBBaseScoreListItemContainer>(baseinfo::kAttackers).Refresh();
}

void GuildBattleBaseInfoPopupUI::OnAttacker(const GuildBattleBaseScoreData& attack) {
    // A second tap on the marked row closes its preview.
    if (attack.offence_user_id == attacker_) return HideOffenceParty();
    // Leaves attacker_ as it is, so a preview already open for someone else stays, together with
    // its mark.
    if (attack.offence_party.empty())
        return GameUI::ToastPopupMessegeWithTextID("GuildBattleOffencePartyHistoryUI_NotRecord");
    // Set before the refresh, which reads it to mark the row.
    attacker_ = attack.offence_user_id;
    ShowOffenceParty(attack);
    UpdateThumbNail();
}

void GuildBattleBaseInfoPopupUI::ShowOffenceParty(const GuildBattleBaseScoreData& attack) const {
    using enum OffencePartyPreview::PREVIEW_STATE;
    SetActive(baseinfo::kAttackerParties, true);
    for (int32_t index = 0; index < baseinfo::kParties; ++index) {
        const int32_t id = baseinfo::kFirstParty + index;
        const auto party = attack.offence_party.find(id);
        const ObjectPart place(Get(Format("{0}/PartyPreview_{1}", baseinfo::kAttackerParties, id)));
        // Parties fight in order, so opened_wave also names the one that lost. With 1, the first
        // party has won, the second has lost and the third was not needed. With 0 the first has
        // lost, and with 3 all have won and none is marked as beaten.
        OffencePartyPreview::SetParty(place, party == attack.offence_party.end() ? nullptr : &party->second,
                                      index < attack.opened_wave    ? WIN
                                      : index == attack.opened_wave ? LOSE
                                                                    : READY);
    }
}

void GuildBattleBaseInfoPopupUI::HideOffenceParty() {
    // Reset before the refresh at the end, or the row would be drawn with its mark again.
    attacker_ = 0;
    SetActive(baseinfo::kAttackerParties, false);
    UpdateThumbNail();
}

}  // namespace gh
