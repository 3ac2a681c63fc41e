// What the player changes about themselves, for the buttons of both profile windows.
#pragma once
#include <QString>

namespace OwnProfile {
void ChangeName();
void ChangeAvatar();
void ChangeCountry();
void ChangeSide();
} // namespace OwnProfile

namespace GameManager {
void SetUserName(const QString &name); // without an item; raises UpdateUserName. Not in use
}
