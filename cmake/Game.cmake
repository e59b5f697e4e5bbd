# One static library and one QML module for everything below src/: much faster to build than one of each per folder.
set(sources)
set(templates)
set(include_dirs)
foreach(folder IN LISTS GAME_ALL_FOLDERS)
  file(GLOB_RECURSE found CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} src/${folder}/*.cpp src/${folder}/*.h)
  list(APPEND sources ${found})
  file(GLOB_RECURSE found CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} src/${folder}/*.qml)
  list(APPEND templates ${found})
endforeach()
# What only serves those who build the game is no part of what players get.
if(CMAKE_BUILD_TYPE STREQUAL "Release")
  list(FILTER sources EXCLUDE REGEX "/debug/")
  list(FILTER templates EXCLUDE REGEX "/debug/")
endif()

# A template beside its class is created by name and has the class as its root; other files are parts that every
# template can use by name after `import Velmina`.
foreach(file IN LISTS templates)
  string(REGEX REPLACE "^src/" "" alias ${file})
  set_source_files_properties(${file} PROPERTIES QT_RESOURCE_ALIAS ${alias})
  string(REGEX REPLACE "\\.qml$" ".h" header ${file})
  if(EXISTS ${CMAKE_SOURCE_DIR}/${header})
    set_source_files_properties(${file} PROPERTIES QT_QML_SKIP_QMLDIR_ENTRY TRUE)
  endif()
  file(STRINGS ${file} head LIMIT_COUNT 5 REGEX "^pragma Singleton")
  if(head)
    set_source_files_properties(${file} PROPERTIES QT_QML_SINGLETON_TYPE TRUE)
  endif()
endforeach()

# Parts of shaders that belong to materials, and pictures that belong to templates.
file(GLOB_RECURSE template_files CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} src/*.glsl src/*.png)
foreach(file IN LISTS template_files)
  string(REGEX REPLACE "^src/" "" alias ${file})
  set_source_files_properties(${file} PROPERTIES QT_RESOURCE_ALIAS ${alias})
endforeach()

# The generated type registration includes headers by file name alone.
foreach(file IN LISTS sources)
  if(file MATCHES "\\.h$")
    file(STRINGS ${file} registered LIMIT_COUNT 1 REGEX "QML_(ELEMENT|ANONYMOUS|NAMED_ELEMENT|UNCREATABLE|INTERFACE)")
    if(registered)
      get_filename_component(dir ${file} DIRECTORY)
      list(APPEND include_dirs ${CMAKE_SOURCE_DIR}/${dir})
    endif()
  endif()
endforeach()
list(REMOVE_DUPLICATES include_dirs)

# Templates translated to C++ start faster, but each class that they name then costs them, too, a new build.
if(NOT CMAKE_BUILD_TYPE STREQUAL "Release")
  set(untranslated NO_CACHEGEN)
endif()

qt_add_library(game STATIC)
qt_add_qml_module(game
  URI Velmina
  VERSION 1.0
  DEPENDENCIES QtQuick QtQuick3D
  ${untranslated}
  RESOURCE_PREFIX /qml
  OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/qml/Velmina
  SOURCES ${sources}
  QML_FILES ${templates}
  RESOURCES ${template_files})
# Else a new class is only noticed when an older file has changed, too.
file(REMOVE ${CMAKE_BINARY_DIR}/game_autogen/timestamp)
qt_add_resources(game texts PREFIX /Localized BASE content/texts FILES content/texts/localized.json)
find_package(Qt6 REQUIRED COMPONENTS ShaderTools)
file(GLOB_RECURSE shaders CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} src/*.frag)
foreach(file IN LISTS shaders)
  string(REGEX REPLACE "^src/" "" alias ${file})
  list(APPEND shader_outputs ${alias}.qsb)
endforeach()
qt_add_shaders(game shaders PREFIX /shaders BATCHABLE PRECOMPILE OPTIMIZED FILES ${shaders} OUTPUTS ${shader_outputs})
target_include_directories(game PUBLIC src)
set_source_files_properties(${CMAKE_CURRENT_BINARY_DIR}/game_qmltyperegistrations.cpp PROPERTIES INCLUDE_DIRECTORIES "${include_dirs}")
target_compile_options(game PUBLIC -Wall -Wextra -Wno-unused-parameter -Wno-missing-field-initializers)
# Else the standard library is blamed for what its own sorting calls. What Qt and others call outdated is still told.
target_compile_options(game PUBLIC -U__DEPRECATED)
target_link_libraries(game PUBLIC Qt6::Quick Qt6::QuickControls2 Qt6::Quick3D Qt6::WebSockets Qt6::Multimedia Qt6::Sql
  PkgConfig::SODIUM PkgConfig::OPUSFILE PkgConfig::AV CURL::libcurl Qt6Keychain::Qt6Keychain)
if(TARGET Qt6::DBus)
  target_link_libraries(game PRIVATE Qt6::DBus)
  set_source_files_properties(src/engine/services/SystemNotes.cpp PROPERTIES COMPILE_DEFINITIONS HAS_DBUS SKIP_PRECOMPILE_HEADERS ON)
endif()
# What nearly every file includes is read once; the programs share it. Of the game's own headers only those are here that
# most files need and that rarely change: a touched one builds everything anew.
target_precompile_headers(game PRIVATE
  <algorithm> <functional> <memory> <optional> <vector>
  <QAbstractListModel> <QDateTime> <QDir> <QHash> <QImage> <QJsonArray> <QJsonObject> <QQmlEngine> <QQuickItem> <QString>
  <QStringList> <QVariantMap>
  <engine/core/Event.h> <engine/core/FrameLoop.h> <engine/core/Objects.h> <masterdata/MasterData.h>)

# These work on every byte and every sample: worth optimising in all builds.
set_source_files_properties(src/records/Codec.cpp src/engine/sound/Mixer.cpp
  PROPERTIES COMPILE_OPTIONS $<$<CONFIG:RelWithDebInfo>:-O2> SKIP_PRECOMPILE_HEADERS ON)

# The code generated for the templates is small: a dozen files together compile as fast as one of them.
get_target_property(generated game SOURCES)
list(FILTER generated INCLUDE REGEX "qmlcache/.*_qml\\.cpp$")
set(count 0)
foreach(file IN LISTS generated)
  math(EXPR group "${count} / 12")
  set_source_files_properties(${file} PROPERTIES UNITY_GROUP qml${group} SKIP_PRECOMPILE_HEADERS ON)
  math(EXPR count "${count} + 1")
endforeach()
set_target_properties(game PROPERTIES UNITY_BUILD ON UNITY_BUILD_MODE GROUP)

# Makes a program carry the module.
function(game_program target)
  target_link_libraries(${target} PRIVATE game gameplugin)
  qt_import_qml_plugins(${target})
endfunction()
