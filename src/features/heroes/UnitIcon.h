#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "features/heroes/UnitIconInfo.h"
#include "ui/icons/PortraitIcon.h"

namespace gh {

// Shows a hero with its marks.
//
//     Portrait   .hero                  Get<UnitIcon>("Portrait").SetUnit(hero);
class UnitIcon : public PortraitIcon {
public:
    using Hero = std::shared_ptr<QFUnitInstance>;

    enum class MarkType {
        Mark_Using,
        Mark_Explore,
        Mark_Target,
        Mark_Material,
        Mark_Select,
        Mark_Powerup,
        Mark_Lv,
        Mark_Quality,
        Mark_New,
        Mark_Friend,
        Mark_Represent,
        Mark_Lock,
        Mark_Fragment,
        Mark_Blind,
        Mark_TeamBuff,
        Mark_ArenaDefense,
        Mark_Add,
        Mark_Advance,
        Mark_InverseLv,
        Mark_Select_2,
        Mark_Equip,
        Mark_Boss,
        Mark_Hologram_Common,
        Mark_QualityBless,
        Mark_Costume_New,
        Mark_Event,
        Mark_ArenaLock,
        Mark_RuneCheck,
        Mark_RuneUsed,
        Mark_SecretUsed,
        Mark_Select_3,
        Mark_Card,
        Mark_SummonCheck,
        Mark_CountMax,
    };

    static constexpr ZORIconCreater::ZOR_TYPE HERO_ICONS_ARRAY_BY_ZOR[] = {ZORIconCreater::HERO, ZORIconCreater::HERO2};

    static UnitIcon& Create(const Hero& unit);  // On a new object.
    // One character of the star font for each of its stars. Stars shine where the blessing's effect is switched off.
    static std::string QualityStr(const QFUnitInstance& unit, bool isBlessEffectOff);

    // --- The hero

    void SetUnit(const Hero& unit);       // With its stars, level, power-up, advancement, card and blessing.
    void SetPlainUnit(const Hero& unit);  // Without level, power-up and card: as a kind of hero.
    void SetSprite(const Hero& unit);     // The marks stay.
    void SetUnitByList(const Hero& unit);
    void UpdateUI(UnitIconInfo& info);
    Hero GetUnit() const;  // The preloaded one, if there is one.
    GameObject& UnitSprite();

    Hero PreLoadUnit() const;
    void SetPreLoadUnit(const Hero& unit);
    bool NeedUpdateUnit() const { return IsPreloadedAnother(); }
    void UpdateUnit() { TakePreloaded(); }

    void SetSize(float x, float y) override;
    void RefreshSprite() override;
    void RefreshSpec() override;
    void Clear() override;

    // --- Its marks. RefreshSpec fills in the numbers.

    void SetMark(MarkType type) { Mark(type, true); }
    void UnSetMark(MarkType type) { Mark(type, false); }
    bool IsSetMark(MarkType type) const { return MarkOf(type) != nullptr; }
    bool IsTarget() const override { return IsSetMark(MarkType::Mark_Target); }
    bool IsMaterial() const override { return IsSetMark(MarkType::Mark_Material); }
    bool IsUsing() const override { return IsSetMark(MarkType::Mark_Using); }
    bool IsAdd() const { return IsSetMark(MarkType::Mark_Add); }
    bool IsBoss() const { return IsSetMark(MarkType::Mark_Boss); }

    void MarkUsing(bool val) override { Mark(MarkType::Mark_Using, val); }
    void MarkExplore(bool val) { Mark(MarkType::Mark_Explore, val); }
    void MarkTarget(bool val) override { Mark(MarkType::Mark_Target, val); }
    void MarkMaterial(bool val) override { Mark(MarkType::Mark_Material, val); }
    void MarkSelect(bool val) override { Mark(MarkType::Mark_Select, val); }
    void MarkPowerupLv(bool val) { Mark(MarkType::Mark_Powerup, val); }
    void MarkUnitLv(bool val) { Mark(MarkType::Mark_Lv, val); }
    void MarkNew(bool val) override { Mark(MarkType::Mark_New, val); }
    void MarkFriend(bool val) { Mark(MarkType::Mark_Friend, val); }
    void MarkRepresent(bool val) { Mark(MarkType::Mark_Represent, val); }
    void MarkLock(bool val) { Mark(MarkType::Mark_Lock, val); }
    void MarkFragment(bool val) { Mark(MarkType::Mark_Fragment, val); }
    void MarkTeamBuff(bool val) { Mark(MarkType::Mark_TeamBuff, val); }
    void MarkArenaDefense(bool val) { Mark(MarkType::Mark_ArenaDefense, val); }
    void MarkAdd(bool val) { Mark(MarkType::Mark_Add, val); }
    void MarkAdvance(bool val) { Mark(MarkType::Mark_Advance, val); }
    void MarkInverseUnitLv(bool val) { Mark(MarkType::Mark_InverseLv, val); }
    void MarkSelect2(bool val) { Mark(MarkType::Mark_Select_2, val); }
    void MarkEquip(bool val) { Mark(MarkType::Mark_Equip, val); }
    void MarkBoss(bool val) { Mark(MarkType::Mark_Boss, val); }
    void MarkUnitQualityBless(bool val) { Mark(MarkType::Mark_QualityBless, val); }
    void MarkCostumeNew(bool val) { Mark(MarkType::Mark_Costume_New, val); }
    void MarkEvent(bool val) { Mark(MarkType::Mark_Event, val); }
    void MarkArenaLock(bool val) { Mark(MarkType::Mark_ArenaLock, val); }
    void MarkRuneCheck(bool val) { Mark(MarkType::Mark_RuneCheck, val); }
    void MarkRuneUsed(bool val) { Mark(MarkType::Mark_RuneUsed, val); }
    void MarkSelect3(bool val) { Mark(MarkType::Mark_Select_3, val); }
    void MarkCard(bool val) { Mark(MarkType::Mark_Card, val); }
    void Mark_SummonCheck(bool val) { Mark(MarkType::Mark_SummonCheck, val); }

    void SetBlind(bool blind) override;
    void MarkUsing(bool bParty, bool bExplore, bool bArenaDefense);  // A defender does not show its party.
    void MarkUnitQuality(bool val);                                  // Switching it off leaves the blessed stars.
    void MarkHologramCommon(bool val);                               // Unless the player has switched it off.
    void MarkSecretUsed(int64_t cooltime_end);                       // It does not count down.

    void LateUpdate() override { CheckCardMark(); }

private:
    static const MarkKind& KindOf(MarkType type);
    void Mark(MarkType type, bool show) { ShowMark(KindOf(type), show); }
    GameObject* MarkOf(MarkType type) const { return FindMark(KindOf(type)); }
    Vector2 MarkScale(const MarkKind& kind) const override;
    std::vector<std::string> ThingInWords() const override;
    const QFUnitInstance* Shown() const;
    void CheckCardMark();

    UnitIconInfo icon_info;
    Ref<GameObject> cardMark_, cardIconOn, cardIconOff;
};

}  // namespace gh
