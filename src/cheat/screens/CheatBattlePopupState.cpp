#include "cheat/screens/CheatBattlePopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "cheat/CheatBattleStartState.h"
#include "cheat/EnemyDeck.h"
#include "cheat/EnemyInfoList.h"
#include "engine/controls/RadioButton.h"
#include "features/heroes/UnitScrollList.h"
#include "features/parties/DeckHeroes.h"
#include "features/parties/PartyDB.h"
#include "features/parties/PartyDeck.h"
#include "features/social/QFSocial.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

using PartyType = PartySet::ServerParty::Type;

constexpr std::pair<std::string_view, CheatKind::Type> kKindTabs[] = {
    {"KindTabs/Enemies", CheatKind::Type::ENEMY},
    {"KindTabs/Equipment", CheatKind::Type::EQUIPMENT},
    {"KindTabs/Jewels", CheatKind::Type::JEWEL},
    {"KindTabs/Runes", CheatKind::Type::RUNE}};

struct CheatBattleScreen {
    SUB_GAME_STATE id;
    std::string_view title;
    EnemyStage EnemyInfoList::* lineUp;
    size_t mostWaves;
    bool copiesHeroes = false;
    PartyType party = PartyType::None;
};

constexpr CheatBattleScreen kBattleScreens[] = {
    {SUB_GAME_STATE::CHEAT_PVE_UI_POPUP_STATE, "Fight a line-up", &EnemyInfoList::tStage, EnemyStage::kMostWaves},
    {SUB_GAME_STATE::CHEAT_PVP_UI_POPUP_STATE, "Fight a party", &EnemyInfoList::tPVP, 1, /*copiesHeroes=*/true},
    {SUB_GAME_STATE::CHEAT_WORLD_RAID_POPUP_STATE, "Fight four waves", &EnemyInfoList::tWorldRaid,
     EnemyInfoList::kRaidWaves, /*copiesHeroes=*/false, PartyType::WorldRaid},
};

const bool registered = [] {
    for (const CheatBattleScreen& screen : kBattleScreens)
        PopupClass<CheatBattlePopupState>("Cheat/Popup_CheatBattle", kFullScreen, screen.id);
    return true;
}();

const CheatBattleScreen& ScreenOf(const PopupState& popup) {
    return *std::ranges::find(kBattleScreens, popup.sub_game_state, &CheatBattleScreen::id);
}

struct CheatKindRow : ScreenComponent<> {
    void Show(const CheatKind& kind) {
        kind.ShowOn(Get("Btn_Select/Icon"));
        SetText("Btn_Select/Text_Name", kind.Name());
        SetText("02Level/Text_LV", kind.LevelText());
    }
};

}  // namespace

EnemyStage& CheatBattlePopupState::LineUp() const {
    return EnemyInfoList::Instance().*ScreenOf(*this).lineUp;
}

EnemyStage::EnemyWave* CheatBattlePopupState::ShownWave() const {
    return tab_ == 0 ? nullptr : &LineUp().waves.at(tab_ - 1);
}

PartyDeck& CheatBattlePopupState::Party() const {
    return Get<PartyDeck>("PartyDeck");
}

EnemyDeck& CheatBattlePopupState::Enemies() const {
    return Get<EnemyDeck>("EnemyDeck");
}

// --- Opening and closing

void CheatBattlePopupState::Start() {
    bars = {.frame = true};
    SetText("Title", ScreenOf(*this).title);
    for (size_t tab = 0; tab <= EnemyStage::kMostWaves; ++tab)
        BindTap(Format("Tabs/{0}", tab), [this, tab] { Show(tab); }, kClick);
    BindClick("Tabs/Add", [this] {
        if (LineUp().AddWave()) Show(LineUp().waves.size());
    });
    for (const auto& [path, type] : kKindTabs)
        BindTap(
            path,
            [this, type] {
                kinds_ = type;
                SetUI();
            },
            kClick);
    BindTap("Start_Button", &CheatBattlePopupState::OnStart, kChoose);

    Party().SetServerParty(QFSocial::Friendly_match_party());
    Party().SetDelSelectPosition([this](PartySlot&, int64_t) { SetUI(); });
    DeckHeroes::Of(Party()).changed = [this] { SetUI(); };
    Enemies().SetDelSelectPosition([this] { SetUI(); });

    auto& kinds = Records<CheatKindRow>("Kinds");
    kinds.OnTap("Btn_Select", [this](const CheatKind& kind) { OnKind(kind); });
    kinds.OnTap("02Level/Btn_Down", [this](const CheatKind& kind) { OnLevel(kind, -1); });
    kinds.OnTap("02Level/Btn_Up", [this](const CheatKind& kind) { OnLevel(kind, 1); });
    kinds.Decorate([this](CheatKindRow& row, const CheatKind& kind) {
        const auto* wave = ShownWave();
        row.SetActive("Worn",
                      wave && std::ranges::any_of(wave->gear, [&](const CheatKind& worn) { return worn.Is(kind); }));
    });
    kinds_ = CheatKind::Type::ENEMY;
    Show(1);
}

void CheatBattlePopupState::End() {
    if (RootObj()) Party().Clear();
}

// --- Drawing

void CheatBattlePopupState::Show(size_t tab) {
    tab_ = tab;
    SetUI();
}

void CheatBattlePopupState::SetUI() {
    const size_t waves = LineUp().waves.size();
    for (size_t tab = 0; tab <= EnemyStage::kMostWaves; ++tab) {
        SetActive(Format("Tabs/{0}", tab), tab <= waves);
        Get<RadioButton>(Format("Tabs/{0}", tab)).SetValue(tab == tab_);
    }
    SetActive("Tabs/Add", waves < ScreenOf(*this).mostWaves);
    for (const auto& [path, type] : kKindTabs) Get<RadioButton>(path).SetValue(type == kinds_);

    EnemyStage::EnemyWave* wave = ShownWave();
    const bool showsHeroes = !wave || ScreenOf(*this).copiesHeroes;
    SetActive("PartyDeck", !wave);
    SetActive("EnemyDeck", wave != nullptr);
    SetActive("KindTabs", !showsHeroes);
    SetActive("Kinds", !showsHeroes);
    SetActive("Heroes", showsHeroes);
    SetActive("Text_Heroes", showsHeroes);
    Enemies().SetWave(wave);
    wave ? Enemies().UpdateParty() : Party().UpdateParty(Party::active_member_max_count);
    showsHeroes ? ShowHeroes() : ShowKinds();
}

void CheatBattlePopupState::ShowHeroes() {
    auto& heroes = Get<UnitScrollList>("Heroes");
    DeckHeroes::Of(Party()).Show(heroes, DeckHeroes::Mine());
    if (!ShownWave()) return;
    heroes.SetIconInfoTapDelegate({this, &CheatBattlePopupState::OnHero});
    heroes.ResetIconInfoFilterDelegate({this, &CheatBattlePopupState::MarkHero});
}

void CheatBattlePopupState::ShowKinds() {
    Records<CheatKindRow>("Kinds").Show(EnemyInfoList::Instance().Kinds(kinds_));
    std::string gear;
    for (const CheatKind& kind : ShownWave()->gear)
        gear += Format("{0}{1} {2}", gear.empty() ? "All wear " : ", ", kind.Name(), kind.LevelText());
    SetText("EnemyDeck/Text_Gear", gear);
}

// --- The enemies

void CheatBattlePopupState::OnHero(UnitIconInfo& entry) {
    if (!entry.m_unit) return;
    Enemies().IncludeMember(*entry.m_unit);
    SetUI();
}

void CheatBattlePopupState::MarkHero(UnitIconInfo& entry) const {
    if (!entry.m_unit) return;
    entry.MarkUsing(false, false, false);
    entry.bBlind = entry.bSelect = false;
    entry.bSelect2 = std::ranges::any_of(ShownWave()->slots, [&](const EnemyStage::EnemySlot& slot) {
        return slot.rsc_id != 0 && slot.unit_id == entry.m_unit->id;
    });
}

// What all wear already is taken off.
void CheatBattlePopupState::OnKind(const CheatKind& kind) {
    if (kind.type == CheatKind::Type::ENEMY) return Enemies().IncludeMember(kind.rscId, kind.level);
    std::vector<CheatKind>& gear = ShownWave()->gear;
    if (std::erase_if(gear, [&](const CheatKind& worn) { return worn.Is(kind); }) == 0) {
        std::erase_if(gear, [&](const CheatKind& worn) { return kind.TakesPlaceOf(worn); });
        gear.push_back(kind);
    }
    SetUI();
}

void CheatBattlePopupState::OnLevel(const CheatKind& kind, int32_t steps) {
    for (CheatKind& known : EnemyInfoList::Instance().Kinds(kind.type)) {
        if (known.Is(kind)) known.Raise(steps);
    }
    SetUI();
}

// --- The battle

void CheatBattlePopupState::OnStart() {
    // Whoever is told that nobody is there sees where.
    if (!Party().CheckVaildParty(/*showMessage=*/true)) return Show(0);
    if (std::ranges::none_of(LineUp().waves, &EnemyStage::EnemyWave::MemberCount)) {
        GameUI::ToastPopupMessegeWithTextID("Common_AlertMemberCountZero");
        return Show(1);
    }
    PartyDB::Instance().partySet.currentType = ScreenOf(*this).party;
    CheatBattleStartState::Fight(LineUp(), sub_game_state);
}

}  // namespace gh
