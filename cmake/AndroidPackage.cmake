# Prepares the app package for Android, which qt_add_executable builds: its manifest, Java classes and pictures, and the
# libraries that are loaded by name, so that Qt's packaging tool doesn't find them.
set(games ZephData OrluData PelvData)
list(GET games ${ACTIVE_GAME} game)
file(READ ${PROJECT_SOURCE_DIR}/assets/settings/game.json json)
foreach(setting Name ShortName BundleId Version BuildNumber)
  string(JSON ${setting} GET "${json}" ${game} ${setting})
endforeach()

set(package ${PROJECT_BINARY_DIR}/package)
set(source ${PROJECT_SOURCE_DIR}/src/platform/android/package)
file(GLOB_RECURSE files CONFIGURE_DEPENDS RELATIVE ${source} ${source}/*)
foreach(file ${files})
  configure_file(${source}/${file} ${package}/${file} @ONLY)
endforeach()
set(pictures ${PROJECT_SOURCE_DIR}/assets/phone)
file(GLOB shortcuts ${pictures}/*.png)
file(COPY ${shortcuts} ${pictures}/${ShortName}/background.png ${pictures}/${ShortName}/foreground.png
  DESTINATION ${package}/res/drawable-xxxhdpi)

target_link_libraries(game PRIVATE Qt6::Multimedia) # libloudspeaker needs it, but the tool doesn't look there
add_dependencies(game ssl_3)
set_target_properties(game PROPERTIES
  QT_ANDROID_PACKAGE_SOURCE_DIR ${package}
  QT_ANDROID_EXTRA_LIBS "${CMAKE_CURRENT_BINARY_DIR}/libloudspeaker.so;${PROJECT_BINARY_DIR}/libssl_3.so"
  QT_ANDROID_MIN_SDK_VERSION 30) # Android 11, the first that reports the keyboard's height
