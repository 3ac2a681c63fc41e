// Opens the windows that change the player's own profile, for both profile windows.
#pragma once
#include <QString>

namespace OwnProfile {
void ChangeName();
void ChangeAvatar();
void ChangeCountry();
void ChangeSide();
} // namespace OwnProfile

namespace GameManager {
void SetUserName(const QString &name); // without using an item; raises UpdateUserName. Unused
}
