import { type Benefit, isFree, isLocked, leftOf } from '#features/limitBene/LimitBeneRules';
import { limitBenefitsRef } from '#features/limitBene/tables';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType, CmdRedPointType } from '#protocol/net';
import { type Handlers, Refusal } from '../handlers';
import { activity, rowsOf } from '../kit/activities';
import { countList } from '../kit/counts';
import { goodsOf, grant } from '../kit/goods';
import { badge } from '../kit/redPoints';
import { sell } from '../kit/sell';
import { sells } from '../kit/sellers';

interface Memory {
  /** How many of each pack, by its id. */
  readonly bought: Record<number, number>;
}

const newMemory = (): Memory => ({ bought: {} });
const benefits = activity(CmdEnumActivityType.LimitBenefits, newMemory);
const packs = rowsOf('benefits', limitBenefitsRef);
const buy = sell(
  packs
    .filter(({ productId }) => productId === 0)
    .map(({ refId, reward, cost, maxCount }) => ({ id: refId, item: reward, price: cost, amount: maxCount })),
);

function isForSale({ bought }: Memory, pack: Benefit): boolean {
  const count = (refId: number): number => bought[refId] ?? 0;
  return leftOf(pack, count) > 0 && !isLocked(pack, packs, count);
}

const freeBadge = badge(CmdRedPointType.LimitBenefitsRed, (player) =>
  benefits.runs(player).some(({ state }) => packs.some((pack) => isFree(pack) && isForSale(state, pack))),
);

export const handlers: Handlers = {
  [CmdCode.LimitBenefitsInfo]: benefits.always((_, __, { state: { bought } }) => ({
    infos: countList(bought, 'count'),
  })),
  [CmdCode.LimitBenefitsBuy]: benefits.play((player, { refId, count }, { state }) => {
    const pack = packs.find((one) => one.refId === refId);
    if (!pack || !isForSale(state, pack)) throw new Refusal('这份礼包现在不能买');
    const rewards = buy(player, state.bought, refId, count);
    freeBadge.tell(player);
    return { info: { refId, count: state.bought[refId] }, rewards };
  }),
};

sells(CmdPayType.LimitBenefitsActivityType, {
  check: (player, { param, productId }) =>
    benefits
      .runs(player)
      .some(({ state }) =>
        packs.some((pack) => pack.refId === Number(param) && pack.productId === productId && isForSale(state, pack)),
      ),
  deliver(player, { param }) {
    const { refId, reward } = packs.find((pack) => pack.refId === Number(param))!;
    const { bought } = benefits.runs(player)[0]?.state ?? newMemory();
    bought[refId] = (bought[refId] ?? 0) + 1;
    const rewards = grant(player, goodsOf(reward));
    player.tell(CmdCode.LimitBenefitsPurchaseBc, { info: { refId, count: bought[refId] }, rewards });
  },
});
