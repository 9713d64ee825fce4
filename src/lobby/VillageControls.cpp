#include "lobby/VillageControls.h"

#include <span>

#include "engine/controls/Button.h"
#include "engine/text/Format.h"
#include "engine/words/Says.h"
#include "features/social/QFSocial.h"
#include "features/tutorials/TutorialManager.h"
#include "lobby/VillageRules.h"
#include "net/QFServerManager.h"
#include "ui/GameUI.h"
#include "ui/ScreenPart.h"

namespace gh {
namespace {

struct BoundControl {
    std::string_view path, handler, label = {}, key = {};
};

constexpr std::string_view kVisitMenu = "VisitHUD/VisitUIGroup",
                           kOwnPhoto = "MainHUD/UserinfoGroup/PhotoGroup/PhotoFrame";

constexpr BoundControl kMenuControls[] = {
    {"01NormalDungeonButton", "openDungeonUI_Button", "01NormalDungeonButtonText", "Common_NormalDungeon"},
    {"01Friend Button", "FriendButton", "01FriendText", "Common_Friend"},
    {"02Hero Button", "openHeroPubUI_Button", "02HeroText", "Common_Hero"},
    {"03HeroBook Button", "HerobookButton", "03HeroBookText", "PlayState_Collection"},
    {"04Achievement Button", "AchievementButton", "04AchievementText", "PlayState_Achievement"},
    {"54Shop Button", "openHeroAltarUI_Button", "54ShopText", "Common_Shop"},
    {"05Guild", "openGuildUI_Button", "05GuildText", "Common_GuildTitle"},
    {"06Pet", "openPetUI_Button", "06PetText", "PlayState_Pet"},
};

constexpr BoundControl kVisitControls[] = {
    {"01Friend Button", "ComebackHomeButton", "01FriendText", "Common_GoToBack"},
    {"02Hero Button", "FriendHeroButton", "02HeroText", "Common_Hero"},
    {"03Battle Button", "FriendlyMatchButton", "03BattleText", "Common_FriendlyMatch"},
};

constexpr BoundControl kGoodsControls[] = {
    {"EnergyGroup/Button", "OpenShop_EnergyTap_Button"},
    {"GemstoneGroup/Button", "OpenShop_MagicStoneTap_Button"},
    {"DiamondGroup/Button", "OpenShop_MagicStoneTap_Button"},
    {"GoldGroup/Button", "OpenShop_GoldTap_Button"},
    {"BPGroup/Button", "OpenShop_BattlePointTap_Button"},
    {"FpointGroup/Button", "OpenShop_FarmingPointTap_Button"},
    {"RepeatGroup/Button", "OpenShop_AutoRepeatPointTap_Button"},
    {"ChattingGroup/ChattingButton", "ChattingButton"},
};

constexpr BoundControl kBuildingControls[] = {
    {"04Bell", "WhistleButton"},
    {"02Dungeon", "openExploreUI_Button", "02Dungeon/Bubble_NAME/Text", "PlayState_AdventureIcon"},
    {"07DarkStore", "OpenBlackMarketButton", "07DarkStore/Bubble_NAME/Text", "PlayState_DarkStoreIcon"},
    {"08StoreHouse", "OpenStoreHouseButton", "08StoreHouse/Bubble_NAME/Text", "PlayState_SummonIcon"},
    {"09PointStore", "OpenPointMarketButton", "09PointStore/Bubble_NAME/Text", "PlayState_PointMarketIcon"},
    {"10Artifact", "OpenArtifact", "10Artifact/Bubble_NAME/Text", "PlayState_ArtifactIcon"},
    {"11Card", "OpenCard", "11Card/Bubble_NAME/Text", "PlayState_CardIcon"},
};

struct BuildingLock {
    std::string_view path;
    TutorialType opensWith;
    bool (*isChinese)() = QFServerManager::IsChinaServerAndLanguage;
};

constexpr BuildingLock kBuildingLocks[] = {
    {"07DarkStoreLock", TutorialType::BlackMarket},
    {"09PointStoreLock", TutorialType::PointMarket},
    {"02DungeonLock", TutorialType::Explore, QFServerManager::IsChinaUser},
    {"10ArtifactLock", TutorialType::Arena},
    {"11CardLock", TutorialType::Card},
};

std::string_view BuildingBehind(const BuildingLock& lock) {
    return lock.path.substr(0, lock.path.find("Lock"));
}

void BindControls(GameObject& root, std::span<const BoundControl> controls) {
    for (const BoundControl& control : controls) {
        GameUI::SetMethodUIControls(root.Find<Button>(control.path), control.handler);
        if (!control.label.empty()) ObjectPart(root).SetTextById(control.label, control.key);
    }
}

}  // namespace

void VillageControls::ShowBuildings(GameObject& background) {
    for (const BoundControl& control : kBuildingControls) {
        if (control.label.empty()) continue;
        GameObject& building = background.Get(control.path);
        building.Get<Button>("").SetControlIsEnabled(QFSocial::isHome);
        building.Get("Bubble_NAME").SetActive(QFSocial::isHome);
        Says::On(building, QFSocial::isHome ? LocalizedText::Get(control.key) : "");  // A panel may hide its sign.
    }
    for (const BuildingLock& lock : kBuildingLocks) {
        GameObject &object = background.Get(lock.path), &building = background.Get(BuildingBehind(lock));
        const bool isLocked = QFSocial::isHome && !TutorialManager::IsStartLevelReached(lock.opensWith);
        const std::string level =
            VillageRules::LevelText(TutorialManager::GetStartLevel(lock.opensWith), lock.isChinese());
        object.SetActive(isLocked);
        ObjectPart(object).SetText("Text", level);
        if (isLocked) Says::On(building, Format("{0}, opens at {1}", building.Get<Says>("").InWords(), level));
    }
    background.Get("08StoreHouse").SetActive(QFSocial::isHome);
}

void VillageControls::SetUp(GameObject& hud, GameObject& background) {
    GameObject& goods = GameUI::uiCommonUI()->Get(VillageRules::kGoodsBar);
    BindControls(hud.Get(VillageRules::kMainMenu), kMenuControls);
    BindControls(hud.Get(kVisitMenu), kVisitControls);
    BindControls(goods, kGoodsControls);
    BindControls(background, kBuildingControls);
    GameUI::SetMethodUIControls(hud.Find<Button>(kOwnPhoto), "OptionButton");
    ShowBuildings(background);
    goods.Get("ChattingGroup/ChattingButton").SetActive(true);
}

void VillageControls::Unbind(GameObject& hud) {
    for (Button* button : hud.GetComponentsInChildren<Button>(Inactive::Included))
        GameUI::ClearMethodUIControls(button);
}

}  // namespace gh
