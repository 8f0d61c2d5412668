import { Minute } from '#framework/constants';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { CmdFriendBaseVO, CmdObservatoryFeastInfo } from '#protocol/net';
import type { ObservatoryConfig } from './ObservatoryRefMgr';

/** A feast that somebody holds for whoever comes. */
export class ObservatoryFeastVO {
  playerId = 0;
  /** Gifts that guests have taken. */
  giftCount = 0;
  openTime = 0;
  lastSendInvitedTime = 0;
  /** There is one for her. */
  canReward = false;
  /** What the host wore when it began. */
  clothingRefIds: readonly number[] = [];
  playerDesc: CmdFriendBaseVO | null = null;

  constructor(
    readonly activityId: string,
    private readonly config: ObservatoryConfig,
  ) {}

  /** Whoever looks at the feast keeps this record. */
  setData(info: CmdObservatoryFeastInfo): void {
    this.playerId = info.playerId;
    this.giftCount = info.giftCount;
    this.openTime = longToNumber(info.openTime);
    this.lastSendInvitedTime = longToNumber(info.lastSendInvitedTime);
    this.canReward = info.canReward;
    this.clothingRefIds = info.clothingRefIds;
    this.playerDesc = info.playerDesc;
  }

  getEndTime = (): number => this.openTime + this.config.duration * Minute;
  isOpening = (): boolean => TimerUtils.serverTime < this.getEndTime();
  getSurplusGift = (): number => Math.max(0, this.config.giftCount - this.giftCount);
  getNextInvitation = (): number => this.lastSendInvitedTime + this.config.inviteCd * Minute;
}
