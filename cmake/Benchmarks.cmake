sources_in(BENCH_SOURCES bench tests/ui/openings)
list(FILTER BENCH_SOURCES EXCLUDE REGEX /bench/data/protoc/)
add_executable(benchmarks ${BENCH_SOURCES} ${CMAKE_SOURCE_DIR}/tests/data/interop/ProtoSchema.cpp)
target_include_directories(benchmarks PRIVATE bench tests)
target_link_libraries(benchmarks PRIVATE game fixtures benchmark::benchmark_main PkgConfig::PROTOBUF)
target_precompile_headers(benchmarks PRIVATE ${GAME_HEADERS})
join_sources(benchmarks)
add_dependencies(benchmarks glimmerhold)

# Debian's rapidjson has a member that never compiled and is never used; clang 19 finds it unless it parses lazily. It also
# counts from null pointers.
set_source_files_properties(bench/core/ReplyBench.cpp PROPERTIES SKIP_PRECOMPILE_HEADERS ON COMPILE_OPTIONS
    "-fdelayed-template-parsing;-Wno-delayed-template-parsing-in-cxx20;-fno-sanitize=undefined")

# What protoc generates is slow to compile, so only the optimised benchmarks have it, and with it bench/data/protoc.
find_program(PROTOC protoc)
if(FLAVOUR STREQUAL play AND PROTOC)
    add_executable(print_proto bench/data/protoc/PrintProto.cpp tests/data/interop/ProtoSchema.cpp)
    target_include_directories(print_proto PRIVATE tests)
    target_link_libraries(print_proto PRIVATE schema PkgConfig::PROTOBUF)

    set(generated ${CMAKE_BINARY_DIR}/generated)
    add_custom_command(OUTPUT ${generated}/GhRSC.pb.cc ${generated}/GhRSC.pb.h
        COMMAND print_proto ${generated}/GhRSC.proto
        COMMAND ${PROTOC} --proto_path=${generated} --cpp_out=${generated} GhRSC.proto
        DEPENDS print_proto
        VERBATIM)
    target_sources(benchmarks PRIVATE bench/data/protoc/GeneratedCodeBench.cpp ${generated}/GhRSC.pb.cc)
    target_include_directories(benchmarks SYSTEM PRIVATE ${generated})
    set_source_files_properties(${generated}/GhRSC.pb.cc PROPERTIES COMPILE_OPTIONS -w)
endif()
