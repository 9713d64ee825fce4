#pragma once

#include <filesystem>
#include <memory>
#include <string_view>
#include <typeinfo>

#include "data/wire/AnyMessage.h"
#include "engine/codes/Bytes.h"

namespace gh {

// Loads and saves the static data file, or any other message T of the static data. Keys and IVs are hexadecimal texts.
// A load answers null in the cases named below and throws in all others: EndOfDataError for a message that is cut off,
// InvalidCastError for one of another class, ArgumentError for a key that a table has twice.
class ProtoLoader {
public:
    // Null when the file is empty, does not decipher or is damaged. A missing file throws FileError.
    template <class T>
    static std::unique_ptr<T> loadEncryptObjectFromPath(const std::filesystem::path& path, std::string_view key,
                                                        std::string_view iv) {
        return LoadEnciphered(typeid(T), path, key, iv).Take<T>();
    }

    // Null when the file or the resource is missing. Damage throws FormatError.
    template <class T>
    static std::unique_ptr<T> loadObjectFromPath(const std::filesystem::path& path) {
        return LoadPlain(typeid(T), path).Take<T>();
    }
    template <class T>
    static std::unique_ptr<T> loadObjectFromResources(std::string_view resourcePath) {
        return LoadResource(typeid(T), resourcePath).Take<T>();
    }

    // Null when the bytes are damaged.
    template <class T>
    static std::unique_ptr<T> deserializeProtoObject(ByteView bytes) {
        return ReadUnlessDamaged(typeid(T), bytes).Take<T>();
    }

    static Bytes serializeProtoObject(MessageRef obj);

    // A message without any bytes leaves the file as it is.
    static void saveEncryptObjectToPath(const std::filesystem::path& path, MessageRef serializedObject,
                                        std::string_view key, std::string_view iv);

    // The file is objPath directly followed by fileName, which therefore begins with "/".
    static void saveObjectToPath(const std::filesystem::path& objPath, std::string_view fileName,
                                 MessageRef serializedObject);

private:
    static AnyMessage LoadEnciphered(const std::type_info& type, const std::filesystem::path& path,
                                     std::string_view key, std::string_view iv);
    static AnyMessage LoadPlain(const std::type_info& type, const std::filesystem::path& path);
    static AnyMessage LoadResource(const std::type_info& type, std::string_view resourcePath);
    static AnyMessage ReadUnlessDamaged(const std::type_info& type, ByteView bytes);
};

}  // namespace gh
