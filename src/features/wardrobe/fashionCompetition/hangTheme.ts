import type { Node } from '#engine/Node';

/** What the round is about, over the dressing room. */
export async function hangTheme(place: Node, round: number): Promise<void> {
  const { FashionCompetitionTargetView } = await import('./view/item/FashionCompetitionTargetView');
  if (!place.destroyed) place.addChild(new FashionCompetitionTargetView()).setData(round);
}
