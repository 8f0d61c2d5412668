import { fightSources } from '#features/partners/fight/fightSources';
import { mainlineHooks } from '#features/story/mainline/hooks';
import { eMonthCardType } from '#framework/enums/activities';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { kitHooks } from '#kit/hooks';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { ActivityProxy } from './ActivityProxy';
import { monthCardCtrl } from './badges';
import { MonthlyCardRefMgr } from './MonthCardRefs';
import { onPassLevel, pushMonthCardLogin } from './offers';
import { monthCardWays } from './ways';

/** Month cards and permanent cards, which bring daily rewards and raise the income of shops. */
export const monthCardFeature: Feature = {
  proxies: [ActivityProxy],
  ways: monthCardWays,
  badges: [monthCardCtrl],
  login: { [CmdCode.MonthlyCardInfo]: { send: () => ActivityProxy.re.sendMonthlyCardInfo() } },
  popups: { monthCard: pushMonthCardLogin },
  after: {
    [CmdCode.MonthlyCardBc](message) {
      showAnswerReward(message);
      AppFacade.it.eventAll(NotifyName.MAIN_CITY_UPDATE_ICON);
    },
    [CmdCode.MonthlyCardDailyReward]: showAnswerReward,
    [CmdCode.MonthlyCardMainlineCulReward]: showAnswerReward,
    [NotifyName.MAINLINE_ON_PASS_LEVEL]: ([, stageRefId]) => void onPassLevel(stageRefId),
  },
  plug() {
    fightSources.income.push({ label: 'monthCards', ratio: () => ActivityProxy.re.getMonthCardMakeMoneyEffect() });
    mainlineHooks.priceChange = () => ActivityProxy.re.storyChange(eMonthCardType.silver);
    kitHooks.monthCard = (card) => MonthlyCardRefMgr.it.getMonthlyCardRefById(card);
  },
};
