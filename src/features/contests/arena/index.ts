import { FightProxy } from '#features/story/battle/FightProxy';
import { FightType } from '#features/story/battle/FightType';
import { resultViews } from '#features/story/battle/results';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { ArenaProxy } from './ArenaProxy';
import { arenaCtrl } from './badges';

/** Arena, where partners fight other players' teams for ranks. Better ranks pay more coins per hour. */
export const arenaFeature: Feature = {
  proxies: [ArenaProxy],
  ways: { [eOpenRefId.arena]: 'ArenaMainDialog' },
  badges: [arenaCtrl],
  after: {
    async [CmdCode.ArenaChallenge](answer) {
      const { result, rank } = answer;
      await FightProxy.re.playReport({ type: FightType.land, report: result, answer, reward: rank?.reward });
      // Fetch new opponents, unless the player logged out during the battle: `curRefId` is 0 then.
      const { curRefId, sendArenaMatch } = ArenaProxy.re;
      if (curRefId > 0) void sendArenaMatch(curRefId, true);
    },
    [CmdCode.ArenaFastChallenge]: (answer) => ViewMgr.it.push('ArenaFastRewardDialog', [answer]),
    [CmdCode.ArenaTakeReward]: showAnswerReward,
  },
  refused: {
    // After a refused challenge, refresh the opponents: their ranks may have changed.
    [CmdCode.ArenaChallenge]: () => ArenaProxy.re.askForOpponents(),
    [CmdCode.ArenaFastChallenge]: () => ArenaProxy.re.askForOpponents(),
  },
  plug() {
    resultViews.set(FightType.land, (_, isWon) => (isWon ? 'ArenaSucDialog' : 'ArenaLoseDialog'));
  },
};
