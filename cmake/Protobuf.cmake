# The static data is tested and measured against another implementation of its wire format. The client links none of it.
pkg_check_modules(PROTOBUF REQUIRED IMPORTED_TARGET protobuf)

if(TARGET test_data)
    target_link_libraries(test_data PRIVATE PkgConfig::PROTOBUF)
endif()

# What protoc generates is slow to compile, so only the optimised benchmark has it, and with it bench/data/protoc.
get_target_property(sources bench_data SOURCES)
list(FILTER sources EXCLUDE REGEX /bench/data/protoc/)
set_target_properties(bench_data PROPERTIES SOURCES "${sources}")
target_sources(bench_data PRIVATE tests/data/interop/ProtoSchema.cpp)
target_include_directories(bench_data PRIVATE tests)
target_link_libraries(bench_data PRIVATE PkgConfig::PROTOBUF)

if(FLAVOUR STREQUAL bench)
    find_program(PROTOC protoc REQUIRED)
    add_executable(print_proto bench/data/protoc/PrintProto.cpp tests/data/interop/ProtoSchema.cpp)
    target_include_directories(print_proto PRIVATE tests)
    target_link_libraries(print_proto PRIVATE schema PkgConfig::PROTOBUF)

    set(generated ${CMAKE_BINARY_DIR}/generated)
    add_custom_command(OUTPUT ${generated}/GhRSC.pb.cc ${generated}/GhRSC.pb.h
        COMMAND print_proto ${generated}/GhRSC.proto
        COMMAND ${PROTOC} --proto_path=${generated} --cpp_out=${generated} GhRSC.proto
        DEPENDS print_proto
        VERBATIM)
    target_sources(bench_data PRIVATE bench/data/protoc/GeneratedCodeBench.cpp ${generated}/GhRSC.pb.cc)
    target_include_directories(bench_data SYSTEM PRIVATE ${generated})
    set_source_files_properties(${generated}/GhRSC.pb.cc PROPERTIES COMPILE_OPTIONS -w)
endif()
