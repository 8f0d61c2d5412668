import { Minute } from '#framework/constants';
import { TimerUtils } from '#framework/util/TimerUtils';
import { sampleBots } from '#kit/sampleBots';
import { CmdFriendBaseVO, CmdItemVO, CmdObservatoryFeastInfo, CmdObservatoryStageQuickReward } from '#protocol/net';
import { ObservatoryProxy } from './ObservatoryProxy';
import { AstrologyOutcome } from './ObservatoryRules';
import type { ObservatoryVO } from './ObservatoryVO';

const CHOICE = '1#2#1';
const [STAR, DIAMONDS] = [212521, 100002];

/**
 * Returns the first running observatory and marks it as current. In the game, the observatory's main view does that.
 */
function enter(): ObservatoryVO {
  const record = ObservatoryProxy.re.records.get()!;
  ObservatoryProxy.re.curActivityId = record.activityId;
  return record;
}
const id = (): string => enter().activityId;

const feast = (record: ObservatoryVO) =>
  record.setFeast(
    new CmdObservatoryFeastInfo({
      playerId: sampleBots.firstId,
      giftCount: 6,
      canReward: true,
      activityId: record.activityId,
      openTime: BigInt(Math.floor(TimerUtils.serverTime) - 5 * Minute),
      clothingRefIds: [501152, 506152, 508152, 509152, 512152],
      playerDesc: new CmdFriendBaseVO({ playerId: sampleBots.firstId, nickname: sampleBots.names[0] }),
    }),
  );

const tries = () =>
  [1, 2, 3].map(
    (count) =>
      new CmdObservatoryStageQuickReward({
        count,
        reward: [STAR, DIAMONDS].map((itemRefId) => new CmdItemVO({ itemRefId, count: 5n })),
      }),
  );

export const sampleViewArguments = {
  ObservatoryMain: id,
  ObservatoryWelfare: id,
  ObservatorySeek: id,
  ObservatoryLevelDetails: () => {
    const record = enter();
    return [record.refMgr.getStageRefs()[1]!, record.activityId] as const;
  },
  ObservatoryAutoReward: () => {
    enter();
    return tries();
  },
  AstrologyMain: id,
  AstrologySelect: () => {
    const record = enter();
    return [record.refMgr.getAstrologyGuestRef(1)!, record.activityId] as const;
  },
  AstrologyAni: () => {
    enter();
    return CHOICE;
  },
  AstrologyResult: () => {
    enter();
    return CHOICE;
  },
  AstrologyFeedback: () => {
    enter();
    return [1, AstrologyOutcome.good] as const;
  },
  AstrologyGetBuff: () => 250,
  ObservatoryBuilding: () => {
    const record = enter();
    feast(record);
    return record.activityId;
  },
  ObservatoryFeast: () => feast(enter()),
  ObservatoryShop: id,
  ObservatoryGift: id,
};
