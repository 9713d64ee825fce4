/*
 * Gives tests of reply parsers their input as JSON text and as ready-made records. A record helper
 * hands its id, its fixed members and the caller's extras to Record, which lays them over one
 * another through With; List then gathers such records into an array. The helpers are static and
 * keep no state, so their results can be combined freely.
 */
#pragma once

#include <string>
#include <string_view>

#include "engine/text/JSONObject.h"
#include "net/replies/CommonPacket.h"
#include "support/NetTest.h"

namespace gh {

// A player with a session, and the smallest valid record of each kind. `more` holds further members, or replaces some.
class ReplyTest : public NetTest {
protected:
    // The result is unwrapped at once, so a literal that does not parse fails here and not later
    // in the parser under test.
    static JSONObject Json(std::string_view text) { return JSONObject::TryParse(text).value(); }

    // Takes the record by value, so a caller's template stays as it was and can serve for several
    // variants. Members come without their outer braces; an empty `more` becomes {} and changes
    // nothing.
    static JSONObject With(JSONObject record, std::string_view more) {
        const JSONObject members = Json("{" + std::string(more) + "}");
        for (const auto [key, value] : members.Members()) record.SetField(key, *value);
        return record;
    }

    static JSONObject HeroJson(int64_t id, std::string_view more = "") {
        return Record("unit_id", id,
                      R"("unit_rsc_id": 10001, "exp": 70, "level_now": 2, "level_max": 30, "powerup_bonus_rate": 4,
            "powerup_lv": 1, "breakout_cnt": 0, "missing_lock": 0, "working_state": 0)",
                      more);
    }
    static JSONObject EquipmentJson(int64_t id, std::string_view more = "") {
        return Record("equipment_id", id,
                      R"("equipment_rsc_id": 1101, "equipment_powerup_level": 3, "equipment_transcend": 0,
            "base": {"type": 1, "capacity": 20}, "equipment_socket_count": 0)",
                      more);
    }
    static JSONObject JewelJson(int64_t id, std::string_view more = "") {
        return Record("jewel_id", id, R"("jewel_rsc_id": 101, "jewel_powerup_level": 2)", more);
    }
    static JSONObject RuneJson(int64_t id, std::string_view more = "") {
        return Record("rune_id", id,
                      R"("rune_rsc_id": 102, "user_id": 1001, "rune_experience": 5, "rune_powerup_level": 1,
            "rune_mount_state": 0, "rune_quality": 2, "rune_missing_lock": 0,
            "blessing1": {"type": 1, "capacity": 2}, "curse1": {"type": 70001, "capacity": 3})",
                      more);
    }
    static JSONObject CardJson(int64_t id, std::string_view more = "") {
        return Record("card_id", id,
                      R"("user_id": 1001, "unit_rsc_id": 10002, "rarity": 3, "mount_state": 0, "missing_lock": 0,
            "repair_card_fragment": 0, "repair_card_kit": 0, "awakened_skill": 301)",
                      more);
    }

    static JSONObject List(std::initializer_list<JSONObject> elements) { return JSONObject::Array(elements); }

private:
    // The order decides which value wins: the id first, then the fixed members, the caller's last.
    // A hero with "exp": 5 as `more` therefore has 5 instead of 70.
    static JSONObject Record(std::string_view idKey, int64_t id, std::string_view members, std::string_view more) {
        return With(With(JSONObject::Object({{idKey, id}}), members), more);
    }
};

}  // namespace gh
