import { firstChargeHooks } from '#features/payments/monthCard/offers';
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eReceiveStatus } from '#framework/enums/views';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { dyFirstChargeCtrl } from './badges';
import { DyFirstChargeProxy } from './DyFirstChargeProxy';
import { eActivityStatus } from './DyFirstChargeVO';
import { eFirstType } from './FirstChargeRules';

/** Priority in the queue of dialogs. Lower than the default 0, so that other dialogs open first. */
const PRIORITY = -1;

const updateIcon = (): void => AppFacade.it.eventAll(NotifyName.MAIN_CITY_UPDATE_ICON);

/** Rewards for a player's first payments, on the day of the payment and the following days. */
export const firstChargeFeature: Feature = {
  proxies: [DyFirstChargeProxy],
  ways: { [eOpenRefId.dyFirstCharge]: 'DyFirstChargeDialog' },
  badges: [dyFirstChargeCtrl],
  after: {
    [CmdCode.DynamicFirstChargeInfoList]: updateIcon,
    [CmdCode.DynamicFirstChargeDailyReward]: showAnswerReward,
    [CmdCode.DynamicFirstChargeReward](answer) {
      showAnswerReward(answer);
      updateIcon();
    },
  },
  plug() {
    /** Whether the main city shows the icon of the first-payment rewards. Hidden when all of them are claimed. */
    const isOpen = (): boolean =>
      DyFirstChargeProxy.re.findFirstOpenActivity()?.getFirstChargeState() === eActivityStatus.open;
    MainCityIconCustomChecker.add({ [eOpenRefId.dyFirstCharge]: isOpen });
    firstChargeHooks.offer = (name) => {
      const tier = eFirstType[name];
      const info = DyFirstChargeProxy.re.findFirstOpenActivity()?.getFirstChargeInfo(tier);
      if (info?.status === eReceiveStatus.notReceive)
        DialogViewManager.ins().pushWithPriority(PRIORITY, 'DyFirstChargeDialog', ['ActivityProxy', tier]);
    };
  },
};
