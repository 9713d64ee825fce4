#include "features/guides/HelpIconCreaters.h"

#include "engine/scene/FieldList.h"

namespace gh {
namespace {

const TemplateComponent<Help_UnitIconCreater> unitCreater("Help_UnitIconCreater");
const TemplateComponent<Help_SkillIconCreater> skillCreater("Help_SkillIconCreater");
const TemplateComponent<Help_EquipIconCreater> equipCreater("Help_EquipIconCreater");
const TemplateComponent<Help_JewelIconCreater> jewelCreater("Help_JewelIconCreater");
const TemplateComponent<Help_AssetIconCreater> assetCreater("Help_AssetIconCreater");

using enum HelpPicture::Marks;

uint32_t If(bool isSet, HelpPicture::Marks mark) {
    return isSet ? mark : kUsual;
}

}  // namespace

void HelpIconCreater::Fields(FieldList& field) {
    field("IconSize", IconSize);
}

void Help_UnitIconCreater::Fields(FieldList& field) {
    HelpIconCreater::Fields(field);
    field("UnitRscId", UnitRscId);
    field("QualityMark", QualityMark);
    field("QualityNum", QualityNum);
    field("LevelMark", LevelMark);
    field("LevelNum", LevelNum);
    field("PowerUpMark", PowerUpMark);
    field("PowerUpNum", PowerUpNum);
    field("BlessMark", BlessMark);
    field("BossMark", BossMark);
    field("AwakenMark", AwakenMark);
    field("InverseUnit", InverseUnit);
}

HelpPicture Help_UnitIconCreater::Picture() const {
    return {.kind = HelpPicture::Kind::Hero,
            .id = UnitRscId,
            .size = IconSize,
            .marks = kNoCard | If(!QualityMark, kNoStars) | If(!LevelMark, kNoLevel) | If(!PowerUpMark, kNoPowerup) |
                     If(BlessMark, kBlessed) | If(BossMark, kBoss) | If(AwakenMark, kAwakened) |
                     If(InverseUnit, kMirrored),
            .quality = QualityNum,
            .level = LevelNum,
            .powerup = PowerUpNum};
}

void Help_SkillIconCreater::Fields(FieldList& field) {
    HelpIconCreater::Fields(field);
    field("UnitRscId", UnitRscId);
    field("skillIndex", skillIndex,
          {"FIRST_SKILL", "SECEOND_SKILL", "ADVANCE_SKILL", "EQUIP_WEAPON", "EQUIP_ARMOR", "EQUIP_ACC"});
    field("AwakenMark", AwakenMark);
    field("LockMark", LockMark);
}

HelpPicture Help_SkillIconCreater::Picture() const {
    constexpr auto kFirst = static_cast<int>(HelpPicture::Kind::FirstSkill);
    return {.kind = HelpPicture::Kind{kFirst + static_cast<int>(skillIndex)},
            .id = UnitRscId,
            .size = IconSize,
            .marks = If(AwakenMark, kAwakened) | If(LockMark, kLocked)};
}

void Help_EquipIconCreater::Fields(FieldList& field) {
    HelpIconCreater::Fields(field);
    field("EquipRscId", EquipRscId);
    field("EquipLvMark", EquipLvMark);
    field("EquipLvNum", EquipLvNum);
}

HelpPicture Help_EquipIconCreater::Picture() const {
    return {.kind = HelpPicture::Kind::Equipment,
            .id = EquipRscId,
            .size = IconSize,
            .marks = If(!EquipLvMark, kNoLevel),
            .powerup = EquipLvNum};
}

void Help_JewelIconCreater::Fields(FieldList& field) {
    HelpIconCreater::Fields(field);
    field("JewelRscId", JewelRscId);
    field("JewelExtendGroupId", JewelExtendGroupId);
    field("JewelLvMark", JewelLvMark);
    field("JewelLvNum", JewelLvNum);
    field("JewelFrameMark", JewelFrameMark);
    field("JewelCombined", JewelCombined);
}

HelpPicture Help_JewelIconCreater::Picture() const {
    return {.kind = HelpPicture::Kind::Jewel,
            .id = JewelRscId,
            .size = IconSize,
            .marks = If(!JewelLvMark, kNoLevel) | If(JewelFrameMark, kFramed) | If(JewelCombined, kCombined),
            .powerup = JewelLvNum,
            .legendGroup = JewelExtendGroupId};
}

void Help_AssetIconCreater::Fields(FieldList& field) {
    HelpIconCreater::Fields(field);
    field("assetType", assetType);
    field("amount", amount);
    field("frameMark", frameMark);
}

HelpPicture Help_AssetIconCreater::Picture() const {
    return {.kind = HelpPicture::Kind::Goods,
            .id = assetType,
            .size = IconSize,
            .marks = If(!frameMark, kNoFrame),
            .amount = amount};
}

}  // namespace gh
