/** Id of the item whose count is a player's charm points. */
export const CHARM_POINTS = 100070;

/** Parses how many points a flower gives. `effect` is its `ItemRef.effectValue`: "friendship#1_1_charm". */
export function parseFlowerEffect(effect: string): readonly [friendship: number, charm: number] {
  const [friendship = '', charm = ''] = effect.split('#');
  return [Number(friendship) || 0, Number(charm.split('_')[2]) || 0];
}
