// Names and limits that several features share.
#pragma once

namespace Constants {

// Keys of preferences. The first five list what the player has already seen (core/utils/PrefsX.h).
inline constexpr char EVENTS_SEEN_ARRAY[] = "EVENTS_SEEN_ARRAY";
inline constexpr char RALLIES_SEEN_ARRAY[] = "RALLIES_SEEN_ARRAY"; // the low 32 bits of each id
inline constexpr char VIPLEVEL_IAP_SEEN_ARRAY[] = "VIPLEVEL_IAP_SEEN_ARRAY";
inline constexpr char RESEARCH_NEW_SEEN_ARRAY[] = "RESEARCH_NEW_SEEN_ARRAY";
inline constexpr char ALLIANCE_RESEARCH_NEW_SEEN_ARRAY[] = "ALLIANCE_RESEARCH_NEW_SEEN_ARRAY";
inline constexpr char PROMO_PACK_SEEN[] = "PROMO_PACK_SEEN";
inline constexpr char NEWCITY_TUTORIAL_FINISHED[] = "NewCityGameTutorialFinished";
inline constexpr char ONBOARDING_COMPLETED[] = "onboardingCompleted";

// Results of a purchase
inline constexpr char IAP_ALREADY_VALIDATED[] = "Already validated";
inline constexpr char IAP_CANCELED[] = "PurchaseCanceled";

inline constexpr int RATE_APP_GIFT_VALUE = 500; // gold, like the next one
inline constexpr int FACEBOOK_REWARD_GOLD_VALUE = 1000;
inline constexpr int MIN_RANK_TO_ALLIANCE_RESEARCH = 4;
inline constexpr unsigned GOLD_TILE_RESOURCE_MODIFIER = 1000;

// ---- Not used yet

inline constexpr char ONBOARDING_STEP[] = "OnBoardingStep";

inline constexpr int DAY_DURATION = 86400; // seconds, like the next two
inline constexpr int HOUR_DURATION = 3600;
inline constexpr int MINUTE_DURATION = 60;
inline constexpr int FREE_SPEEDUP_MINUTES = 5;
inline constexpr int BLACK_MARKET_MIN_LEVEL = 6;
inline constexpr int GOLD_COST_WARNING = 5000; // from this cost on, the player must confirm
inline constexpr int MAX_PRESETS = 10;

// Scenes, their layers and sprite atlases
inline constexpr char START_SCENE[] = "Start Scene";
inline constexpr char MAIN_SCENE[] = "Main";
inline constexpr char TUTORIAL_LAYER[] = "TutorialLayer";
inline constexpr char MAIN_UI_LAYER[] = "Main UI";
inline constexpr char CITY_VIEW_LAYER[] = "City View";
inline constexpr char ENGINE_UI_LAYER[] = "Screens";
inline constexpr char OVER_ENGINE_UI_LAYER[] = "Over Screens";
inline constexpr char CITY_MAP_UNION_ATLAS[] = "CityMap Union";
inline constexpr char CITY_MAP_CONFEDERATE_ATLAS[] = "CityMap Confederate";
inline constexpr char CITY_MAP_BUILDINGS_ATLAS[] = "CityMap Buildings";
inline constexpr char CITY_MAP_BUILDING_ANIMATIONS_ATLAS[] = "CityMap Building Animations";
inline constexpr char MAIN_UI_ATLAS[] = "Main UI";
inline constexpr char COMMANDERS_ATLAS[] = "Commanders";

} // namespace Constants
