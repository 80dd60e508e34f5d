# How sources become objects and programs, and what makes that fast: a cache that all checkouts share, headers that are
# compiled once, and a unit for each sub-folder.

option(VEXMO_UNITS "Compile the files of a sub-folder as one unit, in less than half the time" ON)
set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_SOURCE_DIR}/cmake/compile ${CMAKE_SOURCE_DIR} ${CMAKE_BINARY_DIR})

# Each of src/precompiled/ is compiled once. It is named without a path, or no other checkout could share the cache.
file(CONFIGURE OUTPUT empty.cpp CONTENT "")
function(add_precompiled header)
  add_library(precompiled-${header} OBJECT EXCLUDE_FROM_ALL ${CMAKE_BINARY_DIR}/empty.cpp)
  target_link_libraries(precompiled-${header} PRIVATE common)
  target_precompile_headers(precompiled-${header} PRIVATE <precompiled/${header}.h>)
endfunction()
foreach(header Libraries Engine Game Tests)
  add_precompiled(${header})
endforeach()

# Objects instead of programs, whose other flags would rule the precompiled headers out.
function(add_objects name header)
  add_library(${name} OBJECT ${ARGN})
  target_link_libraries(${name} PRIVATE common)
  target_precompile_headers(${name} REUSE_FROM precompiled-${header})
endfunction()

# Replaces the sources in the list by one for each sub-folder, which includes them. CMake's own unity build would name
# them by their full paths, and no other checkout could share the cache.
function(join_into_units list)
  set(units "")
  foreach(source ${${list}})
    get_source_file_property(definitions ${source} COMPILE_DEFINITIONS)
    if(definitions)
      list(APPEND units ${source})
      continue()
    endif()
    cmake_path(RELATIVE_PATH source)
    cmake_path(GET source PARENT_PATH folder)
    cmake_path(GET source STEM stem)
    set(unit ${CMAKE_BINARY_DIR}/units/${folder}.cpp)
    list(APPEND units ${unit})
    # Every file may call its registration `registered`.
    string(APPEND ${unit} "#define registered registered${stem}\n#include \"${source}\"\n#undef registered\n")
  endforeach()
  list(REMOVE_DUPLICATES units)
  foreach(unit ${units})
    if(DEFINED ${unit})
      file(CONFIGURE OUTPUT ${unit} CONTENT "${${unit}}")
    endif()
  endforeach()
  set(${list} ${units} PARENT_SCOPE)
endfunction()

# One object library a folder, and all of them linked whole: classes that register themselves by name stay in.
set(folders "")
function(add_folder name folder header)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${folder}/*.cpp)
  list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
  if(VEXMO_UNITS)
    join_into_units(sources)
  endif()
  if(sources)
    add_objects(${name} ${header} ${sources})
    set(folders ${folders} $<TARGET_OBJECTS:${name}> PARENT_SCOPE)
  endif()
endfunction()

# A program links all folders; it has the server's and the game's code alike.
function(add_program name header)
  add_objects(${name}-objects ${header} ${ARGN})
  add_executable(${name} $<TARGET_OBJECTS:${name}-objects>)
  set_target_properties(${name} PROPERTIES LINKER_LANGUAGE CXX)
  target_link_libraries(${name} PRIVATE everything $<TARGET_NAME_IF_EXISTS:sanitizers>)
endfunction()
