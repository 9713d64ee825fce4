#include "features/parties/SimplePartyUI.h"

#include "app/ContentsManager.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/setup/BattleInfo.h"
#include "data/schema/DungeonRows.h"
#include "engine/input/Finger.h"
#include "engine/scene/Template.h"
#include "features/heroes/UnitIcon.h"
#include "features/stages/DungeonDB.h"
#include "support/PlayerTest.h"
#include "ui/GameUI.h"
#include "ui/PopupState.h"

namespace gh {
namespace {

class SimplePartyUITest : public SeasonedTest {
protected:
    static constexpr auto kCanvas = Game::TOWER_OF_TREASURE_UI_POPUP_STATE;

    // The view, above that screen.
    void ShowOn(SUB_GAME_STATE screen) {
        Game::ClearSubGameState();
        if (screen != kCanvas) Game::PushSubGameState(screen);
        RunRequests();
        RunFor(1);  // Some open another popup by themselves.
        Show(/*inverse=*/true);
    }
    void Show(bool inverse) {
        Game::PushSubGameState(kCanvas);
        PopupState& popup = *Game::GetSubGSO(kCanvas);
        GameObject& root = ContentsManager::Load<Template>("Prefabs/Common/SimpleParty")->Instantiate(popup.RootObj());
        root.localPosition.z = -100;
        view = root.Get<SimplePartyUI>("");
        view->Init(false, inverse);

        std::vector<SimplePartySlot> slots = {
            {.unit_position = 1, .unit_rsc_id = 10001, .unit_quality = 3, .unit_level = 7},
            {.unit_position = 5, .unit_rsc_id = 20101, .unit_quality = 5, .unit_level = 9, .unit_isBoss = true},
            {.unit_position = 8, .unit_rsc_id = 0},
        };
        for (SimplePartySlot& slot : slots) slot.CreateUnit();
        SimplePetSlot pet{.pet_rsc_id = 30001, .pet_lv = 2};
        pet.CreatePet();
        view->SetSimplePartyList(slots, pet);
        view->SetUI();
        RunFor(0.5);
    }

    void ShowOverTheRuneParty(bool inverse = true) {
        Game::ClearSubGameState();
        const Dungeon* runes = DungeonDB::Instance().dungeonSet.DungeonsOf(DUNGEON_CATEGORY::RUNE).front();
        BattleInfo::CurrentStage = const_cast<Stage*>(&runes->list.front());
        Game::PushSubGameState(Game::RUNE_PARTY_SELECT_POPUP_STATE);
        Show(inverse);
    }

    // By position: a hero, a question mark, the mark of an empty place.
    std::string Grid() const {
        std::string grid;
        for (int position = 1; position <= 9; ++position) {
            const GameObject& frame = view->Get(Format("02PartySlot/{0}", position));
            if (frame.Get<UnitIcon>("HeroIcon").GetUnit()) grid += 'H';
            if (frame.Get("Question").ActiveSelf()) grid += '?';
            if (frame.Get("Full").ActiveSelf()) grid += '.';
        }
        return grid;
    }

    Ref<SimplePartyUI> view;
};

TEST_F(SimplePartyUITest, AnEnemyIsMirroredAndAnUnknownPartyIsASecret) {
    ShowOverTheRuneParty(false);
    EXPECT_EQ(Grid(), "H...H....");
    ShowOverTheRuneParty();
    EXPECT_EQ(Grid(), "....H.H..");
    EXPECT_EQ(view->GetBossUnitPosInfo()->unitIcon->GetUnit()->rsc_id, 20101);

    view->SetSimplePartyList(std::nullopt);
    view->SetUI();
    EXPECT_EQ(Grid(), "?????????");
    EXPECT_FALSE(CanTap("Pet_Button"));
    view->Destory();
}

TEST_F(SimplePartyUITest, ATapOpensTheAccountThatSuitsTheScreenUnlessItIsLocked) {
    const std::pair<SUB_GAME_STATE, SUB_GAME_STATE> accounts[] = {
        {Game::GUILD_VIRTUAL_BATTLE_PARTY_SELECT_POPUP_STATE, Game::UNIT_INFO_DETAIL_POPUP_STATE},
        {Game::GUILD_BATTLE_MAP_UI_POPUP_STATE, Game::UNIT_INFO_POPUP_STATE},
        {Game::TOWER_OF_TREASURE_UI_POPUP_STATE, Game::UNIT_INFO_POPUP_STATE},
    };
    for (const auto& [screen, account] : accounts) {
        ShowOn(screen);
        Tap("02PartySlot/7/HeroIcon");
        EXPECT_EQ(TopPopup(), account);
    }

    ShowOverTheRuneParty();
    int taps = 0;
    view->SetCallBack([&] { ++taps; });
    const auto tap = [this](const char* control) {
        const SUB_GAME_STATE below = TopPopup();
        Finger::Tap(view->Object().Get(control));  // Nobody is told of an empty place.
        const SUB_GAME_STATE opened = TopPopup();
        if (opened != below) Game::PopSubGameState();
        return opened != below ? opened : Game::SUB_GAME_STATE_MAX;
    };
    for (const bool locked : {true, false}) {
        constexpr auto kNone = Game::SUB_GAME_STATE_MAX;
        view->SetUILock(locked);
        EXPECT_EQ(tap("02PartySlot/1/HeroIcon"), kNone);
        EXPECT_EQ(tap("02PartySlot/5/HeroIcon"), locked ? kNone : Game::BOSS_4SKILL_INFO_POPUP_STATE);
        EXPECT_EQ(tap("Pet_Button"), locked ? kNone : Game::PET_INFO_POPUP_STATE);
        EXPECT_EQ(taps, locked ? 0 : 2);
    }
}

}  // namespace
}  // namespace gh
