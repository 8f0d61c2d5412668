import type { Node } from '#engine/Node';

/** Shows the guild patrol's theme in the dressing room. `stage` is the id of the contest that scores the outfits. */
export async function showPatrolTitle(place: Node, stage: number, titleId: number): Promise<void> {
  const { GuildNoctivagantTitleItem } = await import('./view/item/GuildNoctivagantTitleItem');
  if (!place.destroyed) place.addChild(new GuildNoctivagantTitleItem()).show(stage, titleId);
}
