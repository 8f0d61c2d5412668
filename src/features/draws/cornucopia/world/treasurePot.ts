import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { activity, type RoundOf } from '#world/kit/activity/activity';
import { DIAMONDS, grant } from '#world/kit/goods';
import { vipExpFor } from '#world/kit/products';
import { priceInDiamonds, registerSeller } from '#world/kit/sellers';
import type { Player } from '#world/Player';
import { PotType, treasurePotConfigRef } from '../tables';

const MAX_ENTRIES = 100;

interface Save {
  readonly type: number;
  readonly vipExp: number;
  readonly costCount: number;
  readonly addCount: number;
  readonly time: number;
}
interface Take {
  readonly count: number;
  readonly time: number;
}

const pots = activity(CmdEnumActivityType.treasure_Pot, {
  /** `rest`: number of spent diamonds that already count towards the next diamond in the pot. */
  state: () => ({ isBuy: false, diamond: 0, totalCount: 0, rest: 0, saves: [] as Save[], takes: [] as Take[] }),
});
type Run = RoundOf<typeof pots>;

const rulesOf = ({ rows }: Run) => rows(treasurePotConfigRef)[0]!;
const infoOf = (run: Run) => ({
  activityId: run.activityId,
  isBuy: run.state.isBuy,
  diamond: run.state.diamond,
  totalCount: run.state.totalCount,
});

function sendPots(player: Player, code: typeof CmdCode.TreasurePotBuyBc | typeof CmdCode.TreasurePotInfoBc): void {
  for (const run of pots.runs(player)) player.tell(code, { potInfo: infoOf(run) });
}

/** Adds diamonds to the pot and its history. Until the player has paid, diamonds above the limit are lost. */
function addDiamonds(run: Run, saved: number, of: Pick<Save, 'type' | 'vipExp' | 'costCount'>): void {
  const { player, state } = run;
  const room = state.isBuy ? saved : Math.max(0, rulesOf(run).notActiveLimit - state.diamond);
  const addCount = Math.min(saved, room);
  if (addCount === 0) return;
  state.diamond += addCount;
  state.totalCount += addCount;
  state.saves = [...state.saves, { ...of, addCount, time: player.world.clock.now() }].slice(-MAX_ENTRIES);
  sendPots(player, CmdCode.TreasurePotInfoBc);
}

pots.hears('spent', (run, costCount, item) => {
  const { ratio, type } = rulesOf(run);
  if (type !== PotType.spent || item !== DIAMONDS) return;
  const spent = run.state.rest + costCount;
  run.state.rest = spent % ratio;
  addDiamonds(run, Math.floor(spent / ratio), { type, costCount, vipExp: 0 });
});
pots.hears('charge', (run, price) => {
  const { type } = rulesOf(run);
  const vipExp = vipExpFor(price);
  if (type === PotType.charged) addDiamonds(run, vipExp, { type, vipExp, costCount: 0 });
});

/** Handles the payment that allows the player to take the diamonds out of the pot. */
registerSeller(CmdPayType.treasurePot, {
  check: (player, { productId }) =>
    pots.runs(player).some((run) => run.isOngoing && !run.state.isBuy && rulesOf(run).productId === productId),
  deliver(player, { productId }) {
    const run = pots.runs(player).find(({ state }) => !state.isBuy);
    // Refund the price in diamonds if the activity has closed or the player has paid twice.
    if (!run) grant(player, priceInDiamonds(productId));
    else run.state.isBuy = true;
    sendPots(player, CmdCode.TreasurePotBuyBc);
  },
});

pots.owes((run) => (run.state.isBuy && run.state.diamond > 0 ? [{ id: DIAMONDS, count: run.state.diamond }] : []));

export const requestHandlers: Handlers = {
  [CmdCode.TreasurePotInfo]: pots.always((_, __, run) => ({ potInfo: infoOf(run) })),
  [CmdCode.TreasurePotHistory]: pots.always((_, __, { state: { saves, takes } }) => ({ saves, takes })),
  [CmdCode.TreasurePotGain]: pots.always((player, _, run) => {
    const { state } = run;
    const { diamond: count } = state;
    if (!state.isBuy || count === 0) throw new Refusal('聚宝盆现在还打不开');
    state.diamond = 0;
    state.takes = [...state.takes, { count, time: player.world.clock.now() }].slice(-MAX_ENTRIES);
    return { potInfo: infoOf(run), reward: grant(player, [{ id: DIAMONDS, count }]) };
  }),
};
