#pragma once

#include <cstdint>

#include "engine/scene/Component.h"
#include "features/guides/HelpPicture.h"

namespace gh {

// Shows one example on its own object, anywhere on a page of the help book. The template says which:
//
//     Wolf   Help_UnitIconCreater UnitRscId=10006 QualityNum=3 QualityMark IconSize=96,96
class HelpIconCreater : public Component {
public:
    Vector2 IconSize{132, 132};

    void Fields(FieldList& field) override;
    void Awake() override { Picture().ShowOn(Object()); }
    void OnDestroy() override { HelpPicture::Clear(Object()); }

protected:
    virtual HelpPicture Picture() const = 0;
};

class Help_UnitIconCreater : public HelpIconCreater {
public:
    int32_t UnitRscId = 0;
    int32_t QualityNum = 0, LevelNum = 0, PowerUpNum = 0;
    bool QualityMark = false, LevelMark = false, PowerUpMark = false;
    bool BlessMark = false, BossMark = false, AwakenMark = false;
    bool InverseUnit = false;

    void Fields(FieldList& field) override;

protected:
    HelpPicture Picture() const override;
};

class Help_SkillIconCreater : public HelpIconCreater {
public:
    enum class HELP_SKILL_INDEX { FIRST_SKILL, SECEOND_SKILL, ADVANCE_SKILL, EQUIP_WEAPON, EQUIP_ARMOR, EQUIP_ACC };

    int32_t UnitRscId = 0;
    HELP_SKILL_INDEX skillIndex = HELP_SKILL_INDEX::FIRST_SKILL;
    bool AwakenMark = false, LockMark = false;

    void Fields(FieldList& field) override;

protected:
    HelpPicture Picture() const override;
};

class Help_EquipIconCreater : public HelpIconCreater {
public:
    int32_t EquipRscId = 0;
    int32_t EquipLvNum = 0;
    bool EquipLvMark = false;

    void Fields(FieldList& field) override;

protected:
    HelpPicture Picture() const override;
};

class Help_JewelIconCreater : public HelpIconCreater {
public:
    int32_t JewelRscId = 0;
    int32_t JewelExtendGroupId = 0;  // Of a legend jewel.
    int32_t JewelLvNum = 0;
    bool JewelLvMark = false, JewelFrameMark = false;
    bool JewelCombined = false;  // With a second option.

    void Fields(FieldList& field) override;

protected:
    HelpPicture Picture() const override;
};

class Help_AssetIconCreater : public HelpIconCreater {
public:
    int32_t assetType = 0;  // A QFGoodsType.
    int32_t amount = 0;
    bool frameMark = false;

    void Fields(FieldList& field) override;

protected:
    HelpPicture Picture() const override;
};

}  // namespace gh
