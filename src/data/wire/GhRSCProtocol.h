#pragma once

#include <memory>
#include <typeinfo>

#include "data/wire/AnyMessage.h"
#include "engine/codes/Bytes.h"

namespace gh {

class WireReader;
class WireWriter;

// The serializer of the static data. It names each message type by a key, the type's position in KnownTypes.h, so that
// its callers need not compile the readers and writers.
class GhRSCProtocol {
public:
    static constexpr int kMetaInfoKey = 167;

    // A whole message to bytes and back. A root or a table travels inside its MetaInfo, with its version.
    static Bytes ToBytes(MessageRef message);
    static AnyMessage FromBytes(const std::type_info& type, ByteView bytes);
    template <class T>
    static std::unique_ptr<T> FromBytes(ByteView bytes) {
        return FromBytes(typeid(T), bytes).Take<T>();
    }

    // Whether the two are of one class and agree in all that the file holds of them.
    static bool Equal(MessageRef left, MessageRef right);

    // -1 for a type that is no message. The root and all tables answer kMetaInfoKey.
    static int GetKeyImpl(const std::type_info& type);

    // The body of one message of the key's type; an unknown key does nothing. A value of another class raises
    // InvalidCastError. Reading adds to the value given, or makes one.
    static void Serialize(int key, MessageRef value, WireWriter& out);
    static AnyMessage Deserialize(int key, AnyMessage value, WireReader& in);
};

}  // namespace gh
