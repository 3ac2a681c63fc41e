# Builds for Android what the desktop build takes from Debian's packages: Boost.JSON, OpenSSL and libvorbis.
include(FetchContent)
enable_language(C)
set(built ${PROJECT_BINARY_DIR}/libraries)

# SOURCE_SUBDIR: only unpacks them, since their own build files suit neither Android nor Qt.
FetchContent_Declare(openssl SOURCE_SUBDIR none
  URL https://github.com/openssl/openssl/releases/download/openssl-3.5.9/openssl-3.5.9.tar.gz
  URL_HASH SHA256=603f5602e2eef00d77fbd429d34dcd5822bb301757a1bc9cdb24c670f1eb859a)
FetchContent_Declare(ogg SOURCE_SUBDIR none
  URL https://downloads.xiph.org/releases/ogg/libogg-1.3.5.tar.xz
  URL_HASH SHA256=c4d91be36fc8e54deae7575241e03f4211eb102afb3fc0775fbbc1b740016705)
FetchContent_Declare(vorbis SOURCE_SUBDIR none
  URL https://downloads.xiph.org/releases/vorbis/libvorbis-1.3.7.tar.gz
  URL_HASH SHA256=0e982409a9c3fc82ee06e08205b1355e5c6aa4c36bca58146ef399621b0ce5ab)
FetchContent_MakeAvailable(openssl ogg vorbis)

# Boost.JSON can be compiled from its headers alone. Those of this computer will do.
find_path(BOOST_HEADERS boost/json/src.hpp PATHS /usr/include NO_CMAKE_FIND_ROOT_PATH REQUIRED)
file(MAKE_DIRECTORY ${built}/include)
file(CREATE_LINK ${BOOST_HEADERS}/boost ${built}/include/boost SYMBOLIC)
file(CONFIGURE OUTPUT ${built}/json.cpp CONTENT "#include <boost/json/src.hpp>\n")
add_library(boost_json STATIC ${built}/json.cpp)
target_include_directories(boost_json SYSTEM PUBLIC ${built}/include)
add_library(Boost::json ALIAS boost_json)

file(CONFIGURE OUTPUT ${built}/include/ogg/config_types.h CONTENT "#include <stdint.h>
typedef int16_t ogg_int16_t;
typedef uint16_t ogg_uint16_t;
typedef int32_t ogg_int32_t;
typedef uint32_t ogg_uint32_t;
typedef int64_t ogg_int64_t;
typedef uint64_t ogg_uint64_t;
")
file(GLOB code ${ogg_SOURCE_DIR}/src/*.c ${vorbis_SOURCE_DIR}/lib/*.c)
list(FILTER code EXCLUDE REGEX "/(barkmel|misc|psytune|tone|vorbisenc)\\.c$") # tools, and what only encodes
add_library(vorbisfile STATIC ${code})
target_include_directories(vorbisfile SYSTEM PUBLIC ${built}/include ${ogg_SOURCE_DIR}/include ${vorbis_SOURCE_DIR}/include)
target_include_directories(vorbisfile PRIVATE ${vorbis_SOURCE_DIR}/lib)

# OpenSSL builds itself, as static libraries. They become libcrypto_3.so and libssl_3.so: Qt loads them by these names,
# which differ from those of Android's own libraries.
string(REGEX REPLACE "-v8a|eabi-v7a" "" cpu ${CMAKE_ANDROID_ARCH_ABI})
cmake_host_system_information(RESULT cores QUERY NUMBER_OF_LOGICAL_CORES)
set(with_ndk ${CMAKE_COMMAND} -E env ANDROID_NDK_ROOT=${CMAKE_ANDROID_NDK} PATH=${ANDROID_TOOLCHAIN_ROOT}/bin:$ENV{PATH})
set(openssl ${built}/openssl)
file(MAKE_DIRECTORY ${openssl}/include)
add_custom_command(OUTPUT ${openssl}/libcrypto.a ${openssl}/libssl.a WORKING_DIRECTORY ${openssl} VERBATIM
  COMMAND ${with_ndk} perl ${openssl_SOURCE_DIR}/Configure android-${cpu} no-shared no-module no-apps no-docs no-tests
    -fPIC -D__ANDROID_API__=${ANDROID_NATIVE_API_LEVEL} -Wno-macro-redefined
  COMMAND ${with_ndk} make -s -j${cores} build_libs)
add_custom_target(openssl DEPENDS ${openssl}/libcrypto.a ${openssl}/libssl.a)
file(CONFIGURE OUTPUT ${openssl}/none.c CONTENT "// The static library is all there is.\n")
foreach(name crypto ssl)
  add_library(${name}_3 SHARED ${openssl}/none.c)
  add_dependencies(${name}_3 openssl)
  target_link_libraries(${name}_3 PRIVATE "$<LINK_LIBRARY:WHOLE_ARCHIVE,${openssl}/lib${name}.a>")
endforeach()
target_link_libraries(ssl_3 PRIVATE crypto_3)
target_include_directories(crypto_3 SYSTEM INTERFACE ${openssl}/include ${openssl_SOURCE_DIR}/include)
add_library(OpenSSL::Crypto ALIAS crypto_3)
