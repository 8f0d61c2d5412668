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
import { activity, rowsOf } from '../kit/activities';
import { goodsOf, grant } from '../kit/goods';
import { sells } from '../kit/sellers';

interface Own {
  buyCount: number;
  /** What she wants in it, by the candidates' ids. */
  chosen: readonly number[];
}
/** By pack. */
type Memory = Record<number, Own>;

const shop = activity(CmdEnumActivityType.selectShop, (): Memory => ({}));
const packs = rowsOf('chosenPacks', selectShopRef);
const candidates = rowsOf('chosenPacks', selectShopItemRef);

const ownOf = (memory: Memory, refId: number): Own => (memory[refId] ??= { buyCount: 0, chosen: [] });

const infoOf = (memory: Memory, refId: number) => {
  const { buyCount, chosen } = ownOf(memory, refId);
  return { refId, buyCount, items: chosen.map((shopItemRefId, index) => ({ index, shopItemRefId })) };
};

const picksOf = (ids: readonly number[]): Candidate[] =>
  ids.flatMap((id) => candidates.find(({ refId }) => refId === id) ?? []);

/** What somebody gets whose choice was forgotten with the activity before the payment came. */
const firstOnes = (pack: ChosenPack): Candidate[] =>
  GRADES.flatMap((grade) =>
    candidates
      .filter(({ order, shopId }) => order === grade && shopId === pack.refId)
      .slice(0, getOrderSelectCount(pack, grade)),
  );

export const handlers: Handlers = {
  [CmdCode.SelectShopInfo]: shop.always((_, __, { activityId, state }) => ({
    activityId,
    infos: packs.map(({ refId }) => infoOf(state, refId)),
  })),
  [CmdCode.SelectShopConfirm]: shop.play((_, { refId, items }, { state }) => {
    const pack = packs.find((one) => one.refId === refId);
    const chosen = [...items].sort((a, b) => a.index - b.index).map(({ shopItemRefId }) => shopItemRefId);
    if (!pack || !isWhole(picksOf(chosen), pack)) throw new Refusal('这样选不行');
    ownOf(state, refId).chosen = chosen;
    return { info: infoOf(state, refId) };
  }),
};

sells(CmdPayType.SelectShop, {
  check(player, { param, productId }) {
    const pack = packs.find(({ refId }) => refId === Number(param));
    const [run] = shop.runs(player);
    if (!pack || !run || pack.productId !== productId || pack.open === 0) return false;
    const { buyCount, chosen } = ownOf(run.state, pack.refId);
    return buyCount < pack.count && isWhole(picksOf(chosen), pack);
  },
  deliver(player, { param }) {
    const pack = packs.find(({ refId }) => refId === Number(param))!;
    const memory = shop.runs(player)[0]?.state ?? {};
    const own = ownOf(memory, pack.refId);
    own.buyCount++;
    const picks = picksOf(own.chosen);
    const chosen = isWhole(picks, pack) ? picks : firstOnes(pack);
    const goods = [pack.reward, ...chosen.map(({ item }) => item)].flatMap((item) => goodsOf(item));
    player.tell(CmdCode.SelectShopBuyBc, { info: infoOf(memory, pack.refId), reward: grant(player, goods) });
  },
});
