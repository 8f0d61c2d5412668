import { normalizeOffer } from '#features/activities/activity/RowRules';
import { CmdEnumActivityType } from '#protocol/net';
import { Refusal } from '#world/handlers';
import { activity, type RoundOf } from '#world/kit/activity/activity';
import { packs } from '#world/kit/activity/packs';
import { ranking } from '#world/kit/activity/ranking';
import type { Goods } from '#world/kit/goods';
import { type CaughtPackets, isCollectingWords, partStateAt, visiblePartsAt } from '../SpringRules';
import { springFestivalExchangeRef, springFestivalFnOpenRef } from '../tables';

/** The player's result in a red packet rain. */
interface Rain {
  readonly refId: number;
  readonly countInfo: CaughtPackets[];
  isOpenReward: boolean;
}

/** A friend's request for a word. */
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

/** Packets that a bot which plays daily catches in a day. */
const PACE = 30;

export const spring = activity(CmdEnumActivityType.SpringFestival, {
  exchange: packs({ rows: (rows) => rows(springFestivalExchangeRef).map(normalizeOffer) }),
  ranking: ranking({ across: true, bands: () => [], pace: PACE }),
  scrolls: () => ({ claimed: [] as number[], isWhole: false }),
  packets: () => ({ taken: [] as number[], won: [] as Goods[] }),
  rains: () => ({ results: [] as Rain[], won: [] as Goods[] }),
  words: () => ({
    /** Time of the player's last request, by friend and word. */
    asked: {} as Record<number, Record<number, number>>,
    wishes: [] as Wish[],
    gifts: [] as Gift[],
    /**
     * Whether a friend asked for a word or gave one while the player was offline. The badge then appears after the next
     * login.
     */
    isNews: false,
    /**
     * Day on which a bot last gave the player a word; reset to 0 when the player gives a word to a bot. `wishedOn`: day
     * on which a bot last asked the player for a word.
     */
    helpedOn: 0,
    wishedOn: 0,
  }),
});
export type SpringRun = RoundOf<typeof spring>;

/** Indexes of the red packets and the scrolls among the festival's visible parts. */
export const [PACKETS, SCROLLS] = [0, 2];

/** Current time, and the visible part with this index. */
export const visiblePart = (run: SpringRun, place: number) => {
  const now = run.player.world.clock.now();
  return { now, part: visiblePartsAt(run, run.rows(springFestivalFnOpenRef), now)[place] };
};

/** Returns a part and the current time. Refuses requests if the part isn't open. */
export function requireOpenPart(run: SpringRun, place: number) {
  const { now, part } = visiblePart(run, place);
  if (!part || partStateAt(run, part, now) !== 'open') throw new Refusal('现在还不是时候');
  return { now, part };
}

/** Whether friends can trade words now. */
export function isWordTradeOpen(run: SpringRun): boolean {
  const { now, part } = visiblePart(run, SCROLLS);
  return !!part && isCollectingWords(run, part, now);
}
