/*
 * Reads the parts of a message whose class is known only from the data, and the value records.
 * ReadTable moves a table out of its slot, or makes a plain MetaInfo, and lets ReadMetaInfo find
 * the class by the include tag and pass the fields to ReadBody; the slot is filled again once the
 * class has been checked.
 */
#include "data/wire/MessageReader.h"

#include "data/schema/SecProto.h"
#include "data/wire/TypeRegistry.h"

namespace gh {

AnyMessage MessageReader::ReadMetaInfo(AnyMessage current) {
    while (const int tag = in_.NextField()) {
        if (tag == MetaInfo::kVersionTag) {
            current.As<MetaInfo>().version = in_.ReadInt32();
        } else if (const auto position = PositionOfIncludeTag(tag)) {
            const KnownType& named = KnownTypes()[*position];
            if (current.Ref().Type() == typeid(MetaInfo)) {
                // The version may stand before the include tag, so it is carried over into the new
                // object.
                const int32_t version = current.As<MetaInfo>().version;
                current = named.create();
                current.As<MetaInfo>().version = version;
            }
            current.Ref().Demand(*named.type);
            in_.ReadNested([&] { ReadBody(*position, current, in_); });
        } else {
            in_.SkipField();
        }
    }
    return current;
}

void MessageReader::ReadTable(std::unique_ptr<MetaInfo>& slot, const std::type_info& type) {
    AnyMessage table = slot ? AnyMessage(std::move(slot)) : AnyMessage::New<MetaInfo>();
    in_.ReadNested([&] { table = ReadMetaInfo(std::move(table)); });
    table.Ref().Demand(type);
    slot = table.Take<MetaInfo>();
}

void MessageReader::ReadRun(Protected<int32_t>& field) {
    // Starts from the value held, so that parts spread over several records of the run are merged.
    SecProtoInt record(field.value);
    ReadRun(record);
    field.value = record.Data();
}

void MessageReader::ReadRun(Protected<float>& field) {
    SecProtoFloat record(field.value);
    ReadRun(record);
    field.value = record.Data();
}

void MessageReader::SkipUnknown() {
    // Read looks at the current tag without moving on, so the next one must be fetched here.
    in_.SkipField();
    in_.NextField();
}

void MessageReader::ReadValue(std::vector<int32_t>& numbers) {
    if (in_.Type() == WireType::LengthDelimited) {
        in_.ReadPacked([&](int32_t number) { numbers.push_back(number); });
    } else {
        numbers.push_back(in_.ReadInt32());
    }
}

void MessageReader::ReadValue(Protected<std::vector<float>>& numbers) {
    // A fresh record for each element, so that no part of one number reaches the next.
    SecProtoFloat record;
    ReadValue(record);
    numbers.value.push_back(record.Data());
}

}  // namespace gh
