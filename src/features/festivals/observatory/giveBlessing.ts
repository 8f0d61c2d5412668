import { ItemUtils } from '#data/item/ItemUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showReward } from '#kit/reward/showReward';
import { ObservatoryProxy } from './ObservatoryProxy';

/** Between her question and its end. The last one hands over what the stars gave. */
const ANSWERING = ['AstrologySelect', 'AstrologyAni', 'AstrologyResult', 'AstrologyFeedback'] as const;

/** For an answer that comes when nobody waits for it any more. */
export function giveLateBlessing(): void {
  if (ANSWERING.every((name) => !ViewMgr.it.getMediator(name))) giveBlessing();
}

/** Hands over what the stars gave, once. */
export function giveBlessing(): void {
  const { re } = ObservatoryProxy;
  const { addition, reward } = re;
  Object.assign(re, { addition: 0, reward: [] });
  if (addition !== 0) ViewMgr.it.push('AstrologyGetBuff', addition);
  if (reward.length > 0) showReward(ItemUtils.server2itemList(reward));
}
