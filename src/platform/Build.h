// What kind of build this is. Development builds carry the debug actions, the verbose log and the test servers.
#pragma once

#ifndef CLIENT_DEVELOPMENT
#define CLIENT_DEVELOPMENT 1
#endif
inline constexpr bool isDevelopmentBuild = CLIENT_DEVELOPMENT != 0;
