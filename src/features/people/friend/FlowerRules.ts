/** The item that counts how charming somebody is. */
export const CHARM = 100070;

/** Friendship and charm of one flower, from its row's effect: "5#1_1_5". */
export function flowerWorth(effect: string): readonly [friendship: number, charm: number] {
  const [friendship = '', charm = ''] = effect.split('#');
  return [Number(friendship) || 0, Number(charm.split('_')[2]) || 0];
}
