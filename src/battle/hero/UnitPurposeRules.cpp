
#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/hero/UnitPurposeTable.h"
#include "data/GeneralData.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/heroes/UnitManager.h"
#include "features/items/SellPrices.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"

namespace gh {

namespace {

// Answers the conditions of a rule, which are joined by &&. The one that fails tells the player why, if asked to.
class PurposeJudge {
public:
    explicit PurposeJudge(bool tellsWhy) : tellsWhy_(tellsWhy) {}

    template <class... Arguments>
    bool Needs(bool condition, std::string_view key, const Arguments&... arguments) const {
        if (condition || !tellsWhy_) return condition;
        if constexpr (sizeof...(arguments) == 0)
            GameUI::ToastPopupMessegeWithTextID(key);
        else
            GameUI::ToastPopupMessege(LocalizedText::Get(key, arguments...));
        return false;
    }

    bool Accepts(UnitAction action, const QFUnitInstance& hero) const {
        return UnitPurposeTable::Accepts(action, hero.Purpose()) ||
               Needs(false, UnitPurposeTable::RefusalKey(action, hero.Purpose()));
    }

    // No hero is its own material, which needs no telling.
    bool AcceptsMaterial(UnitAction action, const QFUnitInstance& material, const QFUnitInstance& target) const {
        return Accepts(action, material) && material.id != target.id;
    }

private:
    bool tellsWhy_;
};

bool HasTopGrade(const QFUnitInstance& hero) {
    return hero.quality_now >= Game::RSC().general->unit_quality_limit;
}

bool HasFullPowerUp(const QFUnitInstance& hero) {
    return hero.powerup_lv >= GeneralData::GetGeneralData().powerup_master_lv;
}

bool IsGrownToLevel(const QFUnitInstance& hero, int32_t level) {
    return hero.lv >= level && HasFullPowerUp(hero);
}

bool HasSkillToAdvance(const QFUnitInstance& hero) {
    return !std::holds_alternative<std::monostate>(hero.GetAdvanceSkill(false));
}

bool HasFullEnhancement(const QFUnitInstance& hero) {
    return hero.Extra_Skill1_Rate() >= 100 && hero.Extra_Skill2_Rate() >= 100;
}

bool DefendsGuild(const QFUnitInstance& hero) {
    return hero.IsInGuildBattleDefenceParty() || hero.IsInGuildBattleSetParty();
}

bool WearsLockedGear(const QFUnitInstance& hero) {
    return hero.hasLockedequiped_weapon() || hero.hasLockedequiped_armor() || hero.hasLockedequiped_accessory() ||
           hero.hasLockedequiped_rune() || hero.hasLockedequiped_card();
}

// The beginning of the text key; empty when the hero may go.
std::string_view ReasonToKeep(const QFUnitInstance& hero) {
    if (hero.isLock) return "Common_IsLock_Restrction_";
    if (UnitManager::IsRepresentUnit(hero.id)) return "Common_IsLeader_Restrction_";
    if (hero.IsInArenaDefenceParty()) return "Common_IsArena_Restrction_";
    if (DefendsGuild(hero)) return "Common_IsGuildDefence_Restrction_";
    if (hero.IsExploring()) return "Common_IsExplore_Restrction_";
    if (hero.JewelLegendSkillCount() != 0) return "Common_IsLegendJewel_Restrction_";
    if (hero.IsCombineJewel()) return "Common_IsCombineJewel_Restrction_";
    if (WearsLockedGear(hero)) return "Common_IsLockItem_Restrction_";
    if (hero.Extra_Skill1_Rate() >= 1 || hero.Extra_Skill2_Rate() >= 1) return "Common_IsEnhancedSkill_Restrction_";
    return {};
}

// A hero transcends with a copy of itself. Some may take the monster of their own rank in its place.
// Answers the key of the refusal, or the empty text.
std::string_view TranscendMismatch(const QFUnitInstance& target, const QFUnitInstance& material) {
    using enum Unit::PurposeType;
    const auto rank = target.Purpose();
    if (material.Purpose() == TRANSCEND_MONSTER) {
        if (rank == HERO_LEGEND) return "Common_GuideTranscendMaterialCondition_LegendHero";
        if (rank == HERO_GOD) return "Common_GuideTranscendMaterialCondition_GodHero";
    } else if (material.Purpose() == TRANSCEND_LEGEND_MONSTER) {
        if (rank == HERO_NORMAL) return "Common_GuideLegendTranscendMaterialCondition_NormalHero";
        if (rank == HERO_GOD) return "Common_GuideLegendTranscendMaterialCondition_GodHero";
        if (target.Row().advances) return "Common_GuideLegendTranscendMaterialCondition_AdvancesUnit";
    } else if (material.rsc_id != target.rsc_id) {
        return "Common_GuideTranscendMaterialCondition";
    }
    return {};
}

}  // namespace

Unit::PurposeType QFUnitInstance::Purpose() const {
    const Unit* row = RSC();
    return row ? row->Purpose() : Unit::PurposeType::NONE;
}

bool QFUnitInstance::CanDestroyByRestriction(UnitAction action, bool disableUI) const {
    const std::string_view reason = ReasonToKeep(*this);
    return reason.empty() ||
           PurposeJudge(disableUI).Needs(false, std::string(reason).append(UnitPurposeTable::NameOf(action)));
}

std::string QFUnitInstance::GetCannotStrRestrictionByPurpose(Unit::PurposeType purpose, UnitAction action) {
    return UnitPurposeTable::OwnKey(action, purpose);
}

// --- Keeping, placing and giving up

bool QFUnitInstance::canInven(bool disableUI) const {
    return PurposeJudge(disableUI).Accepts(UnitAction::INVEN, *this);
}

bool QFUnitInstance::canLock(bool disableUI) const {
    return PurposeJudge(disableUI).Accepts(UnitAction::LOCK, *this);
}

bool QFUnitInstance::canRepresentUnit(bool disableUI) const {
    return PurposeJudge(disableUI).Accepts(UnitAction::REPRESENT, *this);
}

bool QFUnitInstance::canPartyDeck(bool disableUI) const {
    const PurposeJudge judge(disableUI);
    return judge.Needs(!IsExploring(), "Common_IsExplore_Restrction_PARTY") && judge.Accepts(UnitAction::PARTY, *this);
}

bool QFUnitInstance::canExplore(bool iconBlind, bool disableUI) const {
    const PurposeJudge judge(disableUI);
    return judge.Accepts(UnitAction::EXPLORE, *this) &&
           judge.Needs(iconBlind || !IsInArenaDefenceParty(), "Common_IsArena_Restrction_EXPLORE") &&
           judge.Needs(iconBlind || !DefendsGuild(*this), "Common_IsGuildDefence_Restrction_EXPLORE") &&
           judge.Needs(!IsExploring(), "Common_IsExplore_Restrction_EXPLORE");
}

bool QFUnitInstance::canSeal(bool disableUI) const {
    constexpr int32_t kLowestGrade = 6;  // The balance value only words the refusal.
    const PurposeJudge judge(disableUI);
    return judge.Accepts(UnitAction::SEAL_TARGET, *this) &&
           judge.Needs(quality_now >= kLowestGrade, "Common_CannotUnit_QualityLow_SEAL_TARGET",
                       Game::RSC().general->unit_seal_condition_unit_quality) &&
           CanDestroyByRestriction(UnitAction::SEAL_TARGET, disableUI);
}

bool QFUnitInstance::canSell(bool disableUI) const {
    const PurposeJudge judge(disableUI);
    return judge.Accepts(UnitAction::UNIT_SELL, *this) &&
           judge.Needs(TotalBreakOutAcitveCount() < 1, "Common_CannotSellBreakOutUnit") &&
           CanDestroyByRestriction(UnitAction::UNIT_SELL, disableUI);
}

int32_t QFUnitInstance::sellPrice() const {
    return SellPrices::OfHero(Game::RSC(), Purpose(), quality_now, powerup_lv, lv);
}

// --- Power-up

bool QFUnitInstance::canPowerUp(bool disableUI) const {
    const PurposeJudge judge(disableUI);
    return judge.Accepts(UnitAction::POWERUP_TARGET, *this) &&
           judge.Needs(!HasFullPowerUp(*this), "Common_IsFullPowerUpUnit");
}

bool QFUnitInstance::canPowerUpWith(const QFUnitInstance& material, bool disableUI) const {
    const PurposeJudge judge(disableUI);
    return canPowerUp(disableUI) && judge.AcceptsMaterial(UnitAction::POWERUP_MATERIAL, material, *this) &&
           judge.Needs(quality_now >= material.quality_now, "Common_SelectHeroMoreThanLowerQuality") &&
           judge.Needs(material.Breakout_Cnt() == 0, "Common_CannotUseBreakOutUnitForMaterial") &&
           material.CanDestroyByRestriction(UnitAction::POWERUP_MATERIAL, disableUI);
}

// --- Evolution: the fixed mix keeps the hero, the random mix gives another

bool QFUnitInstance::canMix(bool disableUI) const {
    const PurposeJudge judge(disableUI);
    return judge.Accepts(UnitAction::FIXED_MIX_TARGET, *this) &&
           judge.Needs(!IsExploring(), "Common_IsExplore_Restrction_FIXED_MIX_TARGET") &&
           judge.Needs(!HasTopGrade(*this), "Common_AlreadyQualityMax");
}

bool QFUnitInstance::canMixWith(const QFUnitInstance& material, bool disableUI) const {
    const PurposeJudge judge(disableUI);
    if (!canMix(disableUI) || !judge.AcceptsMaterial(UnitAction::FIXED_MIX_MATERIAL, material, *this) ||
        !material.CanDestroyByRestriction(UnitAction::FIXED_MIX_MATERIAL, disableUI))
        return false;
    if (material.Purpose() == Unit::PurposeType::EVOLUTION_MONSTER) return true;
    return judge.Needs(lv == max_lv && HasFullPowerUp(*this), "Common_CannotMixWithNormalHero") &&
           judge.Needs(quality_now == material.quality_now, "Common_SelectHeroEqualQuality") &&
           judge.Needs(IsGrownToLevel(material, max_lv), "Common_GuideMixCondition");
}

bool QFUnitInstance::canMixRandom(bool disableUI) const {
    const PurposeJudge judge(disableUI);
    return judge.Accepts(UnitAction::RANDOM_MIX_TARGET, *this) &&
           judge.Needs(!HasTopGrade(*this), "Common_AlreadyQualityMax") &&
           judge.Needs(IsGrownToLevel(*this, max_lv), "Common_GuideMixCondition") &&
           CanDestroyByRestriction(UnitAction::RANDOM_MIX_TARGET, disableUI);
}

bool QFUnitInstance::canMixRandomWith(const QFUnitInstance& material, bool disableUI) const {
    const PurposeJudge judge(disableUI);
    return canMixRandom(disableUI) && judge.AcceptsMaterial(UnitAction::RANDOM_MIX_MATERIAL, material, *this) &&
           judge.Needs(quality_now == material.quality_now, "Common_SelectHeroEqualQuality") &&
           judge.Needs(IsGrownToLevel(material, max_lv), "Common_GuideMixCondition") &&
           material.CanDestroyByRestriction(UnitAction::RANDOM_MIX_MATERIAL, disableUI);
}

// --- Transcending

bool QFUnitInstance::canTranscend(bool disableUI) const {
    const PurposeJudge judge(disableUI);
    return judge.Accepts(UnitAction::TRANSCEND_TARGET, *this) &&
           judge.Needs(HasTopGrade(*this), "Common_GuideTranscendCondition") &&
           judge.Needs(Bless_Active_Cnt() < Game::RSC().general->max_bless_cnt, "Common_AlreadyBreakCountMax");
}

bool QFUnitInstance::canTranscendWith(const QFUnitInstance& material, bool disableUI) const {
    const auto& general = *Game::RSC().general;
    const PurposeJudge judge(disableUI);
    if (!canTranscend(disableUI) || !judge.AcceptsMaterial(UnitAction::TRANSCEND_MATERIAL, material, *this))
        return false;

    // When all its breakout slots are filled, only a blessed material brings another.
    const bool hasFreeSlot = Breakout_Cnt() < general.max_breakout_cnt || Bless_Cnt() != Bless_Active_Cnt();
    const std::string_view mismatch = TranscendMismatch(*this, material);
    return judge.Needs(HasTopGrade(material), "Common_GuideTranscendCondition") &&
           judge.Needs(hasFreeSlot || material.Bless_Cnt() >= 1, "Common_GuideTranscendBlessCondition",
                       general.max_breakout_cnt + general.max_bless_cnt) &&
           judge.Needs(mismatch.empty(), mismatch) &&
           material.CanDestroyByRestriction(UnitAction::TRANSCEND_MATERIAL, disableUI);
}

// --- Advancing a skill, and undoing that

bool QFUnitInstance::canSkillPowerup(bool disableUI) const {
    const PurposeJudge judge(disableUI);
    return judge.Accepts(UnitAction::SKILL_POWERUP_TARGET, *this) &&
           judge.Needs(!IsAdvanced(), "Common_GuideSkillPowerUpIsAdvanced") &&
           judge.Needs(HasSkillToAdvance(*this), "Common_GuideSkillPowerUpNotHaveAdvanced") &&
           judge.Needs(HasTopGrade(*this), "Common_GuideSkillPowerUpCondition");
}

bool QFUnitInstance::canSkillPowerupWith(const QFUnitInstance& material, bool disableUI) const {
    const PurposeJudge judge(disableUI);
    return canSkillPowerup(disableUI) && judge.AcceptsMaterial(UnitAction::SKILL_POWERUP_MATERIAL, material, *this) &&
           judge.Needs(HasTopGrade(material), "Common_GuideSkillPowerUpConditionForMaterial") &&
           judge.Needs(material.Breakout_Cnt() < 1, "Common_CannotUseBreakOutUnitForMaterial") &&
           material.CanDestroyByRestriction(UnitAction::SKILL_POWERUP_MATERIAL, disableUI);
}

// Here and in the next, a first refusal does not end the asking: a later reason takes its place on the screen.
bool QFUnitInstance::canSkillPowerupCancel(bool disableUI) const {
    const PurposeJudge judge(disableUI);
    if (!judge.Accepts(UnitAction::SKILL_POWERUP_CANCEL_TARGET, *this)) return false;
    const bool advanced = judge.Needs(IsAdvanced(), "Common_GuideSkillPowerUpIsNotAdvanced");
    return judge.Needs(HasSkillToAdvance(*this), "Common_GuideSkillPowerUpCancelNotHaveAdvanced") &&
           judge.Needs(HasTopGrade(*this), "Common_GuideSkillPowerUpCancelCondition") && advanced;
}

bool QFUnitInstance::canSkillPowerupCancelWith(const QFUnitInstance& material, bool disableUI) const {
    const PurposeJudge judge(disableUI);
    if (!canSkillPowerupCancel(disableUI) || !judge.Accepts(UnitAction::SKILL_POWERUP_CANCEL_MATERIAL, material))
        return false;
    const bool fits = material.id != id &&
                      judge.Needs(HasTopGrade(material), "Common_GuideSkillPowerUpCancelConditionForMaterial") &&
                      judge.Needs(material.Breakout_Cnt() < 1, "Common_CannotUseBreakOutUnitForMaterial");
    return material.CanDestroyByRestriction(UnitAction::SKILL_POWERUP_CANCEL_MATERIAL, disableUI) && fits;
}

// --- Enhancing a skill

bool QFUnitInstance::canSkillEnhance(bool disableUI) const {
    constexpr int32_t kBreakoutsNeeded = 5;
    const PurposeJudge judge(disableUI);
    if (!RSC() || !IsExistEnhancedSkill()) {
        return judge.Needs(Purpose() != Unit::PurposeType::HERO_NORMAL, "Common_GuideSkillEnhanceCondition5") &&
               judge.Needs(false, UnitPurposeTable::RefusalKey(UnitAction::SKILL_ENHANCE_TARGET, Purpose()));
    }
    return judge.Needs(HasTopGrade(*this), "Common_GuideSkillEnhanceCondition3") &&
           judge.Needs(!HasFullEnhancement(*this), "Common_GuideSkillEnhanceCondition2") &&
           judge.Needs(lv >= max_lv && Breakout_Cnt() >= kBreakoutsNeeded, "Common_GuideSkillEnhanceCondition3");
}

bool QFUnitInstance::canSkillEnhanceWith(const QFUnitInstance& material, bool disableUI) const {
    using enum Unit::PurposeType;
    const PurposeJudge judge(disableUI);
    const bool isMonster = material.Purpose() == ENHANCE_MONSTER;
    const bool isPair = (Purpose() == HERO_LEGEND && (material.Purpose() == HERO_LEGEND || isMonster)) ||
                        (Purpose() == HERO_GOD && material.Purpose() == HERO_GOD);
    if (!isPair) {
        constexpr UnitAction kAction = UnitAction::SKILL_ENHANCE_TARGET;
        return judge.Needs(false, Purpose() == ENHANCE_MONSTER ? UnitPurposeTable::DefaultKey(kAction)
                                                               : UnitPurposeTable::RefusalKey(kAction, Purpose()));
    }
    return judge.Needs(!HasFullEnhancement(material), "Common_GuideSkillEnhanceCondition2") &&
           judge.Needs(isMonster || material.rsc_id == rsc_id, "Common_GuideSkillEnhanceCondition4") &&
           judge.Needs(material.Breakout_Cnt() < 1, "Common_GuideSkillEnhanceCondition6") &&
           material.CanDestroyByRestriction(UnitAction::ENHANCE_MATERIAL, disableUI) && material.id != id;
}

// --- The silent ones

bool QFUnitInstance::canPartyUnitList() const {
    return UnitPurposeTable::Accepts(UnitAction::PARTY, Purpose());
}

bool QFUnitInstance::canExloreList() const {
    return UnitPurposeTable::Accepts(UnitAction::EXPLORE, Purpose());
}

bool QFUnitInstance::isUsed() const {
    return canPartyUnitList() && (IsPartyMember() || IsExplore());
}

bool QFUnitInstance::canEquipItemList(Unit::PurposeType purpose) {
    return UnitPurposeTable::Accepts(UnitAction::EQUIP_ITEM, purpose);
}

bool QFUnitInstance::canCollection(Unit::PurposeType purpose) {
    return UnitPurposeTable::Accepts(UnitAction::COLLECTION, purpose);
}

}  // namespace gh
