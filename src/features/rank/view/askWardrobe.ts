import type { Wardrobe } from '#kit/cell/Outfits';
import { FriendProxy } from '../../friend/FriendProxy';
import { wardrobeOf } from '../../friend/wardrobeOf';
import type { CommonRankVO } from '../CommonRankVO';
import { RankProxy } from '../RankProxy';

/** All that somebody on a board saved to wear. Who is no player shows one outfit. */
export async function askWardrobe(row: CommonRankVO): Promise<Wardrobe | null> {
  const playerId = row.getPlayerId();
  if (playerId <= 0) {
    const { clothingInfo } = await RankProxy.re.sendGetPlayerClothing(playerId);
    return { outfits: [{ name: '', clothes: clothingInfo?.look?.clothingRefId ?? [] }] };
  }
  const card = await FriendProxy.re.sendOtherPlayerDesc(playerId, row.getServerId());
  return card && wardrobeOf(card);
}
