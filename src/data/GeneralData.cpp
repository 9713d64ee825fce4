/*
 * Prices the growth of heroes and the next slot expansion, sizes the skill box by language, and
 * announces secret dungeons found in battle. The cost functions mix balance values held by the
 * GeneralData component with tables read straight from Game::RSC(), so the static data must be
 * loaded and copied into the component before they are asked. The component is reached through
 * m_game, which is found or made on first use. A logout clears what belongs to the player and
 * leaves the balance values standing.
 */
#include "data/GeneralData.h"

#include <algorithm>
#include <string>
#include <string_view>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "battle/hero/UnitSys.h"
#include "battle/loop/Battle.h"
#include "battle/result/BattleResult.h"
#include "battle/setup/BattleInfo.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/GrowthRows.h"
#include "data/schema/PlayerRows.h"
#include "engine/base/Error.h"
#include "engine/base/PerRun.h"
#include "features/secret/screens/SecretDungeonOpenDisplayPopupState.h"
#include "features/tutorials/TutorialManager.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"

namespace gh {
namespace {

// Beyond this quality GetUnitPowerupCost answers 0 without a look at the table.
constexpr int32_t kHighestPowerupQuality = 6;

struct SkillBoxLayout {
    std::string_view language;
    float itemSpacing;
    float heightScale;
};

constexpr SkillBoxLayout kSkillBoxLayouts[] = {
    {"KOR", 115, 1.7f},  {"ENG", 110, 1.62f}, {"JPN", 110, 1.25f}, {"CHI", 105, 1.35f},
    {"ZHO", 105, 1.35f}, {"FRA", 115, 1.35f}, {"DEU", 115, 1.35f}, {"THA", 100, 1.1f},
};
// Serves every language that the table lacks.
constexpr SkillBoxLayout kOtherSkillBoxLayout{"", 110, 1.5f};

// Carries the component. It is defined before resetGeneralData, which takes it while the statics
// are being set up.
Ref<GameObject> m_game;

const TemplateComponent<GeneralData> registered("GeneralData");
const ResetAtRunEnd resetGeneralData(m_game);
// The two dungeons are static members, so they are named here. The rest lives in the component and
// needs the function.
const AtLogout forgetThePlayer(GeneralData::LastSelectedDungeon, GeneralData::LastSelectedNormalDungeon, [] {
    GeneralData& data = GeneralData::GetGeneralData();
    data.CollectedRscIDs.clear();
    data.MasteredRscIDs.clear();
    data.NewCollectedRscIDs.clear();
    data.petDungeonInfo = {};
    data.arenaInfo.arena_refresh_list_expire_time = 0;
});

// Code that runs without the common scene, such as a tool, gets a root of its own.
GameObject& FindOrMakeRoot() {
    if (GameObject* root = GameObject::FindInScenes("Game")) return *root;
    GameObject& root = GameObject::Create("GeneralData");
    root.DontDestroyOnLoad();
    return root;
}

// Takes a signed 64-bit index, so that a negative one is caught here. After the cast to size_t, -1
// would be a huge index. The reference points into the static data and holds only as long as the
// table does.
template <class Row>
const Row& CostRow(const std::vector<Row>& table, int64_t index) {
    if (index < 0 || index >= std::ssize(table)) {
        throw ArgumentError("The cost table has no row " + std::to_string(index));
    }
    return table[static_cast<size_t>(index)];
}

// Row 0 belongs to quality 1, so quality 3 reads row 2. At the quality limit nothing is left to
// pay for, and quality 0 raises the error of CostRow.
UnitEvolutionCost EvolutionCost(int32_t quality) {
    const GhRSC& rsc = Game::RSC();
    if (quality >= rsc.general->unit_quality_limit) return {};
    return CostRow(rsc.unit_evolution_cost->list, quality - 1L);
}

const SkillBoxLayout& CurrentSkillBoxLayout() {
    const std::string& language = UserDataManager::CommonData().currentLanguage();
    const auto* layout = std::ranges::find(kSkillBoxLayouts, language, &SkillBoxLayout::language);
    return layout != std::end(kSkillBoxLayouts) ? *layout : kOtherSkillBoxLayout;
}

}  // namespace

GeneralData& GeneralData::GetGeneralData() {
    if (!m_game) m_game = FindOrMakeRoot();
    return m_game->GetOrAddComponent<GeneralData>();
}

// Linear and without a limit: at a constant of 100, level 5 costs 500.
int32_t GeneralData::calcPowerUpPrice(int32_t level) {
    return level * GetGeneralData().unit_powerup_cost_const;
}

// Qualities count from 1 but levels from 0: quality 3 at level 4 reads list 2, entry 4.
int32_t GeneralData::GetUnitPowerupCost(int32_t quality, int32_t powerupLevel) {
    if (quality > kHighestPowerupQuality || powerupLevel >= GetGeneralData().powerup_master_lv) return 0;
    return CostRow(CostRow(Game::RSC().unit_powerup_cost->unitCostPowerupList, quality - 1L).list, powerupLevel);
}

// A material of equal or better quality counts as gap 0, and a gap beyond the table takes its last
// row. With five rows, target 6 and material 1 give gap 5, which becomes row 4. The table holds
// tenths of a percent, so 255 answers 25.5.
float GeneralData::GetUnitPowerupRate(int32_t targetQuality, int32_t materialQuality) {
    const auto& rates = Game::RSC().unit_powerup_rate->list;
    const int64_t gap = std::min<int64_t>(std::max(targetQuality - materialQuality, 0), std::ssize(rates) - 1);
    return static_cast<float>(CostRow(rates, gap).rate) / 10;
}

int32_t GeneralData::GetUnitEvolutionFixCost(int32_t quality) {
    return EvolutionCost(quality).nFix;
}

int32_t GeneralData::GetUnitEvolutionRandomCost(int32_t quality) {
    return EvolutionCost(quality).nRandom;
}

// The count is that of the break-outs already done, so the first one reads row 0, with no shift as
// for qualities.
int32_t GeneralData::GetUnitBreakoutCost(int32_t breakoutCount) {
    const GhRSC& rsc = Game::RSC();
    if (breakoutCount >= rsc.general->break_out_count_normal) return 0;
    return CostRow(rsc.unit_breakout_cost->list, breakoutCount);
}

int32_t GeneralData::GetUniBlessCost(int32_t blessCount) {
    const GhRSC& rsc = Game::RSC();
    if (blessCount >= rsc.general->max_bless_cnt) return 0;
    return CostRow(rsc.unit_bless_cost_info->list, blessCount);
}

// With 10 slots per expansion, a step of 50 and a cap of 200, 25 bought slots make 2 full
// expansions, and the next costs 50 * 3 = 150. At 45 slots it would be 250 and is cut to 200. The
// product is formed in 64 bits, so it is capped before it is narrowed.
int32_t GeneralData::ExpansionCost(int64_t slotsBought, int32_t slotsPerExpansion, int32_t step, int32_t cap) {
    if (slotsPerExpansion == 0) throw InvalidOperationError("The static data has a slot expansion without slots");
    const int64_t expansionsBought = slotsBought / slotsPerExpansion;
    return static_cast<int32_t>(std::min<int64_t>(step * (expansionsBought + 1), cap));
}

// The paid count includes the slots an account starts with, so they are taken off first. With 60
// slots, 40 of them initial, and 5 per expansion, 4 expansions are done and the next costs 5
// steps.
int32_t GeneralData::calcSlotExpandCost() {
    const GeneralData& data = GetGeneralData();
    return ExpansionCost(int64_t{UserStat::MyStat().PaidSlotCount} - Game::RSC().init_account->init_unit_slot,
                         data.hero_total_slot_expand_qty, data.unit_slot_balance_A, data.unit_slot_balance_B);
}

int32_t GeneralData::calcEquipmentSlotExpandCost() {
    const GeneralData& data = GetGeneralData();
    return ExpansionCost(int64_t{UserStat::MyStat().PaidEquipmentSlotCount} - Game::RSC().init_account->init_item_slot,
                         data.equip_total_slot_expand_qty, data.equipment_slot_balance_A,
                         data.equipment_slot_balance_B);
}

// A flat price, however many slots were bought.
int32_t GeneralData::calcJewelSlotExpandCost() {
    return GetGeneralData().jewel_slot_expand_cost;
}

int32_t GeneralData::calcCardSlotExpandCost() {
    const GeneralData& data = GetGeneralData();
    return ExpansionCost(int64_t{UserStat::MyStat().PaidCardSlotCount} - Game::RSC().init_account->init_card_slot,
                         data.card_total_slot_expand_qty, data.card_slot_balance_A, data.card_slot_balance_B);
}

// Step and cap come directly from the static data, because GeneralData has no fields for them.
// Only the slots per expansion are a copy.
int32_t GeneralData::calcRuneSlotExpandCost() {
    const GhRSC& rsc = Game::RSC();
    return ExpansionCost(int64_t{UserStat::MyStat().PaidRuneSlotCount} - rsc.init_account->init_rune_slot,
                         GetGeneralData().rune_total_slot_expand_qty, rsc.general->rune_slot_balance_A,
                         rsc.general->rune_slot_balance_B);
}

float GeneralData::position_per_item() const {
    return CurrentSkillBoxLayout().itemSpacing;
}

float GeneralData::height_scale_for_skill_detail() const {
    return CurrentSkillBoxLayout().heightScale;
}

void GeneralData::SetIsOpenableSecretDungeon(int32_t bossRscId) {
    if (Game::GameState != Game::BATTLE_STATE || bossRscId < 1) return;
    // A lesson or its news would be broken off. The village has an icon for the find too.
    if (TutorialManager::IsTutorialPlaying() || Game::IsStackedSubGameState(Game::TUTORIAL_OPEN_DISPLAY_POPUP_STATE))
        return;
    // Cleared even if the popup is then withheld for repeated battles, but not when a lesson has
    // ended the call above.
    if (Battle* battle = Battle::Instance()) battle->result.m_secretUnitRSCID = 0;

    BattleInfo& battleInfo = BattleInfo::Instance();
    const bool repeating = battleInfo.AutoRepeatPlay() != BattleInfo::AutoRepeatPlayState::None;
    const bool mayInterrupt =
        UserDataManager::CommonData().GetGameSetting(UserCommonData::GAME_SETTING::AUTO_BATTLE_NOT_SECRET_NOTI);
    // The setting counts only while battles repeat. This way out leaves the repetition running,
    // whereas showing the popup ends it.
    if (repeating && !mayInterrupt) return;

    SecretDungeonOpenDisplayPopupState::Open(bossRscId);
    battleInfo.SetAutoRepeatPlay(BattleInfo::AutoRepeatPlayState::None);
}

// The set holds each hero once, however many the player owns. An id that the static data does not
// know is not counted.
int32_t GeneralData::GetCollectionCountByAttribute(Unit::AttributeType attribute) const {
    return static_cast<int32_t>(std::ranges::count_if(CollectedRscIDs, [attribute](int32_t id) {
        const Unit* hero = UnitSys::GetRSC(id);
        return hero && hero->Attribute() == attribute;
    }));
}

}  // namespace gh
