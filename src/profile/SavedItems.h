#pragma once

class IItemManager;
struct PlayerProfile;

// Writes the player's items into the profile: stocks, boosters, quests, events and the like.
void SaveItems(const IItemManager& items, PlayerProfile& profile);
