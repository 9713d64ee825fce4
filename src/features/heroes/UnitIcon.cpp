#include "features/heroes/UnitIcon.h"

#include <algorithm>
#include <iterator>

#include "app/Game.h"
#include "battle/hero/ElementName.h"
#include "battle/hero/QFUnitInstance.h"
#include "core/UtilTimeText.h"
#include "engine/controls/Sprite.h"
#include "engine/text/Format.h"
#include "features/cards/QFCardInstance.h"
#include "net/QFNetwork.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"

namespace gh {
namespace {

const TemplateComponent<UnitIcon> registered("UnitIcon");

// In the order of MarkType.
constexpr MarkRow<UnitIconInfo> kHeroMarks[] = {
    {{"Prefabs/Mark/Mark_Using", -2.2f, {}, "in a party"}, &UnitIconInfo::bUsing},
    {{"Prefabs/Mark/Mark_Explore", -2.2f, {}, "exploring"}, &UnitIconInfo::bExplore},
    {{"Prefabs/Mark/Mark_Target", -2.6f, "Common_Target"}, &UnitIconInfo::bTarget},
    {{"Prefabs/Mark/Mark_Material", -2.6f, "Common_Material"}, &UnitIconInfo::bMaterial},
    {{"Prefabs/Mark/Mark_Select", -2.4f}, &UnitIconInfo::bSelect},
    {{"Prefabs/Mark/Mark_Powerup", -2.1f}, &UnitIconInfo::bPowerup},
    {{"Prefabs/Mark/Mark_Lv", -2.1f}, &UnitIconInfo::bLv},
    {{"Prefabs/Mark/Mark_Quality", -2.1f}},
    {{"Prefabs/Mark/Mark_New", -2.2f, {}, "new"}, &UnitIconInfo::bNew},
    {{"Prefabs/Mark/Mark_Friend", -2.2f, {}, "a friend's"}, &UnitIconInfo::bFriend},
    {{"Prefabs/Mark/Mark_Represent", -2.5f, {}, "your representative"}, &UnitIconInfo::bRepresent},
    {{"Prefabs/Mark/Mark_Lock", -2.2f, {}, "locked"}, &UnitIconInfo::bLock},
    {{"Prefabs/Mark/Mark_Fragment", -2.2f, {}, "a fragment"}, &UnitIconInfo::bFragment},
    {{"Prefabs/Mark/Mark_Blind", -2.3f}, &UnitIconInfo::bBlind},
    {{"Prefabs/Mark/Mark_TeamBuff", -2.2f}, &UnitIconInfo::bTeamBuff},
    {{"Prefabs/Mark/Mark_ArenaDefense", -2.2f, {}, "in an arena or guild party"}, &UnitIconInfo::bArenaDefense},
    {{"Prefabs/Mark/Mark_Add", -2.3f}, &UnitIconInfo::bAdd},
    {{"Prefabs/Mark/Mark_Advance", -2.1f, {}, "advanced"}, &UnitIconInfo::bAdvance},
    {{"Prefabs/Mark/Mark_InverseLv", -2.1f}},
    {{"Prefabs/Mark/Mark_Select_2", -2.35f}, &UnitIconInfo::bSelect2},
    {{"Prefabs/Mark/Mark_Equip", -2.2f, {}, "wears gear"}, &UnitIconInfo::bEquip},
    {{"Prefabs/Mark/Mark_Boss", -2.2f, {}, "boss"}, &UnitIconInfo::bBoss},
    {{"Prefabs/Mark/Mark_Hologram_1", -2.3f}},
    {{"Prefabs/Mark/Mark_QualityBless", -2.1f}},
    {{"Prefabs/Mark/Mark_New_RED", -2.31f, {}, "new costume"}, &UnitIconInfo::bCostumeNew},
    {{"Prefabs/Mark/Mark_Event", -2.33f, {}, "event"}, &UnitIconInfo::bEvent},
    {{"Prefabs/Mark/Mark_ArenaLock", -2.3f, {}, "may not fight"}, &UnitIconInfo::bArenaLock},
    {{"Prefabs/Mark/Mark_RuneCheck", -2.3f, {}, "chosen"}, &UnitIconInfo::bRuneCheck},
    {{"Prefabs/Mark/Mark_RuneDungeonLock", -2.3f, "Common_Hero_Used"}, &UnitIconInfo::bRuneUsed},
    {{"Prefabs/Mark/Mark_SecretDungeonLock", -2.3f, {}, "has to rest"}},
    {{"Prefabs/Mark/Mark_Select_3", -2.35f, {}, "ticked"}},
    {{"Prefabs/Mark/Mark_Card", -2.1f}, &UnitIconInfo::bCard},
    {{"Prefabs/Mark/Mark_SummonCheck", -2.31f, {}, "has come"}, &UnitIconInfo::bSummonCheck},
};
static_assert(std::size(kHeroMarks) == static_cast<size_t>(UnitIcon::MarkType::Mark_CountMax));

bool IsHeroBlessEffectOff() {
    return UserDataManager::CommonData().GetGameSetting(UserCommonData::GAME_SETTING::BLESS_EFFECT_STOP_HERO_ICON);
}

UnitIcon::MarkType StarsMark() {
    return IsHeroBlessEffectOff() ? UnitIcon::MarkType::Mark_QualityBless : UnitIcon::MarkType::Mark_Quality;
}

bool IsMythic(const Unit& row) {
    return row.Purpose() == Unit::PurposeType::HERO_GOD || row.Purpose() == Unit::PurposeType::ENEMY_GOD;
}

bool IsLegend(const Unit& row) {
    return row.Purpose() == Unit::PurposeType::HERO_LEGEND || row.Purpose() == Unit::PurposeType::ENEMY_LEGEND;
}

// The plain star of its rank, and the blessed one.
std::string_view StarsOfRank(const Unit* row) {
    if (row && IsMythic(*row)) return row->advances ? "90" : "36";
    if (row && IsLegend(*row)) return row->advances ? "78" : "25";
    return "14";
}

// What the colour of its stars says.
std::string RankInWords(const Unit& row) {
    return IsMythic(row) ? "Mythic, " : IsLegend(row) ? "Legend, " : "";
}

// A transcended hero who still has levels to gain.
bool IsGrowingFurther(const QFUnitInstance& hero) {
    return hero.Breakout_Cnt() > 0 && hero.lv != hero.max_lv;
}

std::string HeroLevelText(const QFUnitInstance& hero) {
    if (hero.lv < 1) return {};
    return (IsGrowingFurther(hero) ? "[#42FF16FF]" : "") + std::to_string(hero.lv);
}

}  // namespace

UnitIcon& UnitIcon::Create(const Hero& unit) {
    auto& icon = GameObject::Create("UnitIcon").AddComponent<UnitIcon>();
    icon.SetUnit(unit);
    return icon;
}

std::string UnitIcon::QualityStr(const QFUnitInstance& unit, bool isBlessEffectOff) {
    constexpr int32_t kMost = 10;  // More than any hero has. A server's nonsense would fill the memory.
    const bool shines = isBlessEffectOff && unit.Bless_Cnt() > 0;
    return std::string(std::clamp(unit.quality_now, 0, kMost), StarsOfRank(unit.RSC())[shines ? 1 : 0]);
}

// --- The hero

void UnitIcon::SetUnit(const Hero& unit) {
    Clear();
    m_element = unit;
    if (!unit) return;
    MarkPowerupLv(true);
    MarkUnitLv(true);
    MarkUnitQuality(true);
    MarkAdvance(unit->IsAdvanced());
    MarkCard(true);
    MarkHologramCommon(unit->Bless_Cnt() > 0);
    Redraw(Game::modelessUILayer);
}

void UnitIcon::SetPlainUnit(const Hero& unit) {
    SetUnit(unit);
    MarkPowerupLv(false);
    MarkUnitLv(false);
    MarkCard(false);
}

void UnitIcon::SetSprite(const Hero& unit) {
    m_element = unit;
    RefreshSprite();
}

void UnitIcon::SetUnitByList(const Hero& unit) {
    TakeForList(unit);
}

void UnitIcon::UpdateUI(UnitIconInfo& info) {
    info.Icon = this;
    if (icon_info.CompareTo(info)) return;
    if (!info.m_unit) Clear();
    m_element = info.m_unit;
    icon_info.CopyFrom(info);
    iconSize = info.iconSize;
    m_blinded = info.bBlind;

    ShowFlaggedMarks(kHeroMarks, info);
    MarkUnitQuality(info.bQuality);
    MarkHologramCommon(info.bHologramCommon);
    MarkSecretUsed(info.secretUsed);
    Redraw(Object().layer);
}

std::vector<std::string> UnitIcon::ThingInWords() const {
    const QFUnitInstance* hero = Shown();
    const Unit* row = hero ? hero->RSC() : nullptr;
    if (!row) return {};
    std::vector<std::string> words{row->field_name, ElementName(row->attribute)};
    const bool showsLevel = hero->lv > 0 && (IsSetMark(MarkType::Mark_Lv) || IsSetMark(MarkType::Mark_InverseLv));
    if (showsLevel) words.push_back(Format("Lv.{0}", hero->lv));
    if (IsSetMark(MarkType::Mark_Powerup) && hero->powerup_lv > 0) words.push_back(Format("+{0}", hero->powerup_lv));
    if (hero->quality_now > 0 && IsSetMark(StarsMark()))
        words.push_back(RankInWords(*row) + StarsInWords(hero->quality_now));
    if (showsLevel && IsGrowingFurther(*hero)) words.push_back("transcended");  // Its level is green,
    const bool showsBlessing = IsSetMark(MarkType::Mark_Hologram_Common) || IsSetMark(MarkType::Mark_QualityBless);
    if (showsBlessing && hero->Bless_Cnt() > 0) words.push_back("blessed");  // and its picture or stars shine.
    if (IsSetMark(MarkType::Mark_Card) && hero->equiped_card)
        words.push_back(hero->equiped_card->IsNeedRepair() ? "has a card that needs repair" : "has a card");
    return words;
}

const QFUnitInstance* UnitIcon::Shown() const {
    return static_cast<const QFUnitInstance*>(m_element.get());
}

UnitIcon::Hero UnitIcon::GetUnit() const {
    return std::static_pointer_cast<QFUnitInstance>(PreloadedOrShown());
}

UnitIcon::Hero UnitIcon::PreLoadUnit() const {
    return std::static_pointer_cast<QFUnitInstance>(m_preload);
}

void UnitIcon::SetPreLoadUnit(const Hero& unit) {
    m_preload = unit;
}

GameObject& UnitIcon::UnitSprite() {
    return Portrait().Object();
}

void UnitIcon::Clear() {
    PortraitIcon::Clear();
    icon_info.Init();
}

// --- Drawing

void UnitIcon::SetSize(float x, float y) {
    PortraitIcon::SetSize(x, y);
    SizeHologram(MarkOf(MarkType::Mark_Hologram_Common));
}

Vector2 UnitIcon::MarkScale(const MarkKind& kind) const {
    const bool isMirrored = m_bInversed && &kind == &KindOf(MarkType::Mark_Advance);
    return {isMirrored ? -Scale().x : Scale().x, Scale().y};
}

void UnitIcon::RefreshSprite() {
    ShowPortrait(HERO_ICONS_ARRAY_BY_ZOR, Shown() ? std::optional(Shown()->ImgId()) : std::nullopt);
}

void UnitIcon::RefreshSpec() {
    const QFUnitInstance* hero = Shown();
    if (hero) {
        const std::string level = HeroLevelText(*hero);
        Write(MarkOf(MarkType::Mark_Lv), "LevelMark", level);
        Write(MarkOf(MarkType::Mark_InverseLv), "LevelMark", level);
        WritePowerUp(MarkOf(MarkType::Mark_Powerup), hero->powerup_lv);
    }
    const std::string stars = hero ? QualityStr(*hero, IsHeroBlessEffectOff()) : "";
    const GameObject* mark = MarkOf(StarsMark());
    Write(mark, "Star", stars);
    if (mark) mark->Get<Sprite>("Strip").hidden = stars.empty();  // Shown again for the mark's next owner.
    CheckCardMark();
}

// A card can run out at any moment.
void UnitIcon::CheckCardMark() {
    GameObject* mark = MarkOf(MarkType::Mark_Card);
    if (!mark) return;
    if (cardMark_.get() != mark) {
        cardMark_ = mark;
        cardIconOn = mark->Find("Icon_on");
        cardIconOff = mark->Find("Icon_off");
    }
    const QFCardInstance* card = Shown() ? Shown()->equiped_card.get() : nullptr;
    const bool needsRepair = card && card->IsNeedRepair();
    if (cardIconOn) cardIconOn->SetActive(card && !needsRepair);
    if (cardIconOff) cardIconOff->SetActive(needsRepair);
}

// --- Marks

const MarkKind& UnitIcon::KindOf(MarkType type) {
    return kHeroMarks[static_cast<size_t>(type)].kind;
}

void UnitIcon::SetBlind(bool blind) {
    m_blinded = blind;
    Mark(MarkType::Mark_Blind, blind);
}

void UnitIcon::MarkUsing(bool bParty, bool bExplore, bool bArenaDefense) {
    MarkArenaDefense(bArenaDefense);
    MarkUsing(bParty && !bArenaDefense);
    MarkExplore(bExplore);
}

void UnitIcon::MarkUnitQuality(bool val) {
    Mark(val ? StarsMark() : MarkType::Mark_Quality, val);
}

void UnitIcon::MarkHologramCommon(bool val) {
    Mark(MarkType::Mark_Hologram_Common, val && !IsHeroBlessEffectOff());
}

void UnitIcon::MarkSecretUsed(int64_t cooltime_end) {
    const int64_t remaining = cooltime_end > 0 ? cooltime_end - QFNetwork::EstimatedCurrentServerTime() : 0;
    Mark(MarkType::Mark_SecretUsed, remaining > 0);
    if (remaining > 0) Write(MarkOf(MarkType::Mark_SecretUsed), "TEXT", Util::TimeStampToTimeString(remaining));
}

}  // namespace gh
