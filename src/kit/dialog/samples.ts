import { ItemVO } from '#data/item/ItemVO';
import { markup } from '#engine/text/markup';
import { WishTreeCostType } from '#protocol/net';
import { lotteryCostItems } from '../item/getLotteryCost';
import type { AlertArgs } from './CommonAlertDialog';
import type { BuyPackArgs } from './CommonBuyPackConfirmDialog';
import type { BuySelectArgs } from './CommonBuySelectDialog';
import type { HelpArgs } from './CommonHelpDialog';
import type { TimerAlertArgs } from './CommonTimerAlertDialog';
import type { GetWayDescArgs } from './GetWayDescDialog';

export const sampleViewArguments = {
  CommonAlertDialog: (): AlertArgs => ({
    content: markup`今天的体力用完了<br>要花 <font color="#d8604f">20</font> 钻石再买一份吗？`,
  }),
  CommonTimerAlertDialog: (): TimerAlertArgs => ({ content: '真的要离开商会吗？', confirmTitle: '离开', seconds: 5 }),
  CommonBuyPackConfirmDialog: (): BuyPackArgs => [' 购买开业礼包', '1_100002_60'],
  CommonBuySelectDialog: (): BuySelectArgs => [200012, new ItemVO(100002, 20), 3, 100022],
  CommonHelpDialog: (): HelpArgs => [1003, null, '', true],
  PetLotteryConfirmView: () => [lotteryCostItems(5, WishTreeCostType.TenSummon), () => {}, '确定要招募吗?'],
  GetWayDescDialog: (): GetWayDescArgs => [
    [401, 801],
    markup`带上伙伴去梅街上逛一逛，遇见的客人越多，积分越高。`,
    '逛梅街',
  ],
};
