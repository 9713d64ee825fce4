// A step of the benchmark's build: writes the schema of the static data as a .proto file.

#include "data/interop/ProtoSchema.h"
#include "engine/io/Files.h"

int main(int argc, char** argv) {
    if (argc != 2) return 2;
    gh::Files::WriteText(argv[1], gh::ProtoSchema().ProtoFile());
}
