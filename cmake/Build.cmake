# How every target of the project is built. Folders add targets with the two functions below and
# never list files: a new source is picked up by the next build.

option(VONDU_TESTS "Build the tests" OFF)
option(VONDU_BENCH "Build the benchmarks" OFF)
option(VONDU_SANITIZE "Build with the address and undefined-behaviour sanitizers" OFF)
option(VONDU_STRICT "Take warnings for errors" OFF)

# Four words of 32 bits, not all 0: the content's pictures are then encrypted, and the game has the key.
set(VONDU_TEXTURE_KEY "0, 0, 0, 0" CACHE STRING "The key that encrypts the pictures")

find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()

# Each library costs time and memory at the start: the server has no use for the engine's.
add_link_options(LINKER:--as-needed)

# Our own code: all warnings, where the tests are built. They are errors in .ci/run only: a newer
# compiler may know some that ours doesn't. Who only plays is spared the time that looking for them
# takes. Generated code is built without this.
add_library(vondu_warnings INTERFACE)
if(VONDU_TESTS)
  target_compile_options(vondu_warnings INTERFACE -Wall -Wextra -Wshadow -Wnon-virtual-dtor
                         -Woverloaded-virtual -Wformat=2 $<$<BOOL:${VONDU_STRICT}>:-Werror>
                         -Wno-missing-field-initializers  # {.size = 20} leaves the rest as it is
                         $<$<CXX_COMPILER_ID:GNU>:-Wno-restrict>)  # wrong about texts joined with +
else()
  target_compile_options(vondu_warnings INTERFACE -w)
endif()
target_include_directories(vondu_warnings INTERFACE ${CMAKE_SOURCE_DIR})

# Tools that run during the build set UNSANITIZED to stay fast.
if(VONDU_SANITIZE)
  set(sanitize -fsanitize=address,undefined -fno-sanitize-recover=undefined
      -fno-omit-frame-pointer
      -fno-sanitize=pointer-overflow)  # the JSON library's empty stack adds to its null pointer
  target_compile_options(vondu_warnings INTERFACE
                         "$<$<NOT:$<BOOL:$<TARGET_PROPERTY:UNSANITIZED>>>:${sanitize}>")
  add_link_options(-fsanitize=address,undefined)
endif()

# vondu_sources(VAR FOLDER...): every .cpp below the folders, looked up again by each build.
function(vondu_sources out)
  set(found)
  foreach(folder ${ARGN})
    file(GLOB_RECURSE part CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/${folder}/*.cpp)
    list(APPEND found ${part})
  endforeach()
  set(${out} ${found} PARENT_SCOPE)
endfunction()

# vondu_library(NAME SOURCES... LIBS... HEADERS): a static library of our own code. HEADERS names a
# file of cmake/headers with what nearly all of its sources include; it is compiled once.
function(vondu_library name)
  cmake_parse_arguments(arg "" "HEADERS" "SOURCES;LIBS" ${ARGN})
  add_library(${name} STATIC ${arg_SOURCES})
  target_link_libraries(${name} PUBLIC ${arg_LIBS} PRIVATE vondu_warnings)
  target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR})
  precompile(${name} ${arg_HEADERS})
endfunction()

# vondu_program(NAME SOURCES... LIBS... HEADERS)
function(vondu_program name)
  cmake_parse_arguments(arg "" "HEADERS" "SOURCES;LIBS" ${ARGN})
  add_executable(${name} ${arg_SOURCES})
  target_link_libraries(${name} PRIVATE ${arg_LIBS} vondu_warnings)
  precompile(${name} ${arg_HEADERS})
endfunction()

function(precompile target)
  if(ARGN)
    target_precompile_headers(${target} PRIVATE <cmake/headers/${ARGN}>)
  endif()
endfunction()
