import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import type { RowOf } from '#data/ref/table';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { FightUtil } from '#features/partners/fight/FightUtil';
import type { climbingRef } from './tables';

export type TowerFloor = RowOf<typeof climbingRef>;

/**
 * Number of floors in the lowest storey: one less than in the others, because the foot of the tower takes up the first
 * position.
 */
const LOWEST_STOREY_FLOORS = 3;
const STOREY_FLOORS = 4;

/** The tower's floors and the player's progress. */
export class ClimbingVO {
  declare readonly activity: DynamicActivityVO;
  declare readonly floors: readonly TowerFloor[];
  /** Ids of the floors that the player has completed, lowest first. */
  rewardIds: readonly number[] = [];

  /** Id of the highest floor that the player has completed; 0 at the foot of the tower. */
  get curMaxRefId(): number {
    return this.rewardIds.at(-1) ?? 0;
  }

  get next(): TowerFloor | undefined {
    return this.getClimbingRef(this.curMaxRefId + 1);
  }

  getClimbingRef = (refId: number): TowerFloor | undefined => this.floors.find((floor) => floor.refId === refId);
  isClimbing = (refId: number): boolean => this.rewardIds.includes(refId);

  /** Floors grouped by storey, lowest first. A storey is a section of the tower with up to four floors. */
  get storeys(): readonly (readonly TowerFloor[])[] {
    const above = this.floors.slice(LOWEST_STOREY_FLOORS);
    const upper = Array.from({ length: Math.ceil(above.length / STOREY_FLOORS) }, (_, i) =>
      above.slice(i * STOREY_FLOORS, (i + 1) * STOREY_FLOORS),
    );
    return this.floors.length > 0 ? [this.floors.slice(0, LOWEST_STOREY_FLOORS), ...upper] : [];
  }

  /** All treasures of the tower. Counts of the same item are added up. */
  getAllReward(): ItemVO[] {
    const counts = new Map<number, number>();
    for (const { itemRefId, count } of this.floors.flatMap(({ reward }) => ItemUtils.design2itemList(reward)))
      counts.set(itemRefId, (counts.get(itemRefId) ?? 0) + count);
    return [...counts].map(([id, count]) => new ItemVO(id, count)).sort((a, b) => b.order - a.order);
  }

  /** Whether the next floor has rivals that the player's partners are strong enough to beat. */
  isNextFightLevel(): boolean {
    const rival = this.next?.monsterRefId ?? 0;
    return rival > 0 && FightUtil.getTotalTalentPower() >= this.monsterFight(rival);
  }

  monsterFight = (group: number): number => (group > 0 ? FightUtil.getEnemyRecommendPower(group) : 0);

  isTreasureReward = (): boolean => !!this.next?.reward;
  isAllTreasureReward = (): boolean => this.floors.every(({ refId, reward }) => !reward || this.isClimbing(refId));

  isClearance(): boolean {
    const top = this.floors.at(-1);
    return top !== undefined && this.curMaxRefId >= top.refId;
  }
}
