import { FightProxy } from '#features/story/battle/FightProxy';
import { FightType } from '#features/story/battle/FightType';
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { climbingCtrl } from './badges';
import { ClimbingProxy } from './ClimbingProxy';

const refreshIcons = (): void => AppFacade.it.tell(NotifyName.MAIN_CITY_REDPOINT_REFRESH);

/** Tower that the player climbs floor by floor. Each floor has rivals to fight, a treasure, or both. */
export const climbingFeature: Feature = {
  proxies: [ClimbingProxy],
  ways: { [eOpenRefId.climbing]: 'ClimbingMainView' },
  badges: [climbingCtrl],
  after: {
    [CmdCode.ClimbingInfo]: refreshIcons,
    [CmdCode.Climbing]: (answer) => {
      refreshIcons();
      const { result: report, reward } = answer;
      if (report) void FightProxy.re.playReport({ type: FightType.climbing, report, answer, reward });
      else showAnswerReward(answer);
    },
  },
  plug() {
    // The city shows the tower's icon until the activity is over or all floors are completed.
    const isLeft = (): boolean => {
      const tower = ClimbingProxy.re.getClimbingVO();
      return tower !== undefined && !tower.activity.isOver && !(tower.isClearance() && tower.isAllTreasureReward());
    };
    MainCityIconCustomChecker.add({ [eOpenRefId.climbing]: isLeft });
  },
};
