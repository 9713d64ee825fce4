#include "features/dungeons/screens/UnitAdvanceDungeonPopupState.h"

#include "data/schema/DungeonRows.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/tutorials/TutorialManager.h"
#include "player/UserStat.h"

namespace gh {

namespace {

const PopupClass<UnitAdvanceDungeonPopupState> registered("Popup_AdvanceDungeonUI", kFullScreen);

constexpr FloorsPopupState::Kind kSouls{.root = "DungeonUI",
                                        .category = DUNGEON_CATEGORY::ADVANCE,
                                        .party = PartySet::ServerParty::Type::Advance,
                                        .titleKey = "Common_AdvanceDungeon"};

}  // namespace

UnitAdvanceDungeonPopupState::UnitAdvanceDungeonPopupState()
    : BossFloorsPopupState(kSouls, "Common_AdvanceDungeon_BossText") {}

void UnitAdvanceDungeonPopupState::Start() {
    BossFloorsPopupState::Start();
    HelpPopupState::SetHelpBtn(RootObj(), In("helpBtn"), HelpPopupState::MenuIndex::Advances_Dungeon);
    TutorialManager::ContinueQuest(TutorialType::AdvanceDungeon, TutorialType::AdvanceDungeon);
}

void UnitAdvanceDungeonPopupState::OnTop() {
    BossFloorsPopupState::OnTop();
    UpdateAsset();
}

void UnitAdvanceDungeonPopupState::UpdateAsset() const {
    if (IsOpen())
        SetText(In("02Top_TapMenu/EnergyGroup/Text_Energy"), Format("x{0}", UserStat::MyStat().UnitAdvanceFarmingP()));
}

}  // namespace gh
