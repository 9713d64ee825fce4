#include "data/interop/ProtoSchema.h"

#include <google/protobuf/descriptor.pb.h>

#include <algorithm>
#include <cctype>
#include <map>
#include <random>

#include "data/schema/SecProto.h"
#include "data/wire/MapEntry.h"
#include "data/wire/MessageLayout.h"
#include "engine/base/Error.h"

namespace gh {
namespace {

namespace pb = google::protobuf;
using Kind = FieldLayout::Kind;
using Field = pb::FieldDescriptorProto;

class Translator {
public:
    explicit Translator(ProtoSchema::Lists lists) : lists_(lists) {}

    pb::FileDescriptorProto Translate() {
        InMetaInfo(MessageLayout::Root());
        pb::FileDescriptorProto file;
        file.set_name("GhRSC.proto");
        file.set_package("interop");
        for (auto& [name, message] : messages_) {
            message.set_name(name);
            *file.add_message_type() = message;
        }
        return file;
    }

private:
    static Field& AddField(pb::DescriptorProto& message, std::string_view name, int tag, Field::Type type) {
        Field& field = *message.add_field();
        field.set_name(std::string(name));
        field.set_number(tag);
        field.set_type(type);
        return field;
    }

    static Field::Type TypeOf(Kind kind) {
        switch (kind) {
            case Kind::Int32: return Field::TYPE_INT32;
            case Kind::Int64: return Field::TYPE_INT64;
            case Kind::Byte: return Field::TYPE_UINT32;
            case Kind::Bool: return Field::TYPE_BOOL;
            case Kind::Float: return Field::TYPE_FLOAT;
            case Kind::Text: return Field::TYPE_STRING;
            default: return Field::TYPE_MESSAGE;
        }
    }

    // These define a message and answer its name.
    std::string MessageOf(const FieldLayout& field) {
        switch (field.kind) {
            case Kind::ProtectedInt: return ValueRecord("SecProtoInt");
            case Kind::ProtectedFloat: return ValueRecord("SecProtoFloat");
            case Kind::Table: return InMetaInfo(*field.message);
            default: return Define(*field.message);
        }
    }

    std::string Define(const MessageLayout& layout) {
        std::string name = layout.name.substr(std::string_view("gh::").size());
        std::ranges::replace_if(name, [](char letter) { return !std::isalnum(letter); }, '_');
        pb::DescriptorProto& message = messages_[name] = {};
        for (const FieldLayout& own : layout.fields) {
            Field& field = AddField(message, own.name, own.tag, TypeOf(own.kind));
            if (field.type() == Field::TYPE_MESSAGE) field.set_type_name(MessageOf(own));
            if (!own.repeated) continue;
            field.set_label(Field::LABEL_REPEATED);
            if (own.kind == Kind::Int32) field.mutable_options()->set_packed(lists_ == ProtoSchema::Lists::Packed);
        }
        return name;
    }

    std::string InMetaInfo(const MessageLayout& layout) {
        const std::string body = Define(layout);
        pb::DescriptorProto& message = messages_[body + "_MetaInfo"] = {};
        AddField(message, "version", 1, Field::TYPE_INT32);
        AddField(message, "body", layout.includeTag, Field::TYPE_MESSAGE).set_type_name(body);
        return body + "_MetaInfo";
    }

    std::string ValueRecord(const std::string& name) {
        pb::DescriptorProto& message = messages_[name] = {};
        AddField(message, "data", 1, Field::TYPE_INT32);
        AddField(message, "checksum", 2, Field::TYPE_INT32);
        return name;
    }

    ProtoSchema::Lists lists_;
    std::map<std::string, pb::DescriptorProto> messages_;
};

class Filler {
public:
    explicit Filler(int rowsPerTable) : rowsPerTable_(rowsPerTable) {}

    void Fill(pb::Message& message, int position = 0, int listLength = kInnerListLength) {
        const pb::Descriptor& type = *message.GetDescriptor();
        if (type.name() == "SecProtoInt") return SetWords(message, SecProtoInt(Int32()));
        if (type.name() == "SecProtoFloat") return SetWords(message, SecProtoFloat(Float()));
        for (int index = 0; index < type.field_count(); ++index) {
            const pb::FieldDescriptor* field = type.field(index);
            if (field->is_repeated()) {
                for (int element = 0; element < listLength; ++element) Append(message, field, element);
            } else if (type.name().starts_with("MapEntry") && field->number() == kEntryKeyTag) {
                Set(message, field, kFirstKey + position * 7);
            } else {
                Set(message, field, Int32());
            }
        }
    }

private:
    static constexpr int kInnerListLength = 3;
    static constexpr int kFirstKey = 1000;

    // Mostly small, like real data; some are large and a few negative.
    int32_t Int32() {
        const uint32_t kind = random_() % 100;
        const auto number = static_cast<int32_t>(1 + random_() % (kind < 60   ? 100
                                                                  : kind < 90 ? 10'000
                                                                              : 2'000'000'000));
        return kind % 50 == 0 ? -number : number;
    }
    float Float() { return static_cast<float>(Int32()) / 7; }

    static void SetWords(pb::Message& message, const auto& record) {
        message.GetReflection()->SetInt32(&message, message.GetDescriptor()->field(0), record.data);
        message.GetReflection()->SetInt32(&message, message.GetDescriptor()->field(1), record.checksum);
    }

    void Append(pb::Message& message, const pb::FieldDescriptor* field, int position) {
        if (field->message_type()) {
            Fill(*message.GetReflection()->AddMessage(&message, field), position);
        } else {
            message.GetReflection()->AddInt32(&message, field, Int32());
        }
    }

    void Set(pb::Message& message, const pb::FieldDescriptor* field, int32_t number) {
        const pb::Reflection& access = *message.GetReflection();
        switch (field->cpp_type()) {
            case pb::FieldDescriptor::CPPTYPE_INT32: return access.SetInt32(&message, field, number);
            case pb::FieldDescriptor::CPPTYPE_INT64: return access.SetInt64(&message, field, int64_t{number} << 32);
            case pb::FieldDescriptor::CPPTYPE_UINT32: return access.SetUInt32(&message, field, 1 + random_() % 255);
            case pb::FieldDescriptor::CPPTYPE_BOOL: return access.SetBool(&message, field, true);
            case pb::FieldDescriptor::CPPTYPE_FLOAT: return access.SetFloat(&message, field, Float());
            case pb::FieldDescriptor::CPPTYPE_STRING:
                return access.SetString(&message, field, "\"Grüße\"\\\t#\n" + std::to_string(number));
            default:
                Fill(*access.MutableMessage(&message, field), 0,
                     field->name() == "body" ? rowsPerTable_ : kInnerListLength);
        }
    }

    int rowsPerTable_;
    std::mt19937 random_;
};

}  // namespace

ProtoSchema::ProtoSchema(Lists lists) : file_(pool_.BuildFile(Translator(lists).Translate())) {
    if (!file_) throw Error("The lists of fields make no valid schema");
}

std::unique_ptr<pb::Message> ProtoSchema::NewFile() {
    return std::unique_ptr<pb::Message>(factory_.GetPrototype(file_->FindMessageTypeByName("GhRSC_MetaInfo"))->New());
}

std::unique_ptr<pb::Message> ProtoSchema::FullFile(int rowsPerTable) {
    auto file = NewFile();
    Filler(rowsPerTable).Fill(*file);
    return file;
}

}  // namespace gh
