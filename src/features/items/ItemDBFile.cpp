#include "features/items/ItemDB.h"

#include <string>

#include "app/Game.h"
#include "core/FileUtil.h"
#include "core/Security.h"
#include "data/GameCachePath.h"
#include "engine/io/Files.h"
#include "engine/text/JSONObject.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/RuneManager.h"
#include "net/QFSecManager.h"

namespace gh {
namespace {

constexpr std::string_view kNewEquipmentKey = "new equipments", kNewRunesKey = "new runes";

template <class Kind>
std::vector<int64_t> IdsOfKind(const auto& items) {
    std::vector<int64_t> ids;
    for (const auto& [item, _] : items) {
        if (dynamic_cast<const Kind*>(item)) ids.push_back(item->id);
    }
    return ids;
}

// The marks are not worth a message: a file that cannot be read holds none.
JSONObject ReadMarksFile() {
    try {
        const Bytes file = FileUtil::readFile(GameCachePath::GameDataPath_NewEquipmentData());
        if (file.empty()) return {};
        const auto text = Security::DecryptBytes(file, QFSecManager::FILES_KEY, QFSecManager::FILES_IV);
        return text ? JSONObject::Parse(AsText(*text)) : JSONObject();
    } catch (const FileError&) {
        return {};
    }
}

}  // namespace

void ItemDB::Save_NewItemRoutine() {
    if (!bNeedSave || !Game::Instance()) return;
    saveRoutine.Stop();
    saveRoutine = Game::Instance()->StartRoutine(Save_NewItemSaveFile());
}

Routine ItemDB::Save_NewItemSaveFile() {
    co_await NextFrame();
    JSONObject marks;
    marks.AddField(kNewEquipmentKey, JSONObject(IdsOfKind<QFEquipmentInstance>(newItemList)));
    marks.AddField(kNewRunesKey, JSONObject(IdsOfKind<QFRuneInstance>(newItemList)));
    const std::string text = marks.Print();
    FileUtil::saveFile(Security::EncryptBytes(AsBytes(text), QFSecManager::FILES_KEY, QFSecManager::FILES_IV),
                       GameCachePath::GameDataPath_NewEquipmentData());
    bNeedSave = false;
}

void ItemDB::Load_NewItemSaveFile() {
    const JSONObject marks = ReadMarksFile();
    if (!marks.HasField(kNewEquipmentKey) && !marks.HasField(kNewRunesKey)) return Save_NewItemRoutine();
    for (const JSONRef id : marks[kNewEquipmentKey]) {
        if (!id.IsNull()) MarkAsNew(EquipmentManager::GetEquipment(id.Int64(), kAnyOwner));
    }
    for (const JSONRef id : marks[kNewRunesKey]) {
        if (!id.IsNull()) MarkAsNew(RuneManager::GetRune(id.Int64(), kAnyOwner));
    }
}

}  // namespace gh
