#pragma once

class IItemManager;
class SpecialEventItem;

// The special event that the player can take part in now, if there is one.
SpecialEventItem* FindRunningEvent(const IItemManager& items);
