# The libraries' headers are parsed once for each way of compiling. Every work tree makes its own copy, and no two
# copies are alike; so the cache is told to go by the sum beside it, which is that of the headers' text.

# compile_as(target option...): gives a target these options, and the header that was precompiled with them.
function(compile_as target)
    string(MAKE_C_IDENTIFIER "precompiled${ARGN}" kind)
    set(header ${PROJECT_SOURCE_DIR}/cmake/Precompiled.h)
    set(pch ${PROJECT_BINARY_DIR}/${kind}.pch)
    if(NOT TARGET ${kind})
        get_directory_property(options DIRECTORY ${PROJECT_SOURCE_DIR} COMPILE_OPTIONS)
        set(compile ${CMAKE_CXX_COMPILER} -std=c++20 ${options} ${ARGN} -x c++-header ${header})
        add_custom_command(OUTPUT ${pch} DEPFILE ${pch}.d
            COMMAND ${compile} -fpch-instantiate-templates -Xclang -fno-pch-timestamp -MD -MF ${pch}.d -o ${pch}
            COMMAND ${compile} -E -P | sha256sum > ${pch}.sum)
        add_custom_target(${kind} DEPENDS ${pch})
    endif()
    add_dependencies(${target} ${kind})
    target_compile_options(${target} PRIVATE ${ARGN} -include-pch ${pch})
    get_target_property(sources ${target} SOURCES)
    set_source_files_properties(${sources} PROPERTIES OBJECT_DEPENDS ${pch})
endfunction()
