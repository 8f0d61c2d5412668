import { horsePetRef } from '#features/directBuy/tables';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType } from '#protocol/net';
import type { Handlers } from '../handlers';
import { activity, type Run, rowsOf } from '../kit/activities';
import { goodsOf, grant } from '../kit/goods';
import { sells } from '../kit/sellers';
import { ofToday } from '../kit/today';
import type { Player } from '../Player';

interface Today {
  day: number;
  count: number;
}

const sales = activity<Today>(CmdEnumActivityType.HorsePet, () => ({ day: 0, count: 0 }));

const packs = ['directBuy', 'directBuy1'].flatMap((name) => rowsOf(name, horsePetRef));
const packOf = (run: Run<Today>) => run.rows(horsePetRef).at(-1)!;

const today = ({ world }: Player, { state }: Run<Today>): Today => ofToday(state, world, { count: 0 });

const giftOf = (player: Player, run: Run<Today>) => ({
  refId: packOf(run).refId,
  buyCountDaily: today(player, run).count,
});

const sellingNow = (player: Player, productId: number): Run<Today> | undefined =>
  sales.runs(player).find((run) => packOf(run).productId === productId);

export const handlers: Handlers = {
  [CmdCode.HorsePetInfo]: sales.always((player, _, run) => ({ gift: [giftOf(player, run)] })),
};

export function start(): void {
  // Nobody names the pack: each has a product of its own.
  sells(CmdPayType.HorsePetActivityType, {
    check: (player, { productId }) => {
      const run = sellingNow(player, productId);
      return !!run && today(player, run).count < packOf(run).buyLimitCount;
    },
    deliver: (player, { productId }) => {
      const run = sellingNow(player, productId);
      if (run) today(player, run).count++;
      const reward = grant(player, goodsOf(packs.find((pack) => pack.productId === productId)!.gift));
      player.tell(CmdCode.HorsePetInfoBuyBc, {
        activityId: run?.activityId ?? '',
        reward,
        ...(run && { gift: giftOf(player, run) }),
      });
    },
  });
}
