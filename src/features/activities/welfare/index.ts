/*
 * Registers the welfare view with the game: how it is opened, which requests are sent at login,
 * which badges it has and which tabs it starts with. Server answers to the listed claim commands
 * are passed to `showAnswerReward`. The two invitation dialogs can appear as popups or when their
 * feature opens during play, and both routes go through `invite`, which checks that the feature is
 * open.
 */
import { GlobalData } from '#data/player/GlobalData';
import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eSystemType } from '#framework/enums/eSystemType';
import { onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { whenOnStreet } from '#platform/notice/whenOnStreet';
import { CmdCode } from '#protocol/codes';
import { giftExpressCtrl, monthSignInCtrl, weekendRewardCtrl } from './badges';
import { WelfareProxy } from './WelfareProxy';
import { addWelfareTab, eWelfareType } from './welfareTabs';

const { BigFourTalentExchange, MonthSignIn, GlobalTalentSignFor, WeekendRewardTake, BindingGiftTakeReward } = CmdCode;

/**
 * Dialogs that invite the player to follow the game on social media or to subscribe to its news, by id of the game
 * feature.
 */
const INVITATIONS = {
  [eOpenRefId.WeiBoPush]: 'WelfareWeiBoPushDialog',
  [eOpenRefId.WeiXinPush]: 'WelfareWeiXinPushDialog',
} as const;

/**
 * Does nothing if the feature isn't open, so callers only need to check their own conditions, such
 * as the first login of the day.
 */
function invite(fn: keyof typeof INVITATIONS): void {
  if (OpenMgr.checkOpenId(fn)) ViewMgr.it.push(INVITATIONS[fn]);
}

/** View with free gifts: monthly sign-in, gifts at certain hours, and weekend gifts. Other features add tabs. */
export const welfareFeature: Feature = {
  proxies: [WelfareProxy],
  ways: {
    [eOpenRefId.welfare]: 'WelfareDialog',
    // The argument is the type of the tab to select. The plain `welfare` entry passes none, so the
    // dialog selects the first tab with a lit badge, or else the first tab.
    [eOpenRefId.giftExpress]: () => ViewMgr.it.push('WelfareDialog', [eWelfareType.gift]),
    [eOpenRefId.weekendReward]: () => ViewMgr.it.push('WelfareDialog', [eWelfareType.weekendReward]),
  },
  badges: [monthSignInCtrl, giftExpressCtrl, weekendRewardCtrl],
  login: {
    [CmdCode.GlobalTalentSignForInfo]: { send: () => WelfareProxy.re.sendGlobalTalentSignForInfo() },
    [CmdCode.WeekendRewardInfo]: { send: () => WelfareProxy.re.requestWeekendRewardInfo() },
    [CmdCode.MonthSignInInfo]: { send: () => WelfareProxy.re.sendMonthSignInInfo() },
  },
  popups: {
    // `invite` runs only if the player's flag is set; otherwise the expression ends at the flag
    // and nothing is shown.
    weiBo: () => GlobalData.player.vo.showWeibo && invite(eOpenRefId.WeiBoPush),
    weiXin: () => GlobalData.player.vo.todayFirstLogin && invite(eOpenRefId.WeiXinPush),
  },
  after: {
    ...onAny(
      [BigFourTalentExchange, MonthSignIn, GlobalTalentSignFor, WeekendRewardTake, BindingGiftTakeReward],
      showAnswerReward,
    ),
    // Handles features that open while the player is already in the game. `opened` may contain
    // both ids, and each one gets its own invitation. The check in `invite` is made when the
    // callback runs, not when it is handed over.
    [NotifyName.FUC_OPEN_NEW]: (opened) => {
      for (const fn of [eOpenRefId.WeiBoPush, eOpenRefId.WeiXinPush] as const)
        if (opened.includes(fn)) whenOnStreet(() => invite(fn), INVITATIONS[fn]);
    },
  },
  // Adds the tabs that belong to this feature. Each `view` is the name under which `WelfareDialog`
  // creates the page, so it must match the view's name exactly.
  plug() {
    addWelfareTab({
      type: eWelfareType.sign,
      // Titles are functions, so the text is read when the dialog draws the tab and not while the
      // feature is being plugged in.
      title: () => Language.p832,
      isOpen: () => true,
      view: 'WelfareMonthSignInView',
      badge: monthSignInCtrl,
      help: [69],
    });
    // The badge is the same object as in `badges` above, so the tab and the entry to the feature
    // show the same state.
    addWelfareTab({
      type: eWelfareType.weekendReward,
      title: () => Language.p838,
      isOpen: () => OpenMgr.checkOpenId(eOpenRefId.weekendReward),
      view: 'WelfareWeekendView',
      badge: weekendRewardCtrl,
    });
    addWelfareTab({
      type: eWelfareType.gift,
      title: () => Language.p839,
      isOpen: () => OpenMgr.checkOpenId(eOpenRefId.giftExpress),
      view: 'WelfareGiftExpressView',
      badge: giftExpressCtrl,
      help: [70, eSystemType.giftExpress],
    });
    addWelfareTab({
      type: eWelfareType.WeiXinPush,
      // The title is the feature's name from its table, or empty if the table has no row for it.
      title: () => FunctionOpenRefMgr.it.getFunctionOpenRefById(eOpenRefId.WeiXinPush)?.name ?? '',
      isOpen: () => OpenMgr.checkOpenId(eOpenRefId.WeiXinPush),
      view: 'WelfarePushView',
    });
  },
};
