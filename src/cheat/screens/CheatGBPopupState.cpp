/*
 * Puts together three attacking and three defending parties and starts a practice guild battle
 * with them. Each side has its own GuildBattleDecks, which is given pointers into attackers_ or
 * defenders_, and isAttack tells which side the hero list fills. A change in a deck or a tap on
 * the switch button leads to SetUI, which draws both sides and the list again. OnStart goes on
 * only if no party is empty.
 */
#include "cheat/screens/CheatGBPopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "cheat/CheatBattleStartState.h"
#include "cheat/OwnDecks.h"
#include "engine/controls/RadioButton.h"
#include "features/guild/GuildDataManager.h"
#include "features/guildbattle/screens/GuildBattleDecks.h"
#include "features/heroes/UnitScrollList.h"
#include "features/parties/PartyDeck.h"
#include "net/replies/BattleEnemies.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const PopupClass<CheatGBPopupState> registered("Cheat/Popup_CheatGB", kFullScreen);

using DeckType = GuildBattleDecks::Type;
constexpr std::pair<std::string_view, DeckType> kDeckTabs[] = {{"Tab_DEFENCE_3VS3", DeckType::DEFENCE_3VS3},
                                                               {"Tab_DEFENCE_4VS4", DeckType::DEFENCE_4VS4},
                                                               {"Tab_DEFENCE_5VS5", DeckType::DEFENCE_5VS5}};
// SetUI indexes this by the number of the DeckType, so the order has to follow that enum's values
// from 0.
constexpr std::string_view kDeckPaths[] = {"PartyDeck_3VS3", "PartyDeck_4VS4", "PartyDeck_5VS5"};

}  // namespace

GuildBattleDecks& CheatGBPopupState::Decks(bool attack) const {
    return Get(attack ? "PartySelectUI/02Right_Party/Attack_Party" : "PartySelectUI/02Right_Party/Defence_Party")
        .GetOrAddComponent<GuildBattleDecks>();
}

void CheatGBPopupState::Start() {
    bars = {.frame = true};
    isAttack = true;
    // Both sides have to be built before SetUI, which reads and draws the two of them.
    BuildDecks(true);
    BuildDecks(false);
    for (const auto& [tab, type] : kDeckTabs) {
        BindTap(
            Format("PartySelectUI/02Right_Party/02TapMenu/{0}", tab),
            [this, type] {
                // Both sides change size together, so that the two parties that will meet, such as
                // 4 against 4, are on view at once.
                for (const bool attack : {true, false}) Decks(attack).Show(type);
            },
            kClick);
    }
    BindClick("PartySelectUI/SwitchBtn", [this] {
        isAttack = !isAttack;
        SetUI();
    });
    BindTap("PartySelectUI/Start_Button", &CheatGBPopupState::OnStart, kChoose);
    SetUI();
}

void CheatGBPopupState::BuildDecks(bool attack) {
    std::vector<Party*> parties;
    for (Party& party : attack ? attackers_ : defenders_) {
        party = {};
        party.InitSlots();
        // The decks get the addresses of the members themselves, so what is picked there lands
        // where IsReady and OnStart read it.
        parties.push_back(&party);
    }
    GuildBattleDecks& decks = Decks(attack);
    decks.Init(attack ? GuildBattleDecks::Side::ATTACK : GuildBattleDecks::Side::DEFENCE, parties,
               Get("PartySelectUI/02Right_Party/02TapMenu"));
    decks.changed = [this] { SetUI(); };
    // Only the side being filled may change: while isAttack is true, the defence deck gets false,
    // and a toast tells why.
    decks.mayChange = [this, attack] {
        if (attack != isAttack) GameUI::ToastPopupMessege("you must change Mode");
        return attack == isAttack;
    };
    // Each deck asks the other one, so a hero who already attacks counts as taken for the
    // defenders, and the other way round.
    decks.isElsewhere = [this, attack](const QFUnitInstance& hero) { return Decks(!attack).Holds(hero); };
}

void CheatGBPopupState::End() {
    // The decks are looked up below the root object, so without one there is nothing to end.
    if (RootObj()) {
        for (const bool attack : {true, false}) Decks(attack).End();
    }
}

// The tabs tell of the side that is being filled. Those who defend look to the left, as they will stand.
void CheatGBPopupState::SetUI() {
    const DeckType shown = Decks(isAttack).CurrentType();
    for (const auto& [tab, type] : kDeckTabs)
        Get<RadioButton>(Format("PartySelectUI/02Right_Party/02TapMenu/{0}", tab)).SetValue(type == shown);
    SetTextById("PartySelectUI/SwitchBtn/Text", isAttack ? "Common_BattleAttack" : "Common_BattleDefence");
    Decks(!isAttack).SetUI();
    Decks(isAttack).SetUI();
    // Turns only the defence deck of the shown size; another size is turned by a SetUI that finds
    // it shown.
    Decks(false).Get<PartyDeck>(kDeckPaths[static_cast<size_t>(shown)]).InversePartyIcon();
    Decks(isAttack).ShowHeroes(
        Get<UnitScrollList>("PartySelectUI/03Left/01Left_Normal/04UnitList/Background/ScrollList"));
}

// --- The battle. Each party meets the one of its size.

bool CheatGBPopupState::IsReady() const {
    const auto isEmpty = [](const Party& party) { return party.MemberCount() == 0; };
    // One empty party of the six is enough to refuse, while a party with a single hero passes,
    // whatever its size.
    const bool lacksOne = std::ranges::any_of(attackers_, isEmpty) || std::ranges::any_of(defenders_, isEmpty);
    if (lacksOne) GameUI::ToastPopupMessege("Each of the six parties needs a hero.");
    return !lacksOne;
}

void CheatGBPopupState::OnStart() {
    if (!IsReady()) return;
    GuildVirtualBattleData& practice = GuildDataManager::guildBattleInfo().guild_virtual_battle;
    for (int32_t wave = 0; wave < std::ssize(attackers_); ++wave)
        practice.GetVirtualBattleDeck(wave)->CopyParty(attackers_[wave]);
    // Fight comes last, when the attackers, the stage and the enemies are all in place.
    CheatGuildBattleStartState::ChooseStage();
    SetGuildBattleEnemyInfo();
    CheatGuildBattleStartState::Fight(kId);
}

void CheatGBPopupState::SetGuildBattleEnemyInfo() const {
    // The defenders are shaped as waves and go through the parser of a server reply into
    // Game::BEnemy().
    CommonPacket::ParserSub__battle_enemy_array(OwnDecks::AsWaves(defenders_), Game::BEnemy());
}

}  // namespace gh
