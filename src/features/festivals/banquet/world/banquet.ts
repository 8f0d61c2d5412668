import { ERankActivityType } from '#features/contests/rankContest/ContestRules';
import { rankActivityRef } from '#features/contests/rankContest/tables';
import { rankContests } from '#features/contests/rankContest/world/contests';
import { CmdCode } from '#protocol/codes';
import { type Handlers, Refusal } from '#world/handlers';
import type { RoundOf } from '#world/kit/activity/activity';
import { activityOfRound } from '#world/kit/activity/files';
import { outfitOf } from '#world/kit/clothes';
import { defineAreaState, definePlayerState, defineServerState } from '#world/kit/defineState';
import { DIAMONDS, grant, ownedCount, RENOWN } from '#world/kit/goods';
import { requirePlayer } from '#world/kit/people';
import type { Player } from '#world/Player';
import type { World } from '#world/world';

/** Id of the title that the winner of a contest gets, by name of the activity. */
const TITLES: Readonly<Record<string, number>> = {
  earningsContest: 1,
  powerContest: 2,
  guildContest: 3,
  fair: 4,
  fair2: 4,
  spendersRanking: 6,
};
/** Ids of the titles for contests between several servers, by name of the activity. */
const AREA_TITLES: Readonly<Record<string, number>> = { recruitersContest: 5, guildsContest: 7 };
const ALL_TITLES = [TITLES, AREA_TITLES].flatMap((titles) => Object.values(titles));
const ADVICE_REWARD = 20;

/** Player id of each title's holder, by title id. */
const titleHolders = defineServerState<Record<number, number>>('banquetSeats', () => ({}));
const areaTitleHolders = defineAreaState<Record<number, number>>('banquetFarSeats', () => ({}));
/** Title (`index`) whose holder the player asked for advice. Valid while the last contest ends at `end`. */
const asked = definePlayerState('banquetAsked', () => ({ end: 0, index: 0 }));

/**
 * Whether the banquet stays open at least until this contest ends. False for the observatory's contest: it has no title
 * for the winner and lasts for weeks.
 */
const extendsBanquet = ({ rows }: RoundOf<typeof rankContests>): boolean =>
  rows(rankActivityRef).at(-1)?.type !== ERankActivityType.type24;
const lastContestEnd = (player: Player): number =>
  Math.max(0, ...rankContests.runs(player).flatMap((run) => (extendsBanquet(run) ? run.endTime : [])));

function askedTitleOf(player: Player): number {
  const { end, index } = asked(player);
  return end === lastContestEnd(player) ? index : 0;
}

export const requestHandlers: Handlers = {
  [CmdCode.DynamicBanquetInfo]: (player) => ({
    index: askedTitleOf(player),
    lastActivityEndTime: lastContestEnd(player),
    info: Object.entries({ ...titleHolders(player), ...areaTitleHolders(player) }).map(([title, id]) => {
      const holder = requirePlayer(player.world, id);
      return {
        index: Number(title),
        playerName: holder.record.nickname,
        prestige: ownedCount(holder, RENOWN),
        clothingRefId: [...outfitOf(holder)],
      };
    }),
  }),
  [CmdCode.DynamicBanquetTakeReward]: (player, { index }) => {
    const end = lastContestEnd(player);
    if (end === 0) throw new Refusal('宴席已经散了');
    if (askedTitleOf(player) > 0) throw new Refusal('这一席已经请教过了');
    if (!ALL_TITLES.includes(index)) throw new Refusal('没有这个席位');
    Object.assign(asked(player), { end, index });
    return { index, reward: grant(player, [{ id: DIAMONDS, count: ADVICE_REWARD }]) };
  },
};

export function start(world: World): void {
  world.events.on('ranked', ({ activityId, player }, [first]) => {
    const name = activityOfRound(activityId);
    const winner = Number(first?.guild?.sign.presidentId ?? first?.id ?? 0);
    if (winner && TITLES[name]) titleHolders(player)[TITLES[name]] = winner;
    if (winner && AREA_TITLES[name]) areaTitleHolders(player)[AREA_TITLES[name]] = winner;
  });
}
