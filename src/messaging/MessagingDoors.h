// The windows of mail and chat that other subsystems lead to. GameManager::ComposeMessage opens the one for a new
// letter.
#pragma once

namespace MessagingDoors {

void OpenMail();
void OpenChat();
void OpenChatSettings();

} // namespace MessagingDoors
