import { wareOf } from '#features/activities/activity/RowRules';
import { CmdEnumActivityType } from '#protocol/net';
import { Refusal } from '#world/handlers';
import { activity, type RunOf } from '#world/kit/activity/activity';
import { packs } from '#world/kit/activity/packs';
import { ranking } from '#world/kit/activity/ranking';
import type { Goods } from '#world/kit/goods';
import { type Caught, isCollecting, partsAt, stateOfPart } from '../SpringRules';
import { springFestivalExchangeRef, springFestivalFnOpenRef } from '../tables';

/** What fell into her basket in one rain. */
interface Rain {
  readonly refId: number;
  readonly countInfo: Caught[];
  isOpenReward: boolean;
}

/** A friend asked her for a word. */
export interface Wish {
  readonly uid: string;
  readonly time: number;
  readonly askId: number;
  readonly itemId: number;
  isGive: boolean;
}

export interface Gift {
  readonly uid: string;
  readonly time: number;
  readonly fromId: number;
  readonly toId: number;
  readonly itemId: number;
}

/** What a neighbour catches in a day who plays daily. */
const PACE = 30;

export const spring = activity(CmdEnumActivityType.SpringFestival, {
  exchange: packs({ rows: (rows) => rows(springFestivalExchangeRef).map(wareOf) }),
  ranking: ranking({ across: true, bands: () => [], pace: PACE }),
  scrolls: () => ({ claimed: [] as number[], isWhole: false }),
  packets: () => ({ taken: [] as number[], won: [] as Goods[] }),
  rains: () => ({ results: [] as Rain[], won: [] as Goods[] }),
  words: () => ({
    /** By friend and word, when she asked last. */
    asked: {} as Record<number, Record<number, number>>,
    wishes: [] as Wish[],
    gifts: [] as Gift[],
    /** A friend asked or gave while she was away: her badge waits for her. */
    isNews: false,
    /** The days on which the street last gave her a word, and last asked her for one. */
    helpedOn: 0,
    wishedOn: 0,
  }),
});
export type SpringRun = RunOf<typeof spring>;

/** Packets come first among the parts of the festival, scrolls third. */
export const [PACKETS, SCROLLS] = [0, 2];

/** What a part of the festival says, while it is shown. */
export const partNow = (run: SpringRun, place: number) => {
  const now = run.player.world.clock.now();
  return { now, part: partsAt(run, run.rows(springFestivalFnOpenRef), now)[place] };
};

/** Refuses whoever comes too early or late for a part. */
export function openPart(run: SpringRun, place: number) {
  const { now, part } = partNow(run, place);
  if (!part || stateOfPart(run, part, now) !== 'open') throw new Refusal('现在还不是时候');
  return { now, part };
}

/** Words go from friend to friend. */
export function isTrading(run: SpringRun): boolean {
  const { now, part } = partNow(run, SCROLLS);
  return !!part && isCollecting(run, part, now);
}
