import { pickRandom } from '#framework/util/pickRandom';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdRedPointType } from '#protocol/net';
import { HOUR } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { activity, type RoundOf } from '#world/kit/activity/activity';
import { prizePool } from '#world/kit/activity/prizePool';
import { draw } from '#world/kit/chance';
import { defineWinnerList } from '#world/kit/defineWinnerList';
import { grant, resolveGoods } from '#world/kit/goods';
import { defineBotHabit } from '#world/kit/habits';
import { vipExpFor } from '#world/kit/products';
import { defineServerBadge } from '#world/kit/redPoints';
import { ANY_BOX } from '../PuckyRules';
import { puckyRef } from '../tables';

/** `EXP_PER_BOX`: VIP experience from payments for one more box. `MAX_WINS`: length of the list of recent wins. */
const EXP_PER_BOX = 60;
const MAX_WINS = 20;

const boxes = activity(CmdEnumActivityType.Pucky, {
  pool: prizePool({
    rows: (rows) => rows(puckyRef).map((row) => ({ ...row, most: 1, set: row.round })),
    free: { aDay: 1 },
  }),
  /**
   * `round`: number of the current set of boxes. `open`: reward ids of its open boxes, by box index. `paid`: VIP
   * experience from payments. `bought`: number of boxes opened in return for payments. `looksOn`: whether the client
   * receives updates of the recent wins.
   */
  state: () => ({ round: 1, open: {} as Record<number, number>, paid: 0, bought: 0, looksOn: false }),
});
type Run = RoundOf<typeof boxes>;

const countOf = ({ state: { bought, paid } }: Run): number => Math.floor(paid / EXP_PER_BOX) - bought;
const boxesOf = ({ state }: Run) =>
  Object.entries(state.open).map(([index, refId]) => ({ index: Number(index), refId }));
const infoOf = (run: Run) => ({
  activityId: run.activityId,
  round: run.state.round,
  free: run.pool.isFree && run.pool.set > 0,
  count: countOf(run),
  box: boxesOf(run),
});

const wins = defineWinnerList<{ readonly playerName: string; readonly itemRefId: number }>('boxes', {
  most: MAX_WINS,
  looksOn: (player) => boxes.runs(player).some(({ state }) => state.looksOn),
  tell: (player, _, history) => player.tell(CmdCode.PuckyPushBc, { history: [...history] }),
});
const addWin = (run: Run, reward: string): void =>
  wins.add(run, { playerName: run.player.record.nickname, itemRefId: resolveGoods(reward)[0]!.id });

/** Badge of the mystery boxes. Lit while the player can open a box. */
const boxBadge = defineServerBadge(CmdRedPointType.PuckyRed, (player) =>
  boxes.runs(player).some((run) => run.isOngoing && run.pool.set > 0 && (run.pool.isFree || countOf(run) > 0)),
);

export const requestHandlers: Handlers = {
  [CmdCode.PuckyInfo]: boxes.always((_, __, run) => {
    run.state.looksOn = true;
    return { ...infoOf(run), history: [...wins.of(run)] };
  }),
  [CmdCode.PuckySummon]: boxes.play((player, { index }, run) => {
    const { pool, rows, state } = run;
    const closed = rows(puckyRef)
      .filter(({ round }) => round === state.round)
      .flatMap((_, place) => (place in state.open ? [] : place));
    const place = index === ANY_BOX ? pickRandom(closed) : closed.find((one) => one === index);
    if (place === undefined) throw new Refusal('这只盒子已经打开了');
    const [won] = pool.draw(1, () => {
      if (pool.useFree()) return;
      if (countOf(run) < 1) throw new Refusal('今天的盒子开完了');
      state.bought++;
    });
    state.open[place] = won!.refId;
    const changeBox = [{ index: place, refId: won!.refId }];
    // Begin the next set when all boxes are open. The last set keeps its open boxes.
    if (pool.set > state.round) Object.assign(state, { round: pool.set, open: {} });
    addWin(run, won!.reward);
    boxBadge.tell(player);
    return { ...infoOf(run), changeBox, reward: grant(player, resolveGoods(won!.reward)) };
  }),
  [CmdCode.PuckyExit]: (player) => {
    for (const { state } of boxes.runs(player)) state.looksOn = false;
    return {};
  },
};

boxes.hears('charge', (run, price) => {
  run.state.paid += vipExpFor(price);
  run.player.tell(CmdCode.PuckyCountChangeBc, { count: countOf(run) });
  boxBadge.tell(run.player);
});

/** When the activity closes, mails the rewards of boxes that the player has paid for but not opened. */
boxes.owes((run) => {
  const left = run.rows(puckyRef).length - run.pool.total;
  const won = run.pool.draw(Math.min(countOf(run), left), () => {});
  return won.flatMap(({ reward }) => resolveGoods(reward));
});

defineBotHabit('boxes', 12 * HOUR, (neighbour, _, random) => {
  const [run] = boxes.runs(neighbour);
  const [won] = run ? draw(run.rows(puckyRef), 1, { random }) : [];
  if (run && won) addWin(run, won.reward);
});
