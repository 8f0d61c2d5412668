import { ItemUtils } from '#data/item/ItemUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showReward } from '#kit/reward/showReward';
import { ObservatoryProxy } from './ObservatoryProxy';

/**
 * Views that follow each other while an astrology question is answered. The last one shows the reward when it closes.
 */
const ANSWER_VIEWS = ['AstrologySelect', 'AstrologyAni', 'AstrologyResult', 'AstrologyFeedback'] as const;

/** Shows the reward of an astrology question if its views were closed before the response arrived. */
export function showLateAstrologyReward(): void {
  if (ANSWER_VIEWS.every((name) => !ViewMgr.it.getMediator(name))) showAstrologyReward();
}

/** Shows the bonus and the reward of the last astrology question, and clears them so that they appear only once. */
export function showAstrologyReward(): void {
  const { re } = ObservatoryProxy;
  const { addition, reward } = re;
  Object.assign(re, { addition: 0, reward: [] });
  if (addition !== 0) ViewMgr.it.push('AstrologyGetBuff', addition);
  if (reward.length > 0) showReward(ItemUtils.server2itemList(reward));
}
