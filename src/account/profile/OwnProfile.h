// What the player changes about themselves, for the buttons of both profile windows.
#pragma once

namespace OwnProfile {
void ChangeName();
void ChangeAvatar();
void ChangeCountry();
void ChangeSide();
} // namespace OwnProfile
