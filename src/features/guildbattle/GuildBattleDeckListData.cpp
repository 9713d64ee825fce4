/*
 * Fetches and keeps the defence decks of a guild's bases, by base index. FetchFor gathers the
 * defended bases, and Ask sends that list along with the guild's id. SetJsonToData replaces the
 * decks with those of the reply. A guild without defenders needs no request: OnNoResponse empties
 * the list, marks the data as complete and updates the map.
 */
#include "features/guildbattle/GuildBattleDeckListData.h"

#include "app/Game.h"
#include "features/guildbattle/GuildBattleBaseListData.h"
#include "features/guildbattle/requests/GuildBattleStateRequests.h"
#include "features/guildbattle/screens/GuildBattleMapUIPopupState.h"
#include "net/QFNetwork.h"

namespace gh {

void GuildBattleDeckListData::Init(SERVER_TYPE server) {
    GuildBattleSimpleData::Init(server);
    deckInfoDataList.clear();
}

void GuildBattleDeckListData::FetchFor(const GuildBattleBaseListData& bases, SERVER_TYPE server, int64_t guildId) {
    auto defenders = JSONObject::Array();
    for (const GuildBattleBaseData& base : bases.baseList) {
        if (base.defence_userId > 0)
            defenders.Add(JSONObject::Object({{"user_id", base.defence_userId}, {"battle_index", base.battle_index}}));
    }
    if (defenders.Count() == 0) return OnNoResponse();
    // Decks of other defenders must not be shown while the new ones are on their way; for the same
    // defenders the old decks stay until the reply. The comparison has to come before defenders_
    // is overwritten, and the server is set after Init, which is called here without one.
    if (defenders != defenders_) Init();
    defenders_ = std::move(defenders);
    guildId_ = guildId;
    SetServerType(server);
    InitData();
    SendPacketByUnLock();
}

void GuildBattleDeckListData::OnNoResponse() {
    Init();
    ForcedDataCompleted();
    SetUI();
}

std::shared_ptr<QFNetResult> GuildBattleDeckListData::Ask(SERVER_TYPE server, bool /*isLocked*/) {
    return QFNetwork::RequestPacketByUnLockServerId<QFReqOpenGuildBattleStateParty>(server, guildId_, defenders_);
}

void GuildBattleDeckListData::SetJsonToData(JSONRef json) {
    deckInfoDataList.clear();
    const JSONRef decks = json["guild_battle_party"];
    // The reply keys its decks "1" to "12". A base it leaves out gets no entry, so
    // GetDeckInfoToBattleIndex answers with the empty deck.
    for (int32_t index = 1; index <= GuildBattleBaseListData::BaseMaxCount(); ++index) {
        const JSONRef deck = decks[std::to_string(index)];
        if (deck.IsNull()) continue;
        deckInfoDataList[index].SetJsonToData(deck, /*isDef=*/true);
        deckInfoDataList[index].SetJsonToPetData(deck["party_pet_info"], /*isDef=*/true);
    }
}

void GuildBattleDeckListData::SetUI() {
    using Map = GuildBattleMapUIPopupState;
    // The decks can arrive when the map is not open, and then there is no popup to update.
    if (Game::IsStackedSubGameState(Map::kId)) Game::Popup<Map>().UpdateBaseInfo();
}

const GuildBattleDefenceDeckInfoData& GuildBattleDeckListData::GetDeckInfoToBattleIndex(int32_t battleIndex) const {
    static const GuildBattleDefenceDeckInfoData kNobody;
    const auto deck = deckInfoDataList.find(battleIndex);
    return deck == deckInfoDataList.end() ? kNobody : deck->second;
}

}  // namespace gh
