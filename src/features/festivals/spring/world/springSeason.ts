import { normalizeOffer } from '#features/activities/activity/RowRules';
import { CmdEnumActivityType } from '#protocol/net';
import { Refusal } from '#world/handlers';
import { activity, type RoundOf } from '#world/kit/activity/activity';
import { packs } from '#world/kit/activity/packs';
import { ranking } from '#world/kit/activity/ranking';
import type { Goods } from '#world/kit/goods';
import { type CaughtPacketCount, festivalPartStateAt, isCollectingWords, visiblePartsAt } from '../SpringRules';
import { springFestivalExchangeRef, springFestivalFnOpenRef } from '../tables';

/** The player's result in a red packet rain. */
interface Rain {
  readonly refId: number;
  readonly countInfo: CaughtPacketCount[];
  isOpenReward: boolean;
}

/** A friend's request for a word (an item for the scrolls). `isGive` is true once the player has given the word. */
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

/** Number of red packets that an active player catches per day. The scores of bots are calculated from it. */
const BOT_DAILY_PACKETS = 30;

/** Activity of the spring festival on the local server: red packets, red packet rains, scrolls and words. */
export const springFestival = activity(CmdEnumActivityType.SpringFestival, {
  exchange: packs({ rows: (rows) => rows(springFestivalExchangeRef).map(normalizeOffer) }),
  ranking: ranking({ across: true, bands: () => [], pace: BOT_DAILY_PACKETS }),
  scrolls: () => ({ claimed: [] as number[], isWhole: false }),
  packets: () => ({ taken: [] as number[], won: [] as Goods[] }),
  rains: () => ({ results: [] as Rain[], won: [] as Goods[] }),
  words: () => ({
    /** Time at which the player last asked for a word, by friend id and word id. */
    asked: {} as Record<number, Record<number, number>>,
    wishes: [] as Wish[],
    gifts: [] as Gift[],
    /**
     * Whether a friend asked for a word or gave one while the player was offline. The badge then appears after the next
     * login.
     */
    isNews: false,
    /**
     * `helpedOn` is the day on which a bot last gave the player a word, `wishedOn` the day on which a bot last asked
     * for one. Bots give one word a day. If the player gives a word to a bot, `helpedOn` is reset to 0, so that bots
     * can give another one on the same day.
     */
    helpedOn: 0,
    wishedOn: 0,
  }),
});
/** A player's round of the spring festival, with the saved state of all its parts. */
export type SpringRun = RoundOf<typeof springFestival>;

/** Indexes of the red packets and of the scrolls in the list of visible festival parts. */
export const [RED_PACKETS_INDEX, SCROLLS_INDEX] = [0, 2];

/** Returns a visible festival part, such as the scrolls, by its index, together with the current time. */
export const visibleFestivalPart = (run: SpringRun, place: number) => {
  const now = run.player.world.clock.now();
  return { now, part: visiblePartsAt(run, run.rows(springFestivalFnOpenRef), now)[place] };
};

/** Returns a festival part, such as the scrolls, and the current time. Refuses the request if the part is closed. */
export function requireOpenPart(run: SpringRun, place: number) {
  const { now, part } = visibleFestivalPart(run, place);
  if (!part || festivalPartStateAt(run, part, now) !== 'open') throw new Refusal('现在还不是时候');
  return { now, part };
}

/** Whether friends can now give each other words, the items for the festival's scrolls. */
export function isWordTradeOpen(run: SpringRun): boolean {
  const { now, part } = visibleFestivalPart(run, SCROLLS_INDEX);
  return !!part && isCollectingWords(run, part, now);
}
