#pragma once

class IItemManager;
struct PlayerProfile;

// What the player's items leave in the profile: stocks, boosters, quests, events and the like.
void SaveItems(const IItemManager& items, PlayerProfile& profile);
