// The windows of mail and chat that other subsystems lead to. GameManager::ComposeMessage opens the one for a new
// letter.
#pragma once
#include <cstdint>

enum class MailCategory : std::int32_t;

namespace MessagingDoors {

void OpenMail();
// At something of that category: a thread by its ThreadId, a system message by its Id.
void OpenMail(MailCategory category, std::uint32_t id);
void OpenChat();
void OpenChatSettings();

} // namespace MessagingDoors
