import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { on } from '#framework/facade/Bodies';
import { tellAnswerReward } from '#kit/UIHelper';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { sevenDayActivityCtrl } from './badges';
import { activityOpen } from './firstDays';
import { SevenDayActivityDyProxy } from './SevenDayActivityDyProxy';

const { SevenDayActivityInfo, SevenDayActivityTaskBc, SevenDayActivityTaskReward } = CmdCode;

/** The server lights the badge; what an answer changes is sooner here. */
const light = (): void => sevenDayActivityCtrl.updateRed(SevenDayActivityDyProxy.re.isReady);

export const sevenDayGoalsFeature: Feature = {
  proxies: [SevenDayActivityDyProxy],
  ways: { [eOpenRefId.sevenDayActivity]: 'SevenDayActivityView' },
  badges: [sevenDayActivityCtrl],
  after: {
    ...on([SevenDayActivityInfo, SevenDayActivityTaskBc], light),
    [SevenDayActivityTaskReward]: (answer) => {
      tellAnswerReward(answer);
      light();
    },
  },
  plug() {
    MainCityIconCustomChecker.add({
      [eOpenRefId.sevenDayActivity]: () => SevenDayActivityDyProxy.re.records.ids.length > 0 && activityOpen(),
    });
  },
};
