# Most of a file's compile time goes into the headers and templates that its neighbours need too, so the sources of a
# folder are compiled as one unit. A large folder is cut into several, which keeps a change to one file quick.
#
# Names in unnamed namespaces must therefore differ within a folder; only "registered" may stand in every file.
set(LARGEST_UNIT 45000)  # Bytes of source.

function(join_sources target)
    get_target_property(sources ${target} SOURCES)
    set(folders)
    foreach(source ${sources})
        file(RELATIVE_PATH path ${CMAKE_SOURCE_DIR} ${source})
        cmake_path(GET path PARENT_PATH folder)
        string(MAKE_C_IDENTIFIER ${folder} folder)
        list(APPEND folders ${folder})
        list(APPEND sources_${folder} ${source})
    endforeach()
    list(REMOVE_DUPLICATES folders)

    foreach(folder ${folders})
        set(unit 0)
        set(bytes 0)
        foreach(source ${sources_${folder}})
            if(bytes GREATER LARGEST_UNIT)
                math(EXPR unit "${unit} + 1")
                set(bytes 0)
            endif()
            file(SIZE ${source} size)
            math(EXPR bytes "${bytes} + ${size}")
            set_source_files_properties(${source} PROPERTIES UNITY_GROUP ${folder}_${unit})
        endforeach()
    endforeach()
    set_target_properties(${target} PROPERTIES UNITY_BUILD ON UNITY_BUILD_MODE GROUP UNITY_BUILD_UNIQUE_ID registered)
endfunction()
