// A list of quests as the servers sent it. Quests leave it as soon as the player collects them. If the servers refuse,
// they return to their places, unless the whole list has been replaced meanwhile.
#pragma once
#include "platform/Json.h"
#include <algorithm>

template<class Quest, int Quest::*id> class QuestList : public std::vector<Quest> {
  public:
    void Read(Node json) {
        *this = {};
        Fields::ReadInto(json, static_cast<std::vector<Quest> &>(*this));
    }

    std::vector<Quest> Take(const auto &fits) {
        std::vector<Quest> taken;
        for (auto quest = this->begin(); quest != this->end();) {
            if (!fits(*quest)) {
                ++quest;
                continue;
            }
            taken_.emplace_back(quest - this->begin() + std::ssize(taken), *quest);
            taken.push_back(*quest);
            quest = this->erase(quest);
        }
        return taken;
    }

    void PutBack(const std::vector<Quest> &refused) {
        for (const Quest &quest : refused) {
            const auto known =
                std::ranges::find_if(taken_, [&quest](const auto &taken) { return taken.second.*id == quest.*id; });
            if (known == taken_.end()) continue;
            this->insert(this->begin() + std::min(known->first, std::ssize(*this)), known->second);
            taken_.erase(known);
        }
    }

  private:
    std::vector<std::pair<std::ptrdiff_t, Quest>> taken_; // with their positions
};
