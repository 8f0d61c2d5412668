import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { singleton } from '#framework/singleton';
import { weekStart } from '#framework/time/week';
import { type FeastConfig, type FeastStage, timeInWeek } from './FeastRules';
import { guildFeastConfigRef, guildFeastDonateRef, guildFeastTaskRef, guildFeastTimeRef } from './tables';

export type Dish = RowOf<typeof guildFeastTaskRef>;
export type DonateReward = RowOf<typeof guildFeastDonateRef>;

const Config = refs(guildFeastConfigRef, { all: 'all' });
const Stages = refs(guildFeastTimeRef, { id: 'get', all: 'all' });
const Dishes = refs(guildFeastTaskRef, { id: 'get', all: 'all' });
const Rewards = refs(guildFeastDonateRef, { id: 'get', all: 'all' });

/** Gives access to the configuration of the guild feast: its stages, dishes and donation rewards. */
export class GuildFeastRefMgr {
  static get it(): GuildFeastRefMgr {
    return singleton(this);
  }

  getConfigRef = (): FeastConfig => Config.it.all()[0]!;
  getTimeRef = (stage: number): FeastStage | null => Stages.it.get(stage);
  getTimeRefs = (): FeastStage[] => Stages.it.all();
  getTaskRef = (refId: number): Dish | null => Dishes.it.get(refId);
  getTaskRefs = (): Dish[] => Dishes.it.all();
  getFeastDonateRef = (refId: number): DonateReward | null => Rewards.it.get(refId);
  getFeastDonateRefs = (): DonateReward[] => Rewards.it.all();
  getGuildFeastTaskRefItemRefIds = (): number[] => Dishes.it.all().map(({ itemId }) => itemId);

  /** Converts seconds since Monday 00:00 to a time of the current week. */
  momentOf = (seconds: number): number => timeInWeek(weekStart(), seconds);
  /** Opening time if the host doesn't choose one. */
  get defaultOpening(): number {
    return this.momentOf(this.getConfigRef().defaultOpenTime);
  }
}
