import { clock } from '#engine/Clock';
import { Second } from '#framework/constants';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { UIHelper } from '#kit/UIHelper';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { RPSpringCtrl } from './badges';
import { SpringProxy } from './SpringProxy';
import { SpringUtils } from './SpringUtils';

const [PACKETS, SCROLLS] = [12531, 12532];

/** Spring festival with daily red packets, red packet rains, and scrolls to complete with collected words. */
export const springFeature: Feature = {
  proxies: [SpringProxy],
  ways: { [eOpenRefId.SpringFestival]: 'SpringMain', [PACKETS]: 'RedPackMain', [SCROLLS]: 'ScrollsView' },
  badges: [RPSpringCtrl],
  after: {
    [CmdCode.SpringFestivalScrollsItemGive]: () => UIHelper.showTips(Language.w252),
    [CmdCode.SpringFestivalScrollsItemAsk]: () => UIHelper.showTips(Language.w255),
  },
  refused: {
    // After a refusal, reload the list of friends: the friend may have ended the friendship.
    [CmdCode.SpringFestivalScrollsItemAsk]: () => SpringProxy.re.records.ask(),
    [CmdCode.SpringFestivalScrollsItemGive]: () => SpringProxy.re.records.ask(),
  },
  plug: () => clock.loop(3 * Second, SpringUtils, SpringUtils.showSpringDialog),
};
