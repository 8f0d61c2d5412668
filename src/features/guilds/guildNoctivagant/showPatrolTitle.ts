import type { Node } from '#engine/Node';

/** Adds the patrol's title to the dressing room. `stage` is the contest by which outfits are scored. */
export async function showPatrolTitle(place: Node, stage: number, titleId: number): Promise<void> {
  const { GuildNoctivagantTitleItem } = await import('./view/item/GuildNoctivagantTitleItem');
  if (!place.destroyed) place.addChild(new GuildNoctivagantTitleItem()).show(stage, titleId);
}
