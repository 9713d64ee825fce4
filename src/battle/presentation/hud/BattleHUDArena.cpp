#include "app/Game.h"
#include "battle/buffs/ArenaBuffSys.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleDisplay.h"
#include "battle/loop/BattleNotices.h"
#include "battle/loop/HudObjects.h"
#include "battle/presentation/hud/BattleHUD.h"
#include "battle/setup/BattleInfo.h"
#include "battle/skills/ActiveSkillSys.h"
#include "core/UtilScene.h"
#include "core/UtilUI.h"
#include "engine/controls/Button.h"
#include "engine/controls/SpriteText.h"
#include "engine/words/Says.h"
#include "ui/LocalizedText.h"

namespace gh {

// --- The buffs that hold in the arena and in guild battles

void BattleHUD::SetArenaBuffs(const GameObject* group, bool withAttribute) {
    arenaBuffInfoBoxObject = battle.display.FindInCommonHUD("BattleSkillIconUI/arenaBuffInfoBox/BuffInfoBox");
    propertyIcon1Trans = Hud::Find(group, "buff1/icon");
    SetArenaBuffInfo(ArenaBuffSys::GetArenaBuffInfo(ArenaBuffInfo::BUFF_TYPE::REDUCE_DMG), propertyIcon1Trans);
    if (!withAttribute) return;

    propertyIcon2Trans = Hud::Find(group, "buff2/icon");
    const auto attribute = static_cast<Unit::AttributeType>(BattleInfo::Instance().CurrentPVPAttribute);
    const ArenaBuffInfo* ofTheDay = ArenaBuffSys::GetArenaBuffInfoAttribute(attribute);
    Hud::SetActive(group, "buff2", ofTheDay != nullptr);
    SetArenaBuffInfo(ofTheDay, propertyIcon2Trans);
}

void BattleHUD::SetArenaBuffInfo(const ArenaBuffInfo* buff, GameObject* anchor) {
    constexpr float propertyIconSize = 50;
    if (!buff || !anchor) return;

    for (GameObject* earlier : anchor->Children()) earlier->DestroyImmediate();
    Hud::Attach(ActiveSkillSys::CreateScopeIconByID(buff->arena_buff_rsc_id, propertyIconSize, propertyIconSize,
                                                    Game::battleUILayer),
                anchor);
    Button* button = anchor->Parent()->GetComponentInChildren<Button>();
    if (!button) return;
    Says::On(button->Object(), LocalizedText::Get(buff->arena_buff_name.value_or("")));
    button->onInput.Set(this, [this, buff](const POINTER_INFO& pointer) {
        if (pointer.event == PointerEvent::PRESS) ViewArenaBuffInfo(*buff);
        if (pointer.IsLift() || pointer.event == PointerEvent::MOVE_OFF) UnviewArenaBuffInfo();
    });
}

void BattleHUD::ViewArenaBuffInfo(const ArenaBuffInfo& buff) {
    auto* description = arenaBuffInfoBoxObject ? arenaBuffInfoBoxObject->Find<SpriteText>("Text_SkillInfo") : nullptr;
    if (!description) return;
    Util::SetUITextById(arenaBuffInfoBoxObject, "Text_SkillName", buff.arena_buff_name.value_or(""));
    Util::SetUITextById(description, buff.arena_buff_desc.value_or(""));
    battle.notices.HideArenaBuffInfo(false, description->DisplayLineCount(), -1);
    Hud::Play(arenaBuffInfoBoxObject);
}

void BattleHUD::UnviewArenaBuffInfo() {
    if (arenaBuffInfoBoxObject) battle.notices.HideArenaBuffInfo(true, 3, -1);
}

// --- The draw, which the player may ask for when the turns have run out

void BattleHUD::HideArenaDrawButton(bool bHide) {
    auto* button = Util::GetFindObject<Button>(battle.display.FindInKindHUD("TeamBattleUI/VS"), "Draw");
    if (!button) return;
    Util::SetUITextById(&button->Object(), "Text", "Common_Draw");
    button->SetControlIsEnabled(!bHide);
    battle.After(0.5f, [button = Ref(button), bHide] {
        if (!button) return;
        button->hidden = bHide;
        if (SpriteText* label = button->Label()) label->hidden = bHide;
        Hud::SetActive(&button->Object(), "Hint", !bHide);
    });
}

void BattleHUD::ShowDrawButtonForPVP() {
    if (battle.global_remain_count_for_all() < 1) HideArenaDrawButton(false);
}

}  // namespace gh
