import { Minute } from '#framework/constants';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdPlayerPersonalityType, SuperFactoryState } from '#protocol/net';
import { SuperFactoryInfoVO, SuperFactoryPlunderInfoVO } from './SuperFactoryInfoVO';
import { padTeam } from './SuperFactoryRules';

const BRICKS = 200002;

/** Sample of a production that is half done and was raided twice. */
const runningFactory = (): SuperFactoryInfoVO =>
  new SuperFactoryInfoVO({
    refId: 1,
    level: 1,
    state: SuperFactoryState.producing,
    startTime: TimerUtils.serverTime - 60 * Minute,
    productId: BRICKS,
    talentRefId: [101, 102, 103, 104, 105],
    plunderedCount: 2,
    plunderName: ['沈知意', '林清欢'],
  });

const raidTarget = (): SuperFactoryPlunderInfoVO =>
  new SuperFactoryPlunderInfoVO({
    playerInfo: {
      playerId: 1_001_005,
      nickname: '沈知意',
      playerPersonality: [{ type: CmdPlayerPersonalityType.avatar, refId: 110002 }],
    },
    power: 68_000,
    endTime: TimerUtils.timestampToSec(TimerUtils.serverTime + 40 * Minute),
    talents: [101, 102, 103, 104, 105].map((talentRefId) => ({ talentRefId, order: 0 })),
    rewardRefId: 1,
    plunderedCount: 1,
  });

export const sampleViewArguments = {
  SuperFactoryProductionDialog: () => [new SuperFactoryInfoVO({ refId: 1 })] as const,
  SuperFactoryDispatchDialog: () => [padTeam(), () => {}] as const,
  SuperFactoryAlertDialog: () => [runningFactory()] as const,
  SuperFactoryPlunderInfoDialog: () => [runningFactory()] as const,
  SuperFactoryPlunderDialog: () => [raidTarget(), 1] as const,
  SuperFactoryPlunderDispatchDialog: () => [padTeam(), () => {}] as const,
};
