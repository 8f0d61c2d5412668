import type { Node } from '#engine/Node';

/** What the night is about, over the dressing room. */
export async function hangTitle(place: Node, stage: number, titleId: number): Promise<void> {
  const { GuildNoctivagantTitleItem } = await import('./view/item/GuildNoctivagantTitleItem');
  if (!place.destroyed) place.addChild(new GuildNoctivagantTitleItem()).show(stage, titleId);
}
