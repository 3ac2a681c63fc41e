// The social network's sign-in, as far as the game needs it: who is signed in there, if anybody. A phone's build fills
// it from the network's own library.
#pragma once
#include <QString>

namespace SocialSignIn {

struct AccessToken {
    QString userId, token;
};
inline AccessToken current;

} // namespace SocialSignIn
