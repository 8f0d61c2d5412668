/*
 * Connects the seven-day sign-in to the rest of the client: its proxy, badge, login request,
 * popup, city icon and welfare tab. The proxy's `isActivite` decides about both the login request
 * and the icon. The popup takes two steps: `getSlap` checks whether it is due and sends an event,
 * and the handler of that event opens the dialog.
 */
import { addWelfareTab, eWelfareType } from '#features/activities/welfare/welfareTabs';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { sevenDaySignCtrl } from './badges';
import { SevenDaySignProxy } from './SevenDaySignProxy';

const { sevenDaySign } = eOpenRefId;

/** Gifts for the first seven days on which a new player logs in. */
export const sevenDaySignFeature: Feature = {
  proxies: [SevenDaySignProxy],
  ways: { [sevenDaySign]: () => ViewMgr.it.push('WelfareDialog', [eWelfareType.sevenLogin]) },
  badges: [sevenDaySignCtrl],
  login: {
    [CmdCode.SevenDaySignInfo]: {
      // Before the first answer the proxy holds 0 login days, which counts as available, so a new
      // session does ask.
      when: () => SevenDaySignProxy.re.isActivite,
      send: () => SevenDaySignProxy.re.sendCmdSevenDaySignInfoReqMsg(),
    },
  },
  popups: { sevenDaySign: () => SevenDaySignProxy.re.getSlap() },
  after: {
    [CmdCode.SevenDaySign]: showAnswerReward,
    // Refresh the icons: the response decides whether the sign-in is still available.
    [CmdCode.SevenDaySignInfo]: () => AppFacade.it.eventAll(NotifyName.MAIN_CITY_UPDATE_ICON),
    [NotifyName.WELFARE_SEVEN_DAY_SIGN]: () => ViewMgr.it.push('WelfareSevenDayPushDialog'),
  },
  plug() {
    MainCityIconCustomChecker.add({ [sevenDaySign]: () => SevenDaySignProxy.re.isActivite });
    addWelfareTab({
      type: eWelfareType.sevenLogin,
      title: () => Language.p834,
      // Also asks the icon checker, for which `plug` registers `isActivite` above. With 8 login
      // days and 7 claimed gifts, `isActivite` is false.
      isOpen: () => OpenMgr.checkOpenId(sevenDaySign) && MainCityIconCustomChecker.isShowIcon({ refId: sevenDaySign }),
      view: 'SevenDaySignView',
      badge: sevenDaySignCtrl,
      help: [71],
    });
  },
};
