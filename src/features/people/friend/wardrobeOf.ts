import type { SavedOutfits } from '#kit/cell/Outfits';
import type { CmdOtherPlayerDescVO } from '#protocol/net';

/** Outfits that a player has saved, from the player's card. Leaves out empty ones. */
export function wardrobeOf({ customizeInfo, favoriteIndex }: CmdOtherPlayerDescVO): SavedOutfits {
  const saved = customizeInfo.filter(({ look }) => look?.clothingRefId.length);
  return {
    outfits: saved.map(({ name, look }) => ({ name, clothes: look!.clothingRefId })),
    favourite: saved.findIndex(({ index }) => index === favoriteIndex),
  };
}
