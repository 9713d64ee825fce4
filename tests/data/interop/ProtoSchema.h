#pragma once

#include <google/protobuf/descriptor.h>
#include <google/protobuf/dynamic_message.h>

#include <memory>
#include <string>

namespace gh {

// The static data as libprotobuf sees it, derived from the lists of fields.
class ProtoSchema {
public:
    enum class Lists { Unpacked, Packed };

    explicit ProtoSchema(Lists lists = Lists::Unpacked);

    // The text of a .proto file in the package "interop". The whole data is a GhRSC_MetaInfo.
    std::string ProtoFile() const { return file_->DebugString(); }

    std::unique_ptr<google::protobuf::Message> NewFile();

    // Every field of every message holds a value other than its default. Always the same for the same arguments.
    std::unique_ptr<google::protobuf::Message> FullFile(int rowsPerTable);

private:
    google::protobuf::DescriptorPool pool_;
    const google::protobuf::FileDescriptor* file_;
    google::protobuf::DynamicMessageFactory factory_;
};

}  // namespace gh
