# How every source is compiled and linked.

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${PROJECT_BINARY_DIR}/bin)
include_directories(${PROJECT_SOURCE_DIR})

# Work trees that stand beside each other share their cache.
cmake_path(GET PROJECT_SOURCE_DIR PARENT_PATH trees)
set(CMAKE_CXX_COMPILER_LAUNCHER env CCACHE_BASEDIR=${trees} CCACHE_NOHASHDIR=1 CCACHE_DEPEND=1 CCACHE_PCH_EXTSUM=1
    CCACHE_SLOPPINESS=pch_defines,time_macros
    GLIBC_TUNABLES=glibc.malloc.hugetlb=1:glibc.malloc.top_pad=67108864  # fewer page faults: a sixth of the time
    ccache)

add_compile_options(
    -Wall -Wextra -Wshadow -Wimplicit-fallthrough -Wnon-virtual-dtor -Wsuggest-override -Wextra-semi -Werror
    -Wno-invalid-offsetof            # FIELDS takes offsets in classes with virtual functions
    -Wno-missing-field-initializers  # records are filled by naming only what differs
    -fwrapv -ffp-contract=off        # the same numbers as the server, on every processor
    -ffile-prefix-map=${PROJECT_SOURCE_DIR}/= -fdebug-compilation-dir=.  # no object names the work tree that made it
    -fno-math-errno -gline-tables-only)
add_link_options(-fuse-ld=mold)
set(CMAKE_CXX_LINKER_LAUNCHER env MIMALLOC_LARGE_OS_PAGES=1 MIMALLOC_SHOW_ERRORS=0)  # mold waits a third less

set(SANITIZERS address,undefined CACHE STRING "What a checked build watches; `thread` finds races, but none of these")

if(CHECKED)
    set(sanitizers -fsanitize=${SANITIZERS} -fno-sanitize-recover=all)
    add_compile_options(-fno-omit-frame-pointer -D_GLIBCXX_ASSERTIONS ${sanitizers})
    add_link_options(${sanitizers} -no-pie)
    set(OPTIMISE -O0)  # a folder may set another, for itself and those below
elseif(CMAKE_BUILD_TYPE STREQUAL Debug)
    add_compile_options(-g)  # variables, too, in place of lines alone
    set(OPTIMISE -O0)
else()
    set(OPTIMISE -O2)
endif()
