/*
 * Moves messages of the static data between typed objects and files or resources. The templates in
 * the header pass their type as a typeid, and the functions here answer an empty AnyMessage where
 * the caller is to get null. Enciphered files and raw bytes go through ReadUnlessDamaged, which
 * turns damage into null, while plain files and resources let the FormatError through.
 */
#include "data/ProtoLoader.h"

#include "app/ContentsManager.h"
#include "core/FileUtil.h"
#include "core/Security.h"
#include "data/wire/GhRSCProtocol.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"

namespace gh {

AnyMessage ProtoLoader::LoadEnciphered(const std::type_info& type, const std::filesystem::path& path,
                                       std::string_view key, std::string_view iv) {
    const Bytes cipherText = FileUtil::readFile(path);
    if (cipherText.empty()) return {};
    const auto plain = Security::DecryptBytes(cipherText, key, iv);
    // Null covers both a failed deciphering and plain bytes that do not form a message.
    return plain ? ReadUnlessDamaged(type, *plain) : AnyMessage();
}

AnyMessage ProtoLoader::LoadPlain(const std::type_info& type, const std::filesystem::path& path) {
    return FileUtil::IsExists(path) ? GhRSCProtocol::FromBytes(type, FileUtil::readFile(path)) : AnyMessage();
}

AnyMessage ProtoLoader::LoadResource(const std::type_info& type, std::string_view resourcePath) {
    const auto resource = ContentsManager::Load<TextAsset>(resourcePath);
    return resource ? GhRSCProtocol::FromBytes(type, resource->bytes) : AnyMessage();
}

AnyMessage ProtoLoader::ReadUnlessDamaged(const std::type_info& type, ByteView bytes) {
    try {
        // Only a FormatError is turned into null. Other errors, such as a wrong class, go on to
        // the caller.
        return GhRSCProtocol::FromBytes(type, bytes);
    } catch (const FormatError& damage) {
        Log::Info(damage.what());
        return {};
    }
}

Bytes ProtoLoader::serializeProtoObject(MessageRef obj) {
    return GhRSCProtocol::ToBytes(obj);
}

void ProtoLoader::saveEncryptObjectToPath(const std::filesystem::path& path, MessageRef serializedObject,
                                          std::string_view key, std::string_view iv) {
    const Bytes plain = serializeProtoObject(serializedObject);
    if (!plain.empty()) FileUtil::saveFile(Security::EncryptBytes(plain, key, iv), path);
}

void ProtoLoader::saveObjectToPath(const std::filesystem::path& objPath, std::string_view fileName,
                                   MessageRef serializedObject) {
    // The empty part adds a closing separator, so the last name in objPath counts as a directory.
    FileUtil::createDirectoryByPath(objPath / "");
    FileUtil::saveFile(serializeProtoObject(serializedObject), objPath.string().append(fileName));
}

}  // namespace gh
