import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { getConstantRefValue } from '#data/ref/constants';
import { MathUtil } from '#framework/util/MathUtil';

/** What she gets for having the news of the street sent to her. */
export const pushRewards = (): ItemVO[] => ItemUtils.design2itemList(getConstantRefValue('WeiXinPushReward'));

export const pushRewardText = (item: ItemVO): string => `${item.itemName}*${MathUtil.brief(item.count)}`;
