import { Minute } from '#framework/constants';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { CmdFriendBaseVO, CmdObservatoryFeastInfo } from '#protocol/net';
import type { ObservatoryConfig } from './ObservatoryRefMgr';

/** Feast that a player holds in an observatory. Each guest can take a gift. */
export class ObservatoryFeastVO {
  playerId = 0;
  /** Number of gifts that guests have taken. */
  giftCount = 0;
  openTime = 0;
  lastSendInvitedTime = 0;
  /** Whether the player can still take a gift at this feast. */
  canReward = false;
  /** The host's outfit. */
  clothingRefIds: readonly number[] = [];
  playerDesc: CmdFriendBaseVO | null = null;

  constructor(
    readonly activityId: string,
    private readonly config: ObservatoryConfig,
  ) {}

  /** Updates this object instead of replacing it, because an open view keeps a reference to it. */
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
