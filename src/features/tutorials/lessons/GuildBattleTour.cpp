// A tour of the guild battle's map, and of the party that defends there.

#include "app/Game.h"
#include "core/UtilScene.h"
#include "engine/scene/GameObject.h"
#include "features/guildbattle/screens/GuildBattleMapUIPopupState.h"
#include "features/tutorials/Acts.h"
#include "features/tutorials/TutorialManager.h"
#include "lobby/VillageSideIconManager.h"
#include "lobby/icons/FeatureSideIcons.h"

namespace gh::lessons {
namespace {

constexpr auto kMap = GUILD_BATTLE_MAP_UI_POPUP_STATE;

void CoverMap(AbstractTutorialProcess& lesson) {
    const Ref blind = Util::CreateObjectFromPrefab("Prefabs/Tutorial/GuildMapBlind");
    blind->SetParentKeepLocal(&Game::GetSubGSO(kMap)->Get("Map/Mover/ListItemContainer/Map"));
    lesson.Hold([blind](bool isCovered) {
        if (blind && !isCovered) blind->Destroy();
    });
}

Target Base(int number) {
    return InPopup(kMap, Format("Map/Mover/ListItemContainer/GuildBase/BasePosition{0}", number));
}

void GoOnWithMap() {
    auto& icons = VillageSideIconManager::Instance();
    if (const GameObject* icon = icons.GetSideIconObjByType(IconType::GuildBattle))
        icon->GetComponent<GuildBattleSideIcon>()->UpdateState();
    if (GuildBattleMapUIPopupState& map = Game::Popup<GuildBattleMapUIPopupState>(); map.IsOpen()) map.AniCheck(false);
}

// Circles take steps of their own, while the pages over them are read.
const Lesson GuildBattleProcess(
    {.type = GuildBattle,
     .kind = Non_Forced,
     .total = 17,
     .start = [] { return TutorialManager::IsTutorialCleared(GuildBattle) ? 10 : 1; },
     .last = GuildBattle_PartySetting},
    {
        {1, Explain(GUILD_BATTLE_MENU_1)},
        {2, CoverMap, Explain(GUILD_BATTLE_MENU_2)},
        {3, Explain(GUILD_BATTLE_MENU_3)},
        {4, ShowAt(Base(3)), Explain(GUILD_BATTLE_MENU_4)},
        {6, Explain(GUILD_BATTLE_MENU_5)},
        {7, ShowAt(Base(4)), Explain(GUILD_BATTLE_MENU_6)},
        {9, Explain(GUILD_BATTLE_MENU_7)},
        {10, PointAt(InPopup(kMap, "MainHUD/MainUI_LEFT_BOTTOM/COMMON_UI/01DefenceSetting"))},
        // The defence.
        {11, Clear(GuildBattle), Open(GUILD_BATTLE_DEFENCE_SETTING_POPUP_STATE), Explain(GUILD_BATTLE_PARTY_SETTING_1)},
        {12, ShowAt(InPopup(GUILD_BATTLE_DEFENCE_SETTING_POPUP_STATE, "Button"))},
        {13, Explain(GUILD_BATTLE_PARTY_SETTING_2)},
        {14, Close(GUILD_BATTLE_DEFENCE_SETTING_POPUP_STATE), Explain(GUILD_BATTLE_PARTY_SETTING_3)},
        {15, ShowAt(InPopup(kMap, "MainHUD/MainUI_RIGHT_TOP/COMMON_UI/05Help")), Explain(GUILD_BATTLE_MENU_COMPLETED)},
        {17, [] { TutorialManager::SetTutorialClear(GuildBattle_PartySetting, GoOnWithMap); }, StepOn},
    });

}  // namespace
}  // namespace gh::lessons
