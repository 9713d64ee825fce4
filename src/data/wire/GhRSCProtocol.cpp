/*
 * Writes and reads static data messages by key. A type is first turned into a key, with the root
 * and the tables folded into kMetaInfoKey, and the key then chooses between the MetaInfo path and
 * the plain body path. Both directions check the message's class against the key before a reader
 * or writer touches it, because the casts behind As check nothing themselves.
 */
#include "data/wire/GhRSCProtocol.h"

#include <algorithm>

#include "data/wire/MessageReader.h"
#include "data/wire/MessageWriter.h"
#include "data/wire/TypeRegistry.h"
#include "engine/base/Error.h"

namespace gh {
namespace {

// Guards the indexing of KnownTypes(). The -1 that GetKeyImpl gives for an unknown type is
// rejected here too.
bool IsKey(int key) {
    return key >= 0 && key < std::ssize(KnownTypes());
}

// Makes an unknown type an error at the outer calls, where Serialize and Deserialize would quietly
// do nothing.
int DemandKey(const std::type_info& type) {
    const int key = GhRSCProtocol::GetKeyImpl(type);
    if (key < 0) ThrowUnexpectedSubType(type);
    return key;
}

}  // namespace

// The key comes from the message's own class at run time, so a table passed as a MetaInfo is still
// written as the table it is.
Bytes GhRSCProtocol::ToBytes(MessageRef message) {
    WireWriter out;
    Serialize(DemandKey(message.Type()), message, out);
    return out.TakeBytes();
}

// Starts with no message, so Deserialize makes one. For any table type the key is kMetaInfoKey, so
// the result may hold another table than the one asked for; the template version catches that in
// Take.
AnyMessage GhRSCProtocol::FromBytes(const std::type_info& type, ByteView bytes) {
    WireReader in(bytes);
    return Deserialize(DemandKey(type), {}, in);
}

// Comparing classes first avoids writing messages that cannot match. Members outside Fields play
// no part in the result.
bool GhRSCProtocol::Equal(MessageRef left, MessageRef right) {
    return left.Type() == right.Type() && ToBytes(left) == ToBytes(right);
}

// The root and the tables stand at the positions 0 to 166, before MetaInfo at 167, so the larger
// of the two numbers folds them into 167. AwakenedSkillProtocol at 2 gives 167, while the row
// AwakenedSkill at 172 keeps 172.
int GhRSCProtocol::GetKeyImpl(const std::type_info& type) {
    const auto position = PositionOf(type);
    return position ? std::max(*position, kMetaInfoKey) : -1;
}

// The key is tested before the message, so an unknown key writes nothing even when the reference
// is empty. With a known key an empty reference throws.
void GhRSCProtocol::Serialize(int key, MessageRef value, WireWriter& out) {
    if (!IsKey(key)) return;
    if (!value) throw NullReferenceError("There is no message to write");
    value.Demand(*KnownTypes()[key].type);
    if (key == kMetaInfoKey) {
        MessageWriter(out).WriteMetaInfo(value.As<MetaInfo>());
    } else {
        WriteBody(key, value, out);
    }
}

// Takes ownership of the message. With an unknown key it returns an empty one, and the message
// given is destroyed with the parameter.
AnyMessage GhRSCProtocol::Deserialize(int key, AnyMessage value, WireReader& in) {
    if (!IsKey(key)) return {};
    if (!value) value = KnownTypes()[key].create();
    // Must come before the read, which treats the object as the key's class. For kMetaInfoKey any
    // table passes, as Demand accepts each MetaInfo.
    value.Ref().Demand(*KnownTypes()[key].type);
    // Ownership goes into the reader, and the caller must use what comes back, not the message it
    // passed in.
    if (key == kMetaInfoKey) return MessageReader(in).ReadMetaInfo(std::move(value));
    ReadBody(key, value, in);
    return value;
}

}  // namespace gh
