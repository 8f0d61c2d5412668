import { ItemUtils } from '#data/item/ItemUtils';
import { Badges } from '#data/redpoint/badges';
import type { RPCtrlCollectVO } from '#data/redpoint/RPBaseCtrl';
import { CyclicityType } from '#framework/enums/activities';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdRedPointType } from '#protocol/net';
import { CyclicityActivityProxy } from './CyclicityActivityProxy';
import { FAIR_TOKEN } from './CyclicityRules';

const { login, shop, task, summon, investment, charge, collect } = CyclicityType;

/** Whether the lottery page has a badge: the player can pay for a draw, and hasn't opened the page since login. */
function canDraw(): boolean {
  const { info, isOver } = CyclicityActivityProxy.re;
  if (!info || isOver || info.summonRed) return false;
  return ItemUtils.getResItemNum(FAIR_TOKEN) >= Number(info.activity.buttonIcon1);
}

/**
 * Badges of the fair's pages. The server sends most states; the client adds those for new shop goods and affordable
 * draws.
 */
class FairBadges extends Badges {
  override collect(): RPCtrlCollectVO {
    const hear: NonNullable<RPCtrlCollectVO['server']>[number] = (news) => {
      CyclicityActivityProxy.re.keepCalls(news);
      this.throttle();
    };
    return { ...super.collect(), server: { [CmdRedPointType.CyclicityActivityRed]: hear } };
  }
}

export const cyclicityActivityCtrl = new FairBadges({
  fnId: eOpenRefId.CyclicityActivity,
  on: ['ACTIVITY_KNOWN', 'CYCLICITY_RED_CHANGE', 'ACTIVITY_ALL_REFRESH', 'ACTIVITY_ADD_UPDATE', 'ACTIVITY_REMOVE'],
  items: [FAIR_TOKEN],
  // Check the badges every second, because the shop's goods change at fixed times without an event.
  everySecond: true,
  lights: {
    '': () => {
      const { activity, calls, shopRed } = CyclicityActivityProxy.re;
      const on = (name: string): boolean => activity !== null && calls(name);
      return {
        [login]: on('loginRed'),
        [shop]: on('shopRed') || !shopRed,
        [task]: on('taskRed'),
        [`${summon}.rank`]: on('rankRed'),
        [`${summon}.draw`]: on('summonRed') || canDraw(),
        [investment]: on('investmentRed'),
        [charge]: on('chargeRed'),
        [collect]: on('collectRed'),
      };
    },
  },
});
