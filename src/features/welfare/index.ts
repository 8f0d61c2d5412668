/*
 * Describes the welfare feature to the platform: its proxy, the dialog it opens, its badges, the
 * requests for login and the answers whose rewards are shown. `plug` adds the monthly sign-in as a
 * tab of its own.
 */
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { on } from '#framework/facade/Bodies';
import { Language } from '#framework/Language';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { giftExpressCtrl, monthSignInCtrl, weekendRewardCtrl } from './badges';
import { WelfareProxy } from './WelfareProxy';
import { addWelfareTab, eWelfareType } from './welfareTabs';

/**
 * The answers to these commands are passed to `showAnswerReward`, so a new command that gives a
 * reward belongs both here and in the `after` list.
 */
const { BigFourTalentExchange, MonthSignIn, GlobalTalentSignFor, WeekendRewardTake, BindingGiftTakeReward } = CmdCode;

export const welfareFeature: Feature = {
  proxies: [WelfareProxy],
  ways: { [eOpenRefId.welfare]: 'WelfareDialog' },
  badges: [monthSignInCtrl, giftExpressCtrl, weekendRewardCtrl],
  login: {
    [CmdCode.GlobalTalentSignForInfo]: { send: () => WelfareProxy.re.sendGlobalTalentSignForInfo() },
    [CmdCode.WeekendRewardInfo]: { send: () => WelfareProxy.re.requestWeekendRewardInfo() },
    [CmdCode.MonthSignInInfo]: { send: () => WelfareProxy.re.sendMonthSignInInfo() },
  },
  after: on(
    [BigFourTalentExchange, MonthSignIn, GlobalTalentSignFor, WeekendRewardTake, BindingGiftTakeReward],
    showAnswerReward,
  ),
  plug() {
    addWelfareTab({
      type: eWelfareType.sign,
      // A function, so the text is read from `Language` when the title is asked for and not when
      // the tab is added.
      title: () => Language.p832,
      isOpen: () => true,
      view: 'WelfareMonthSignInView',
      badge: monthSignInCtrl,
      help: [69],
    });
  },
};
