/** Id of the item whose count is a player's charm points. */
export const CHARM_POINTS = 100070;

/** Parses the points that a flower gives. "5#1_1_12" means 5 friendship points and 12 charm points. */
export function parseFlowerEffect(effect: string): readonly [friendship: number, charm: number] {
  const [friendship = '', charm = ''] = effect.split('#');
  return [Number(friendship) || 0, Number(charm.split('_')[2]) || 0];
}
