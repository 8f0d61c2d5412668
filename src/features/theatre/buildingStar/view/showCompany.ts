/*
 * Dresses the player's figure and, if there is a companion, a second figure in clothes requested
 * from the server.
 */
import { FriendProxy } from '#features/people/friend/FriendProxy';
import { DressProxy } from '#features/wardrobe/dress/DressProxy';
import type { FigurePanel } from '#kit/figure/FigurePanel';
import { BuildingStarProxy } from '../BuildingStarProxy';

interface Place {
  readonly figure: FigurePanel;
  readonly friend: FigurePanel;
}

/** She rests, and whoever came along beside her. */
export function showCompany({ figure, friend }: Place): void {
  const { coopPlayer } = BuildingStarProxy.re.buildingStarTangquanVO;
  void figure.wear(DressProxy.re.getDressClothes());
  friend.visible = coopPlayer !== null;
  // `wear` receives the promise itself and nothing is awaited, so this function returns before the
  // clothes have arrived.
  if (coopPlayer) void friend.wear(clothesOf(coopPlayer.playerId));
}

/** What somebody wears at present. */
export async function clothesOf(playerId: number): Promise<readonly number[]> {
  const { look } = await FriendProxy.re.reqOtherPlayerModel(playerId);
  return look?.clothingRefId ?? [];
}
