# Long lists of ids are kept as text, and their headers are made from that.

set(GENERATED_DIR ${PROJECT_BINARY_DIR}/generated)
include_directories(${GENERATED_DIR})

# make_id_header(Name): each line of this folder's Name.txt becomes a constant of namespace Name, in a Name.h that is
# included as if it stood beside the list. It is written while configuring, so it is there before anything compiles,
# and only when it differs.
function(make_id_header name)
    set(list ${CMAKE_CURRENT_SOURCE_DIR}/${name}.txt)
    file(STRINGS ${list} ids REGEX "^[^#]")
    list(TRANSFORM ids REPLACE "^(.+)$" "char \\1[] = \"\\1\"")
    write_id_header(${name} ${list} "${ids}")
endfunction()

# make_sound_header(Name LIST): the same for a list of sounds, whose numbers are called by what they play, or by their
# `as=` where several play the same.
function(make_sound_header name list)
    file(STRINGS ${list} ids REGEX "^[0-9]")
    list(TRANSFORM ids REPLACE "^([0-9]+) .* as=([a-z0-9_]+).*$" "\\1 \\2")
    list(TRANSFORM ids REPLACE "^([0-9]+) ([a-z0-9_]+).*$" "int32_t \\2 = \\1")
    write_id_header(${name} ${list} "${ids}")
endfunction()

# make_text_headers(FOLDER): the ids of each list of texts there, in a header of its own, so that one more text compiles
# only what shows texts of its subject. All are constants of namespace StringId.
function(make_text_headers folder)
    file(GLOB lists CONFIGURE_DEPENDS ${folder}/*.tsv)
    foreach(list ${lists})
        file(READ ${list} texts)
        string(REGEX MATCHALL "\nStr_[A-Za-z0-9_]+" ids "\n${texts}")
        list(TRANSFORM ids REPLACE "^\n(.+)$" "char \\1[] = \"\\1\"")
        cmake_path(GET list STEM subject)
        write_id_header(StringId ${list} "${ids}" StringId/${subject})
    endforeach()
endfunction()

# write_id_header(NAMESPACE LIST CONSTANTS [HEADER]): without its name the header is called as the namespace.
function(write_id_header name list constants)
    set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${list})
    list(TRANSFORM constants PREPEND "inline constexpr ")
    list(JOIN constants ";\n" constants)
    file(RELATIVE_PATH folder ${PROJECT_SOURCE_DIR} ${CMAKE_CURRENT_SOURCE_DIR})
    file(RELATIVE_PATH source ${PROJECT_SOURCE_DIR} ${list})
    list(APPEND ARGN ${name})
    list(GET ARGN 0 header)
    file(CONFIGURE OUTPUT ${GENERATED_DIR}/${folder}/${header}.h CONTENT
        "// Made from ${source}.\n#pragma once\n\nnamespace ${name} {\n${constants};\n}\n")
endfunction()
