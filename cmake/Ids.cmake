# Long lists of ids are kept as text, and their headers are made from that.

set(GENERATED_DIR ${PROJECT_BINARY_DIR}/generated)
include_directories(${GENERATED_DIR})

# make_id_header(Name): each line of this folder's Name.txt becomes a constant of namespace Name, in a Name.h that is
# included as if it stood beside the list. It is written while configuring, so it is there before anything compiles,
# and only when it differs.
function(make_id_header name)
    set(list ${CMAKE_CURRENT_SOURCE_DIR}/${name}.txt)
    set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${list})
    file(STRINGS ${list} ids REGEX "^[^#]")
    list(TRANSFORM ids REPLACE "^(.+)$" "inline constexpr char \\1[] = \"\\1\"")
    list(JOIN ids ";\n" constants)
    file(RELATIVE_PATH folder ${PROJECT_SOURCE_DIR} ${CMAKE_CURRENT_SOURCE_DIR})
    file(CONFIGURE OUTPUT ${GENERATED_DIR}/${folder}/${name}.h CONTENT
        "// Made from ${folder}/${name}.txt.\n#pragma once\n\nnamespace ${name} {\n${constants};\n}\n")
endfunction()
