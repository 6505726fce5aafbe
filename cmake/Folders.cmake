# One folder is one target, named after its path: engine/base is engine_base. Sources are found, never listed.

find_package(PkgConfig REQUIRED)

# Gives a target the libraries of these pkg-config names. All may use fmt.
function(use_libraries target)
    foreach(library fmt ${ARGN})
        pkg_check_modules(lib_${library} REQUIRED QUIET IMPORTED_TARGET GLOBAL ${library})
        target_link_libraries(${target} PRIVATE PkgConfig::lib_${library})
    endforeach()
endfunction()

# add_folder([FUZZED] [AS target] [USES library...])
# AS: where a program has the folder's own name.
# FUZZED: it reads outside data, so the fuzzer shall see which of its branches an input takes.
# An OBJECT library, because a static one would drop the classes that only a template names.
function(add_folder)
    cmake_parse_arguments(folder "FUZZED;ALONE" "AS" "USES" ${ARGN})
    file(RELATIVE_PATH path ${PROJECT_SOURCE_DIR} ${CMAKE_CURRENT_SOURCE_DIR})
    string(REPLACE "/" "_" target ${path})
    if(folder_AS)
        set(target ${folder_AS})
    endif()
    file(GLOB sources CONFIGURE_DEPENDS *.cpp)
    list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")  # which belongs to a program
    add_library(${target} OBJECT)
    if(folder_ALONE)
        set(BATCH 1)
    endif()
    add_batches(${target} ${sources})
    use_libraries(${target} ${folder_USES})
    if(CHECKED AND folder_FUZZED)
        set(fuzzed -fsanitize=fuzzer-no-link)
    endif()
    compile_as(${target} ${OPTIMISE} ${fuzzed})
    set_property(GLOBAL APPEND PROPERTY ALL_FOLDERS ${target})
endfunction()

# Enters every folder below that has a CMakeLists.txt.
function(add_folders_below)
    file(GLOB lists CONFIGURE_DEPENDS */CMakeLists.txt)
    foreach(list ${lists})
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
