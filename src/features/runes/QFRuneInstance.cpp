#include "features/runes/QFRuneInstance.h"

#include <ranges>
#include <string_view>

#include "battle/targeting/AwakenedSkillSys.h"
#include "core/SaturatingAdd.h"
#include "data/rows/EntryOfLevel.h"
#include "data/rows/FirstRow.h"
#include "data/schema/RuneRows.h"
#include "data/schema/SkillRows.h"
#include "engine/text/Format.h"
#include "features/items/RarityColors.h"
#include "features/items/SellPrices.h"
#include "features/runes/ArtifactInfo.h"
#include "player/GoodsRows.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

struct RuneQuality {
    std::string_view nameKey;
    Color color;
    bool isAnnounced = false;
};

const RuneQuality* FindRuneQuality(int32_t quality) {
    static constexpr RuneQuality kQualities[] = {
        {"Common_RuneRarity_High", RarityColor::kHigh},
        {"Common_RuneRarity_Rare", RarityColor::kRare},
        {"Common_RuneRarity_Legend", RarityColor::kLegend, true},
        {"Common_RuneRarity_God", RarityColor::kGod, true},
    };
    return quality >= 1 && quality <= std::ssize(kQualities) ? &kQualities[quality - 1] : nullptr;
}

const RuneOption* FindRuneOption(int32_t id) {
    return id != 0 ? FindGoodsRow(&GhRSC::rune_option, id) : nullptr;
}

const RunePotentialOption* FindPotential(int32_t id) {
    return id != 0 ? FindGoodsRow(&GhRSC::rune_potential_option, id) : nullptr;
}

const AwakenedSkill* SkillOfOption(const auto* option, int32_t level) {
    const int32_t* skillId = option ? EntryOfLevel(option->skill_id_list_by_lv, level) : nullptr;
    return skillId ? AwakenedSkillSys::GetRSC(*skillId) : nullptr;
}

std::string CommentOfOption(const auto* option, int32_t level) {
    const AwakenedSkill* skill = SkillOfOption(option, level);
    return skill ? skill->field_comment : "";
}

int32_t LevelsOfOption(const RuneOption* option) {
    return option ? static_cast<int32_t>(option->skill_id_list_by_lv.size()) : 0;
}

bool IsOptionOfKind(const RuneOption* option, int32_t category, int32_t detail) {
    return option && option->option_category == category && option->option_detail == detail;
}

}  // namespace

const Rune* QFRuneInstance::RSC() const {
    return FindGoodsRow(&GhRSC::rune, rsc_id);
}

bool QFRuneInstance::IsMaxLv() const {
    return powerup_lv >= Game::RSC().rune_powerup_level->maxLevel;
}

void QFRuneInstance::Copy(QFRuneInstance& target) const {
    std::string name = target.displayName;
    target = *this;
    target.displayName = std::move(name);
}

void QFRuneInstance::Clear() {
    id = user_id = 0;
    quality = powerup_lv = powerup_exp = 0;
    blessing_id = blessing_lv = curse_id = curse_lv = 0;
    isMounted = false;
}

// --- Options

int32_t QFRuneInstance::potential_id() const {
    const Rune* row = RSC();
    const bool hasOne = row && row->potential_option_count != 0 && FindPotential(row->potential_option_type);
    return hasOne ? row->potential_option_type : 0;
}

int32_t QFRuneInstance::PotentialLv() const {
    return potential_id() < 1 ? 0 : SaturatingAdd(quality, -1);
}

const AwakenedSkill* QFRuneInstance::Potential() const {
    return SkillOfOption(FindPotential(potential_id()), quality);
}

std::string QFRuneInstance::PotentialSkillCommentsByLevel(int32_t atQuality) const {
    return CommentOfOption(FindPotential(potential_id()), atQuality);
}

const AwakenedSkill* QFRuneInstance::Blessing() const {
    return SkillOfOption(FindRuneOption(blessing_id), blessing_lv);
}

int32_t QFRuneInstance::BlessSkillMaxLevel() const {
    return LevelsOfOption(FindRuneOption(blessing_id));
}

std::string QFRuneInstance::BlessSkillCommentsByLevel(int32_t level) const {
    return CommentOfOption(FindRuneOption(blessing_id), level);
}

const AwakenedSkill* QFRuneInstance::Curse() const {
    return SkillOfOption(FindRuneOption(curse_id), curse_lv);
}

int32_t QFRuneInstance::CurseSkillMaxLevel() const {
    return LevelsOfOption(FindRuneOption(curse_id));
}

std::string QFRuneInstance::CurseSkillCommentsByLevel(int32_t level) const {
    return CommentOfOption(FindRuneOption(curse_id), level);
}

bool QFRuneInstance::GetHaveOptionDetail(int32_t category, int32_t type) const {
    return blessing_id != 0 && (IsOptionOfKind(FindRuneOption(blessing_id), category, type) ||
                                IsOptionOfKind(FindRuneOption(curse_id), category, type));
}

bool QFRuneInstance::GetHaveOptionDetail(int32_t filtertype, int32_t category, int32_t type) const {
    return IsOptionOfKind(FindRuneOption(filtertype == 0 ? blessing_id : curse_id), category, type);
}

// --- How it is shown

std::string QFRuneInstance::GetName() const {
    const Rune* row = RSC();
    return Format("{0} {1}", LocalizedText::Get("Common_LevelForVorad", powerup_lv), row ? row->field_name : "");
}

std::string QFRuneInstance::GetQualityNameByQuality(int32_t quality) {
    const RuneQuality* found = FindRuneQuality(quality);
    return found ? LocalizedText::Get(found->nameKey) : "";
}

Color QFRuneInstance::GetNameColor() const {
    const RuneQuality* found = FindRuneQuality(quality);
    return found && RSC() ? found->color : Color::White();
}

int32_t QFRuneInstance::GetImgID() const {
    const Rune* row = RSC();
    return row ? row->img_id : 0;
}

int32_t QFRuneInstance::GetBlessingImgID() const {
    const RuneOption* blessing = FindRuneOption(blessing_id);
    return blessing ? blessing->option_category : 0;
}

// --- Prices

int32_t QFRuneInstance::sellPrice() const {
    return SellPrices::OfRune(Game::RSC(), quality, powerup_lv);
}

int32_t QFRuneInstance::unMountPrice() const {
    const RuneUndressCost* last = FirstRow(Game::RSC().rune_undress_cost->list | std::views::reverse,
                                           [this](const RuneUndressCost& row) { return row.rarity == quality; });
    return ArtifactInfo::UnmountPrice(last ? last->asset_cost : 0);
}

// --- In the chat

bool QFRuneInstance::IsNotifyChat() const {
    const RuneQuality* found = FindRuneQuality(quality);
    return found && found->isAnnounced;
}

void QFRuneInstance::GetChat(CommonChat::RuneData& data) const {
    data = {id, rsc_id, quality, powerup_lv, blessing_id, blessing_lv, curse_id, curse_lv};
}

void QFRuneInstance::SetChat(const CommonChat::RuneData& data) {
    id = data.id;
    rsc_id = data.rsc_id;
    quality = data.quality;
    powerup_lv = data.powerup_lv;
    blessing_id = data.blessing_id;
    blessing_lv = data.blessing_lv;
    curse_id = data.curse_id;
    curse_lv = data.curse_lv;
}

}  // namespace gh
