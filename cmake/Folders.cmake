# One folder is one target, named after its path: engine/base is engine_base. Sources are found, never listed.

# Gives a target the libraries of these pkg-config names. All may use fmt. CMake's own module would start pkg-config
# eighteen times for each, and keep a new work tree waiting.
function(use_libraries target)
    foreach(library fmt ${ARGN})
        if(NOT DEFINED flags_of_${library})
            execute_process(COMMAND pkg-config --cflags --libs ${library} OUTPUT_VARIABLE flags
                OUTPUT_STRIP_TRAILING_WHITESPACE COMMAND_ERROR_IS_FATAL ANY)
            string(REGEX REPLACE " +" ";" flags "${flags}")
            set(flags_of_${library} "${flags}" CACHE INTERNAL "")
        endif()
        foreach(flag ${flags_of_${library}})
            string(SUBSTRING ${flag} 2 -1 value)
            if(flag MATCHES "^-I")
                target_include_directories(${target} SYSTEM PRIVATE ${value})
            elseif(flag MATCHES "^-D")
                target_compile_definitions(${target} PRIVATE ${value})
            elseif(flag MATCHES "^-l")
                target_link_libraries(${target} PRIVATE ${value})
            endif()
        endforeach()
    endforeach()
endfunction()

# add_folder([FUZZED] [ALONE source...] [USES library...])
# ALONE: these take so long that no neighbour shall wait for them.
# FUZZED: it reads outside data, so the fuzzer shall see which of its branches an input takes.
# An OBJECT library, because a static one would drop the classes that only a template names.
function(add_folder)
    cmake_parse_arguments(folder "FUZZED" "" "ALONE;USES" ${ARGN})
    file(RELATIVE_PATH path ${PROJECT_SOURCE_DIR} ${CMAKE_CURRENT_SOURCE_DIR})
    string(REPLACE "/" "_" target ${path})
    file(GLOB sources CONFIGURE_DEPENDS *.cpp)
    list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")  # which belongs to a program
    add_library(${target} OBJECT)
    add_batches(${target} ${sources} ALONE ${folder_ALONE})
    use_libraries(${target} ${folder_USES})
    if(CHECKED AND folder_FUZZED)
        set(fuzzed -fsanitize=fuzzer-no-link)
    endif()
    compile_as(${target} ${OPTIMISE} ${fuzzed})
    set_property(GLOBAL APPEND PROPERTY ALL_FOLDERS ${target})
endfunction()

# Enters every folder below that has a CMakeLists.txt. What compiles long goes first, since Ninja begins with what it
# reads first, and nobody shall wait for a last source.
function(add_folders_below)
    file(GLOB lists CONFIGURE_DEPENDS */CMakeLists.txt)
    set(ordered)
    foreach(list ${lists})
        file(STRINGS ${list} alone REGEX ALONE)
        if(alone)
            list(PREPEND ordered ${list})
        else()
            list(APPEND ordered ${list})
        endif()
    endforeach()
    foreach(list ${ordered})
        cmake_path(GET list PARENT_PATH folder)
        add_subdirectory(${folder})
    endforeach()
endfunction()

# add_program(name source...): a program in bin/, with all folders that were added before it.
function(add_program name)
    add_executable(${name})
    add_batches(${name} ${ARGN})
    compile_as(${name} ${OPTIMISE} ${PROGRAM_OPTIONS})
    get_property(folders GLOBAL PROPERTY ALL_FOLDERS)
    target_link_libraries(${name} PRIVATE ${folders})
    use_libraries(${name})
    add_dependencies(${name} content)
endfunction()
