# Functions that build the folders of the client.
#
# client_module(name URI Client.Name IMPORTS Client.Other…)
#   Builds a static library from all .cpp, .h and .qml files of a folder and its subfolders, so new files need no line
#   here. With a URI the folder is also a QML module of that name; IMPORTS lists the QML modules that its .qml files or
#   the base classes of its QML types come from. Modules may call each other, since src/CMakeLists.txt links them all
#   into one library.
#
# client_test(name LINK libs…)
#   Builds a GoogleTest program from tests/name/*.cpp, which ctest runs without a display.
#
# client_bench(name LINK libs…)
#   Builds a benchmark program from bench/name.cpp.

# Every QML engine loads QmlWorkerScript; linking it saves the search for it at the start.
set(CLIENT_LIBRARIES Qt6::Quick Qt6::QuickPrivate Qt6::QmlWorkerScript Qt6::Network Qt6::WebSockets Qt6::Svg
  Boost::json OpenSSL::Crypto ZLIB::ZLIB vorbisfile)
set(CLIENT_GENERATED ${CMAKE_BINARY_DIR}/generated) # headers generated at build time
set(QT_QML_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/qml)

function(client_module name)
  cmake_parse_arguments(ARG "" "URI" "IMPORTS" ${ARGN})
  file(GLOB_RECURSE code CONFIGURE_DEPENDS RELATIVE ${CMAKE_CURRENT_SOURCE_DIR} *.cpp *.h)
  file(GLOB_RECURSE qml CONFIGURE_DEPENDS RELATIVE ${CMAKE_CURRENT_SOURCE_DIR} *.qml)
  if(NOT CLIENT_DEVELOPMENT) # release builds leave out folders named debug
    list(FILTER code EXCLUDE REGEX "(^|/)debug/")
    list(FILTER qml EXCLUDE REGEX "(^|/)debug/")
  endif()
  if(NOT ANDROID)
    list(FILTER code EXCLUDE REGEX "(^|/)android/")
  endif()

  if(ARG_URI)
    foreach(file ${qml})
      get_filename_component(base ${file} NAME)
      set_source_files_properties(${file} PROPERTIES QT_RESOURCE_ALIAS ${base})
      # UIWindowStore.qml instantiates the C++ class UIWindowStore. In QML the name means the class, so the file gets no
      # type of its own.
      get_filename_component(class ${file} NAME_WE)
      file(STRINGS ${file} fills REGEX "^${class} {" LIMIT_COUNT 1)
      if(fills)
        set_source_files_properties(${file} PROPERTIES QT_QML_SKIP_QMLDIR_ENTRY TRUE)
      endif()
      file(STRINGS ${file} singleton REGEX "^pragma Singleton" LIMIT_COUNT 1)
      if(singleton)
        set_source_files_properties(${file} PROPERTIES QT_QML_SINGLETON_TYPE TRUE)
      endif()
    endforeach()
    qt_add_qml_module(${name} STATIC URI ${ARG_URI} VERSION 1.0 RESOURCE_PREFIX / NO_PLUGIN
      SOURCES ${code} QML_FILES ${qml} DEPENDENCIES QtQuick ${ARG_IMPORTS} OUTPUT_TARGETS parts)
    # Qt would register two resource tables per module, and every file lookup searches all tables. Leave them out;
    # src/CMakeLists.txt builds a single table from their .qrc files.
    foreach(part ${name} ${parts})
      get_target_property(tables ${part} SOURCES)
      list(FILTER tables INCLUDE REGEX "/qrc_[^/]*\\.cpp$")
      set_source_files_properties(${tables} PROPERTIES HEADER_FILE_ONLY ON)
    endforeach()
    get_target_property(lists ${name} _qt_generated_qrc_files)
    set_property(GLOBAL APPEND PROPERTY CLIENT_FILE_LISTS ${lists})
    # Add the type information of the imported modules, so that qmllint knows the base classes of this module's types.
    foreach(import ${ARG_IMPORTS})
      string(REGEX REPLACE "^Client\\." "" import ${import})
      string(TOLOWER ${import} import)
      target_sources(${name} PRIVATE $<TARGET_PROPERTY:${import},INTERFACE_QT_META_TYPES_BUILD_FILE>)
    endforeach()
  else()
    add_library(${name} STATIC ${code})
  endif()

  # AUTOMOC doesn't notice new files: make it run again when the list of files changes.
  if(NOT "${code}" STREQUAL "${${name}_files}")
    set(${name}_files "${code}" CACHE INTERNAL "")
    file(REMOVE ${CMAKE_CURRENT_BINARY_DIR}/${name}_autogen/timestamp)
  endif()

  # The generated type registration includes headers by file name only.
  set(folders)
  foreach(file ${code})
    get_filename_component(folder ${CMAKE_CURRENT_SOURCE_DIR}/${file} DIRECTORY)
    list(APPEND folders ${folder})
  endforeach()
  list(REMOVE_DUPLICATES folders)
  target_include_directories(${name} PUBLIC ${PROJECT_SOURCE_DIR}/src ${CLIENT_GENERATED} PRIVATE ${folders})
  client_texts(${name} "${code}")
  target_link_libraries(${name} PUBLIC ${CLIENT_LIBRARIES})
  # Not for the whole target, since the code that Qt generates from .qml files would cause -Wshadow warnings.
  set_source_files_properties(${code} PROPERTIES COMPILE_OPTIONS "${CLIENT_WARNINGS}")
  target_precompile_headers(${name} REUSE_FROM precompiled)
  # Only the code that Qt generates from .qml files is compiled as a unity build.
  set_source_files_properties(${code} PROPERTIES SKIP_UNITY_BUILD_INCLUSION ON)
  set_target_properties(${name} PROPERTIES UNITY_BUILD ON UNITY_BUILD_BATCH_SIZE 0)
endfunction()

# client_texts(target code)
#   Generates accessors for only those texts that the target uses, so that a new text recompiles nothing else.
function(client_texts target code)
  set(folder ${CLIENT_GENERATED}/texts/${target})
  set(accessors ${folder}/localization/ScriptLocalization)
  set(texts ${PROJECT_SOURCE_DIR}/assets/texts/texts.csv)
  set(script ${PROJECT_SOURCE_DIR}/src/localization/accessors.py)
  add_custom_command(OUTPUT ${accessors}.h
    COMMAND Python3::Interpreter ${script} ${texts} ${accessors} ${CMAKE_CURRENT_SOURCE_DIR}
    DEPENDS ${script} ${texts} ${code} VERBATIM)
  add_custom_target(${target}_texts DEPENDS ${accessors}.h)
  add_dependencies(${target} ${target}_texts text_accessors)
  target_include_directories(${target} BEFORE PRIVATE ${folder})
endfunction()

# client_files(target name files…)
#   Embeds files as Qt resources, named ":/" and their path in the project. The C++ variable name_sum is their checksum.
function(client_files target name)
  set(list "<RCC><qresource>\n")
  foreach(file ${ARGN})
    file(RELATIVE_PATH alias ${PROJECT_SOURCE_DIR} ${file})
    string(REGEX REPLACE ".*/assets/" "assets/" alias ${alias}) # also for a copy in the build folder
    string(APPEND list "<file alias=\"${alias}\">${file}</file>\n")
  endforeach()
  file(CONFIGURE OUTPUT ${CMAKE_CURRENT_BINARY_DIR}/${name}.qrc CONTENT "${list}</qresource></RCC>\n")
  client_file_table(${target} ${name} ${CMAKE_CURRENT_BINARY_DIR}/${name}.qrc)
endfunction()

# client_file_table(target name lists…)
#   Embeds the files of the given .qrc lists as one resource table. The assembler copies them instantly, whereas
#   qt_add_resources generates C++ source, which takes a minute to compile.
function(client_file_table target name)
  set(out ${CMAKE_CURRENT_BINARY_DIR}/${name})
  # A compiler cache doesn't track .incbin files. Including the checksum makes it notice changes.
  add_custom_command(OUTPUT ${name}.rcc ${name}.sum
    COMMAND Qt6::rcc --binary --no-compress ${ARGN} -o ${name}.rcc --depfile ${name}.d
    COMMAND ${CMAKE_COMMAND} -E echo_append "R\"(" > ${name}.sum
    COMMAND ${CMAKE_COMMAND} -E md5sum ${name}.rcc >> ${name}.sum
    COMMAND ${CMAKE_COMMAND} -E echo ")\"" >> ${name}.sum
    DEPENDS ${ARGN} DEPFILE ${out}.d WORKING_DIRECTORY ${CMAKE_CURRENT_BINARY_DIR} VERBATIM)
  file(CONFIGURE OUTPUT ${out}_files.cpp CONTENT "#include <QResource>
extern const char ${name}_sum[] =
#include \"${out}.sum\"
    ;
asm(\".section .rodata\\n.balign 16\\n${name}_files: .incbin \\\"${out}.rcc\\\"\\n.previous\");
extern const unsigned char files[] asm(\"${name}_files\");
static const bool known = QResource::registerResource(files);
")
  set_source_files_properties(${out}_files.cpp PROPERTIES OBJECT_DEPENDS ${out}.rcc SKIP_AUTOMOC ON
    SKIP_UNITY_BUILD_INCLUSION ON SKIP_PRECOMPILE_HEADERS ON)
  target_sources(${target} PRIVATE ${out}_files.cpp)
endfunction()

function(client_test name)
  cmake_parse_arguments(ARG "" "" "LINK" ${ARGN})
  file(GLOB code CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/${name}/*.cpp)
  add_executable(test_${name} ${code})
  set(needs_moc OFF)
  foreach(file ${code})
    file(STRINGS ${file} objects REGEX "Q_OBJECT" LIMIT_COUNT 1)
    if(objects)
      set(needs_moc ON)
    endif()
  endforeach()
  set_target_properties(test_${name} PROPERTIES AUTOMOC ${needs_moc})
  target_include_directories(test_${name} PRIVATE ${PROJECT_SOURCE_DIR}/tests)
  target_link_libraries(test_${name} PRIVATE ${ARG_LINK} test_main)
  target_compile_options(test_${name} PRIVATE ${CLIENT_WARNINGS})
  target_precompile_headers(test_${name} REUSE_FROM test_main)
  add_test(NAME ${name} COMMAND test_${name})
  set_tests_properties(${name} PROPERTIES TIMEOUT 900
    ENVIRONMENT "QT_QPA_PLATFORM=offscreen;QT_QUICK_BACKEND=software;XDG_RUNTIME_DIR=${CMAKE_BINARY_DIR}")
endfunction()

function(client_bench name)
  cmake_parse_arguments(ARG "" "" "LINK" ${ARGN})
  add_executable(bench_${name} ${name}.cpp)
  target_link_libraries(bench_${name} PRIVATE ${ARG_LINK} client benchmark::benchmark_main)
  target_compile_options(bench_${name} PRIVATE ${CLIENT_WARNINGS})
  target_precompile_headers(bench_${name} REUSE_FROM precompiled)
endfunction()
