import { ItemVO } from '#data/item/ItemVO';
import { markup } from '#engine/text/markup';
import type { RewardPreview } from './CommonRewardPreviewDialog';
import type { RankReward } from './CommonSimpleRankRewardItem';
import type { ItemRewardArgs } from './ItemRewardDialog';
import type { ItemRewardExtraArgs } from './ItemRewardExtraDialog';

const PORTRAIT = 110002;

const goods = (): ItemVO[] => [
  new ItemVO(100001, 80_000),
  new ItemVO(100002, 120),
  new ItemVO(200012, 3),
  new ItemVO(200303, 1),
  new ItemVO(200011, 5),
  new ItemVO(200107, 2),
];

const places: readonly RankReward[] = [
  { name: '第 1 名', reward: '1_100002_500,1_100001_80000,1_200012_5,1_200107_2' },
  { name: '第 2-10 名', reward: '1_100002_200,1_100001_50000' },
  { name: '第 11-100 名', reward: '1_100002_50' },
];

export const sampleViewArguments = {
  ItemRewardDialog: (): ItemRewardArgs => [goods(), null, null, true],
  'ItemRewardDialog:small': (): ItemRewardArgs => [[new ItemVO(100001, 20)]],
  'ItemRewardDialog:rare': (): ItemRewardArgs => [[new ItemVO(PORTRAIT, 1)]],
  ItemRewardExtraDialog: (): ItemRewardExtraArgs => [
    goods().slice(0, 3),
    null,
    goods(),
    '再得',
    '68',
    new ItemVO(100002).getItemIcon(),
    'VIP +68',
  ],
  ItemPreviewCheckDialog: () => [goods()],
  ItemPreviewDialog: () => [goods().slice(1), markup`活跃度达到 <font color="#22904a">60</font> 点`],
  CommonRewardPreviewDialog: (): RewardPreview => ({ itemList: goods(), desc: '今天奖励翻倍', double: true }),
  CommonSimpleRankRewardDialog: () => ['赛季奖励', places],
};
