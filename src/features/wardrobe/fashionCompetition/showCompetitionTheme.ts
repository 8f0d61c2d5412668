import type { Node } from '#engine/Node';

/** Shows the theme of a fashion competition as a banner in the dressing room. */
export async function showCompetitionTheme(place: Node, round: number): Promise<void> {
  const { FashionCompetitionTargetView } = await import('./view/item/FashionCompetitionTargetView');
  if (!place.destroyed) place.addChild(new FashionCompetitionTargetView()).setData(round);
}
