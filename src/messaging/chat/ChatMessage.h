// One message of the chat: what a player wrote, or an announcement of the alliance.
#pragma once
#include "state/Coordinates.h"
#include "state/PlayerSide.h"

class ChatMessage {
  public:
    enum class ChatMessageType { None, Text, Image, Video, Announcement };

    // A member has activated an expertise of the alliance.
    struct ExpertiseActivatedData {
        int ExpertiseId = 0, Level = 0;
        int Duration = 0; // seconds
        DateTime Time;
        ::Coordinates Coordinates; // where its building stands, if it has one

        void Read(Node json);
        QString GetMessage(const QString &playerName) const; // as markup, with a link to that place
    };

    ChatMessage() = default;
    ChatMessage(QString senderName, QString body); // advice; without a type, so it isn't shown as a message
    void Read(Node json);

    std::uint64_t Id = 0;
    QString Channel;        // the room's id
    QString Body;           // of an announcement "joined", "left" or "activatedExpertise"
    QString TranslatedBody; // once the player has asked for it
    bool IsTranslating = false;
    QString Timestamp = "0";
    ChatMessageType MessageType = ChatMessageType::None;
    std::optional<ExpertiseActivatedData> ExpertiseData;

    // The sender's data at the time of the message.
    int PlayerId = 0;
    QString SenderName, SenderAcronym;
    int AvatarId = 0, ActiveChatBubbleId = 0, VipLevel = 0;
    int WonderTitleId = 0;
    int OriginalKingdomId = 0;
    QString CountryCode;
    int AllianceId = 0;
    QString AllianceName, AllianceStatus;
    ::PlayerSide PlayerSide = ::PlayerSide::None;

    // Markup for the preview on the main screens. Cuts players' texts, not announcements, at the limit (0 for none).
    QString GetPreviewString(int maxBodyCharactersLimit) const;

  private:
    void ReadBody(Node json);
    QString GetBodyPreviewMessage(int maxBodyCharactersLimit) const;
    QString GetAnnouncement() const;
};
