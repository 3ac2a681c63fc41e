// Functions for other subsystems to open the windows of mail and chat. GameManager::ComposeMessage opens a new mail.
#pragma once
#include <cstdint>

enum class MailCategory : std::int32_t;

namespace MessagingDoors {

void OpenMail();
// Also opens a thread of that category by its ThreadId, or a system message by its Id.
void OpenMail(MailCategory category, std::uint32_t id);
void OpenChat();
void OpenChatSettings();

} // namespace MessagingDoors
