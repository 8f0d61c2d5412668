import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { onAny } from '#framework/facade/EventMap';
import { showAnswerRewardTips } from '#kit/UIHelper';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { sevenDayActivityCtrl } from './badges';
import { activityOpen } from './firstDays';
import { SevenDayActivityDyProxy } from './SevenDayActivityDyProxy';

const { ItemBc, SevenDayActivityInfo, SevenDayActivityTaskBc, SevenDayActivityTaskReward } = CmdCode;

const { SEVEN_DAY_ACTIVITY_SCORE } = eCURRENCY_INITIAL_TYPE;

/** Updates the badge right after a response, without waiting for the server's broadcast. */
const updateBadge = (): void => sevenDayActivityCtrl.updateRed(SevenDayActivityDyProxy.re.isReady);

/** Tasks and packs for a player's first seven days. Both bring points, which unlock further rewards. */
export const sevenDayGoalsFeature: Feature = {
  proxies: [SevenDayActivityDyProxy],
  ways: { [eOpenRefId.sevenDayActivity]: 'SevenDayActivityView' },
  badges: [sevenDayActivityCtrl],
  after: {
    ...onAny([SevenDayActivityInfo, SevenDayActivityTaskBc], updateBadge),
    // Update the badge when the number of points changes: points can also arrive by in-game mail.
    [ItemBc]: (itemIds) => {
      if (itemIds.includes(SEVEN_DAY_ACTIVITY_SCORE)) updateBadge();
    },
    [SevenDayActivityTaskReward]: (answer) => {
      showAnswerRewardTips(answer);
      updateBadge();
    },
  },
  plug() {
    MainCityIconCustomChecker.add({
      [eOpenRefId.sevenDayActivity]: () => SevenDayActivityDyProxy.re.records.ids.length > 0 && activityOpen(),
    });
  },
};
