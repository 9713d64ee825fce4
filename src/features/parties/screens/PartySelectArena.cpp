// The party screen before a fight with another player: the three decks, and the opponent.

#include "app/Game.h"
#include "data/schema/DungeonRows.h"
#include "engine/controls/RadioButton.h"
#include "features/arena/ArenaRankIcon.h"
#include "features/arena/RankData.h"
#include "features/arena/screens/OpposingParty.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildMember.h"
#include "features/parties/PartyDB.h"
#include "features/parties/PartyDeck.h"
#include "features/parties/screens/PartySelectUIPopupState.h"
#include "features/pets/QFPetManager.h"
#include "features/social/QFSocial.h"
#include "features/social/User.h"
#include "ui/QFSound.h"

namespace gh {

namespace {

constexpr std::string_view kOpponentPanel = "PartySelectUI/03Left/06PartyInfo";

std::string SubTabPath(int32_t index) {
    // Index 0 gives SubTab/01. The leading zero is fixed text, so the two-digit form holds up to
    // index 8.
    return Format("PartySelectUI/02Right_Party/SubTab/0{0}", index + 1);
}

// Null when there are no records for the opponent. The panel is then left as it is, and
// UpdateRankDB_RankInfo draws it once they are there.
std::shared_ptr<User> ArenaOpponent() {
    const BattleInfo& info = BattleInfo::Instance();
    const auto records = RankData::Instance().GetRankerInfo(info.EnermyServer, info.CurrentPVPUID);
    return records.empty() ? nullptr : records.front();
}

// A friend or a member of the guild, who fields the first party of the arena's defence.
std::shared_ptr<User> VisitedOpponent() {
    // A new User takes a copy of the standing, so the units and pet set below do not overwrite
    // those of the visited player's own record.
    const auto opponent = std::make_shared<User>();
    RankerInfo& standing = opponent->rankerInfo;
    if (const auto visited = QFSocial::Instance().getByUID(QFSocial::visit_user_id)) {
        opponent->username = visited->username;
        standing = visited->rankerInfo;
    } else if (const auto* member = GuildDataManager::myGuildInfo().GetMemberInfoByUserId(QFSocial::visit_user_id)) {
        opponent->username = member->username;
        standing = member->rankerInfo;
    }
    const Party* party = QFSocial::Instance().getPartyByIdx(static_cast<int32_t>(PartyDeck::Type::Arena_Defence1));
    // Without a defence party there is no opponent to show, even if the name was found above.
    if (!party) return nullptr;
    standing.unitList = party->GetPartyUnitList();
    standing.petInfo = Game::petManager().GetFriendPetInfo(party->pet_id);
    return opponent;
}

}  // namespace

// --- The decks

void PartySelectUIPopupState::BuildArenaSubTabs() {
    // Only the row's visibility depends on the category. The tabs are bound in any case, and
    // OnArenaSubTabButton tests the category again.
    SetActive("PartySelectUI/02Right_Party/SubTab", Is(DUNGEON_CATEGORY::PVP));
    for (int32_t index = 0; index < PartySet::MaxArenaDeckCount; ++index) {
        SetTextById(SubTabPath(index) + "/Text", Format("ArenaDefencePartyPanel_Tab_{0}", index + 1));
        BindTap(SubTabPath(index), [this, index] { OnArenaSubTabButton(index); });
    }
    SetSubTabButtonState();
}

void PartySelectUIPopupState::SetSubTabButtonState() const {
    for (int32_t index = 0; index < PartySet::MaxArenaDeckCount; ++index)
        Get<RadioButton>(SubTabPath(index)).SetValue(index == selectedArenaSubTabIndex);
}

// The chosen one stays lit.
void PartySelectUIPopupState::EnableArenaSubTabs(bool enabled) const {
    for (int32_t index = 0; index < PartySet::MaxArenaDeckCount; ++index)
        Get<RadioButton>(SubTabPath(index)).SetControlIsEnabled(enabled || index == selectedArenaSubTabIndex);
}

void PartySelectUIPopupState::OnArenaSubTabButton(int32_t index) {
    // A tap on the chosen tab stops here, before UpdateArenaSubTab would copy the deck and rebuild
    // the popup for nothing.
    if (!Is(DUNGEON_CATEGORY::PVP) || index == selectedArenaSubTabIndex) return;
    UpdateArenaSubTab(index);
    QFSound::PlaySE(kClick);
}

// A deck that was never saved is edited as the server's party, and must take its edits from there.
void PartySelectUIPopupState::UpdateArenaSubTab(int32_t index) {
    // The edits must be stored before the index moves. Going from deck 0 to deck 2 writes the
    // edited party to entry 0, then sets the index to 2, and InitPopup rebuilds the popup for that
    // deck. In the other order deck 2 would be overwritten with the party of deck 0.
    PartyDB::Instance().partySet.arenaPartyList.at(selectedArenaSubTabIndex).CopyParty(*Deck().CurrentEditParty());
    selectedArenaSubTabIndex = index;
    partyArenaType = ClientParty::ArenaType{index};
    SetSubTabButtonState();
    InitPopup();
}

// --- The opponent

void PartySelectUIPopupState::ShowOpponent() const {
    // The shared pointer is a temporary that lives until this statement ends. A visited opponent
    // has no other owner, so SetEnermyPartyInfo must not keep the raw pointer.
    SetEnermyPartyInfo((QFSocial::isHome ? ArenaOpponent() : VisitedOpponent()).get());
}

void PartySelectUIPopupState::UpdateRankDB_RankInfo() {
    // Records matter only at home; a visited opponent is put together from the social and guild
    // data instead.
    if (IsAgainstPlayer() && QFSocial::isHome) ShowOpponent();
}

void PartySelectUIPopupState::SetEnermyPartyInfo(const User* opponent) const {
    // Without an opponent the panel keeps what it showed before.
    if (!opponent) return;
    const RankerInfo& standing = opponent->rankerInfo;
    const ObjectPart panel(Get(kOpponentPanel));
    panel.SetTextById("Text_Rank", "Common_PreRanking", standing.rank);
    // A rank of 0 or less stands for no rank to show, so the text is hidden although it has been
    // set.
    panel.SetActive("Text_Rank", standing.rank > 0);
    panel.SetText("Text_ID", opponent->username);
    GameObject& badgeHolder = panel.Get("Icon_Rank");
    // The holder may already contain a badge from an earlier call, possibly hidden, so it is
    // switched on before the icon is set up again.
    if (GameObject* badge = badgeHolder.FindOptional(ArenaRankIcon::arenaRankName)) badge->SetActive(true);
    ArenaRankIcon::CreateArenaRankIcon(&badgeHolder, standing.grade, 1, standing.raid_winner);
    OpposingParty{"HeroPartyInfo", 75, 60}.Show(panel, standing);
}

}  // namespace gh
