import type { Wardrobe } from '#kit/cell/Outfits';
import type { CmdOtherPlayerDescVO } from '#protocol/net';

/** What somebody saved to wear, as her card tells it; places that she left empty are none. */
export function wardrobeOf({ customizeInfo, favoriteIndex }: CmdOtherPlayerDescVO): Wardrobe {
  const saved = customizeInfo.filter(({ look }) => look?.clothingRefId.length);
  return {
    outfits: saved.map(({ name, look }) => ({ name, clothes: look!.clothingRefId })),
    favourite: saved.findIndex(({ index }) => index === favoriteIndex),
  };
}
