/*
 * Writes what depends on the run-time class of a table, and wraps protected numbers in their
 * records. WriteMetaInfo finds the class by typeid and lets WriteBody write its fields; a class
 * that is not registered is refused.
 */
#include "data/wire/MessageWriter.h"

#include "data/schema/SecProto.h"
#include "data/wire/TypeRegistry.h"

namespace gh {

void MessageWriter::WriteMetaInfo(const MetaInfo& message) {
    const auto position = PositionOf(typeid(message));
    if (!position) ThrowUnexpectedSubType(typeid(message));
    // A class with include tag 0 has no body to write, so at most its version goes out.
    if (const int includeTag = KnownTypes()[*position].includeTag) {
        out_.WriteNested(includeTag, [&] { WriteBody(*position, message, out_); });
    }
    if (message.version != 0) WriteValue(MetaInfo::kVersionTag, message.version);
}

void MessageWriter::WriteTable(int tag, const MetaInfo* table) {
    if (table) out_.WriteNested(tag, [&] { WriteMetaInfo(*table); });
}

void MessageWriter::WriteValue(int tag, Protected<int32_t> number) {
    WriteValue(tag, SecProtoInt(number.value));
}

void MessageWriter::WriteValue(int tag, Protected<float> number) {
    WriteValue(tag, SecProtoFloat(number.value));
}

void MessageWriter::WriteValue(int tag, Protected<std::vector<float>> numbers) {
    for (const float number : numbers.value) WriteValue(tag, SecProtoFloat(number));
}

}  // namespace gh
