/*
 * Tells the equipment, jewels, runes and cards of the current player. One function for each sort
 * turns a single piece into JSON, and ById applies it to that sort's dictionary in ItemDB. Options
 * have the same form wherever they occur, because equipment, jewels and cards all pass theirs
 * through TellOptions. Whether a piece is worn is told here as a flag; which hero wears it is told
 * by the heroes' model.
 */
#include "battle/hero/QFUnitInstance.h"
#include "features/cards/QFCardInstance.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/items/ItemDB.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/runes/QFRuneInstance.h"
#include "player/UserStat.h"
#include "support/ClientModel.h"

namespace gh {
namespace {

// Gives pairs of type and value in the order of the list, so the same options in another order
// give another result.
JSONObject TellOptions(const std::vector<EquipmentOption>& options) {
    auto told = JSONObject::Array();
    for (const EquipmentOption& option : options) told.Add(JSONObject::Array({option.type, option.value}));
    return told;
}

// clang-format off
JSONObject TellEquipment(const QFEquipmentInstance& piece) {
    // The place in the array is the number of the socket, and each pair holds its shape and the id
    // of its jewel.
    auto sockets = JSONObject::Array();
    for (const Socket& socket : piece.jewel_socket) sockets.Add(JSONObject::Array({socket.shape, IdOf(socket.jewel)}));
    return JSONObject::Object({
        {"row", piece.rsc_id}, {"power-up", piece.powerup_lv}, {"transcends", piece.transcend_count},
        {"locked", piece.isLock}, {"worn", piece.isMounted}, {"sockets", sockets},
        {"options", TellOptions(piece.option)}, {"extra options", TellOptions(piece.extra_option)},
        {"transcend options", TellOptions(piece.transcend_option)}});
}

// A jewel has a single extra option, wrapped in a list of one to fit TellOptions: type 4 with
// value 12 becomes [[4, 12]].
JSONObject TellJewel(const QFJewelInstance& jewel) {
    return JSONObject::Object({
        {"row", jewel.rsc_id}, {"level", jewel.powerup_lv}, {"set", jewel.isMounted},
        {"legend skill", jewel.extend_skill_group_id}, {"option", TellOptions({jewel.extra_option})}});
}

// Blessing and curse are pairs of id and level, so a change of either number shows.
JSONObject TellRune(const QFRuneInstance& rune) {
    return JSONObject::Object({
        {"row", rune.rsc_id}, {"rarity", rune.quality}, {"level", rune.powerup_lv}, {"exp", rune.powerup_exp},
        {"locked", rune.isLock}, {"worn", rune.isMounted},
        {"blessing", JSONObject::Array({rune.blessing_id, rune.blessing_lv})},
        {"curse", JSONObject::Array({rune.curse_id, rune.curse_lv})}});
}

JSONObject TellCard(const QFCardInstance& card) {
    return JSONObject::Object({
        {"hero", card.UnitRSCID}, {"rarity", card.Rarity}, {"locked", card.isLock}, {"worn", card.isMounted},
        {"repairs", JSONObject::Array({card.RepairFragment, card.RepairKit})}, {"options", TellOptions(card.StatList)}});
}
// clang-format on

const ClientModel gear("gear", [] {
    // The dictionaries are divided by user, so each needs the player's id to find the right part.
    ItemDB& items = ItemDB::Instance();
    const int64_t player = UserStat::MyStat().Userid;
    return JSONObject::Object({{"equipment", ById(items.equipmentInstanceDic.Of(player), TellEquipment)},
                               {"jewels", ById(items.jewelInstanceDic.Of(player), TellJewel)},
                               {"runes", ById(items.runeInstanceDic.Of(player), TellRune)},
                               {"cards", ById(items.cardInstanceDic.Of(player), TellCard)}});
});

}  // namespace
}  // namespace gh
