import type { Node } from '#engine/Node';

/** Adds a banner with the round's theme to the dressing room. */
export async function showRoundTheme(place: Node, round: number): Promise<void> {
  const { FashionCompetitionTargetView } = await import('./view/item/FashionCompetitionTargetView');
  if (!place.destroyed) place.addChild(new FashionCompetitionTargetView()).setData(round);
}
