/** Id of the item whose count is a player's charm points. */
export const CHARM = 100070;

/**
 * Parses how many friendship and charm points one flower gives. `effect` is the flower's `ItemRef.effectValue`, such as
 * "5#1_1_5".
 */
export function parseFlowerEffect(effect: string): readonly [friendship: number, charm: number] {
  const [friendship = '', charm = ''] = effect.split('#');
  return [Number(friendship) || 0, Number(charm.split('_')[2]) || 0];
}
