import {
  type Candidate,
  type ChosenPack,
  GRADES,
  getOrderSelectCount,
  isWhole,
} from '#features/selectShop/SelectShopRules';
import { selectShopItemRef, selectShopRef } from '#features/selectShop/tables';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType } from '#protocol/net';
import { type Handlers, Refusal } from '../handlers';
import { activity } from '../kit/activity/activity';
import { type Rows, rowsEver } from '../kit/activity/files';
import { goodsOf, grant } from '../kit/goods';
import { sells } from '../kit/sellers';

interface Own {
  buyCount: number;
  /** What she wants in it, by the candidates' ids. */
  chosen: readonly number[];
}
/** By pack. */
type Memory = Record<number, Own>;

const shop = activity(CmdEnumActivityType.selectShop, { state: (): Memory => ({}) });

const ownOf = (memory: Memory, refId: number): Own => (memory[refId] ??= { buyCount: 0, chosen: [] });

const infoOf = (memory: Memory, refId: number) => {
  const { buyCount, chosen } = ownOf(memory, refId);
  return { refId, buyCount, items: chosen.map((shopItemRefId, index) => ({ index, shopItemRefId })) };
};

const packOf = (rows: Rows, id: number | string): ChosenPack | undefined =>
  rows(selectShopRef).find(({ refId }) => refId === Number(id));

const picksOf = (rows: Rows, ids: readonly number[]): Candidate[] =>
  ids.flatMap((id) => rows(selectShopItemRef).find(({ refId }) => refId === id) ?? []);

/** What somebody gets whose choice was forgotten with the activity before the payment came. */
const firstOnes = (rows: Rows, pack: ChosenPack): Candidate[] =>
  GRADES.flatMap((grade) =>
    rows(selectShopItemRef)
      .filter(({ order, shopId }) => order === grade && shopId === pack.refId)
      .slice(0, getOrderSelectCount(pack, grade)),
  );

export const handlers: Handlers = {
  [CmdCode.SelectShopInfo]: shop.always((_, __, { activityId, rows, state }) => ({
    activityId,
    infos: rows(selectShopRef).map(({ refId }) => infoOf(state, refId)),
  })),
  [CmdCode.SelectShopConfirm]: shop.play((_, { refId, items }, { rows, state }) => {
    const pack = packOf(rows, refId);
    const chosen = [...items].sort((a, b) => a.index - b.index).map(({ shopItemRefId }) => shopItemRefId);
    if (!pack || !isWhole(picksOf(rows, chosen), pack)) throw new Refusal('这样选不行');
    ownOf(state, refId).chosen = chosen;
    return { info: infoOf(state, refId) };
  }),
};

sells(CmdPayType.SelectShop, {
  find: ({ param }) => packOf(rowsEver(CmdEnumActivityType.selectShop), param),
  check(player, { param, productId }) {
    const run = shop.runs(player).find(({ rows }) => packOf(rows, param));
    const pack = run && packOf(run.rows, param);
    if (!pack || !run || pack.productId !== productId || pack.open === 0) return false;
    const { buyCount, chosen } = ownOf(run.state, pack.refId);
    return buyCount < pack.count && isWhole(picksOf(run.rows, chosen), pack);
  },
  deliver(player, { param }) {
    const run = shop.runs(player).find((one) => packOf(one.rows, param));
    const { rows, state: memory } = run ?? { rows: rowsEver(CmdEnumActivityType.selectShop), state: {} };
    const pack = packOf(rows, param)!;
    const own = ownOf(memory, pack.refId);
    own.buyCount++;
    const picks = picksOf(rows, own.chosen);
    const chosen = isWhole(picks, pack) ? picks : firstOnes(rows, pack);
    const goods = [pack.reward, ...chosen.map(({ item }) => item)].flatMap((item) => goodsOf(item));
    player.tell(CmdCode.SelectShopBuyBc, { info: infoOf(memory, pack.refId), reward: grant(player, goods) });
  },
});
