import type { SavedOutfits } from '#kit/cell/Outfits';
import type { CmdOtherPlayerDescVO } from '#protocol/net';

/** Returns the saved outfits that a player's profile card contains. Leaves out empty outfits. */
export function savedOutfitsOf({ customizeInfo, favoriteIndex }: CmdOtherPlayerDescVO): SavedOutfits {
  const saved = customizeInfo.filter(({ look }) => look?.clothingRefId.length);
  return {
    outfits: saved.map(({ name, look }) => ({ name, clothes: look!.clothingRefId })),
    favourite: saved.findIndex(({ index }) => index === favoriteIndex),
  };
}
