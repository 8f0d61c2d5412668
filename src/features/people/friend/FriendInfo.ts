import { wornPersonalityId } from '#data/player/PlayerData';
import { GameLog } from '#framework/log/loggers';
import { longToNumber } from '#framework/util/longToNumber';
import {
  CmdFriendBaseVO,
  CmdFriendInfoVO,
  CmdFriendRecommendVO,
  type CmdPlayerPersonality,
  CmdPlayerPersonalityType,
} from '#protocol/net';

type Source = CmdFriendBaseVO | CmdFriendInfoVO | CmdFriendRecommendVO;

/** A player in a list: friends, blocked players, applicants, suggestions or search results. */
export class FriendInfo {
  canSendGift = false;
  /** Whether the player can collect a gift that this friend has sent. */
  canRewardGift = false;
  isLikeMe = false;
  hadApplied = false;
  readonly canHelpClean = false;
  /**
   * Red packets that the player has sent to this friend as spokesman (leader of the wealth ranking): `rpRecord` is
   * their number, and `rpIsSend` is true if the player sent a packet today.
   */
  rpRecord = 0;
  rpIsSend = false;
  private points = 0;

  private constructor(private readonly base: CmdFriendBaseVO) {}

  static parse(record: Source): FriendInfo {
    if (record instanceof CmdFriendBaseVO) return new FriendInfo(record);
    const friend = new FriendInfo(record.baseInfo ?? new CmdFriendBaseVO());
    if (record instanceof CmdFriendInfoVO) {
      friend.canSendGift = record.canSendGift;
      friend.canRewardGift = record.canRewardGift;
      friend.isLikeMe = record.isLike;
      friend.friendValue = longToNumber(record.friendValue);
    } else if (record instanceof CmdFriendRecommendVO) friend.hadApplied = record.hadApplied;
    else GameLog.error('请在FriendInfo类parse方法增加vo类型');
    return friend;
  }

  /** Friendship points, which never decrease. Setting them to 0 has no effect. */
  get friendValue(): number {
    return this.points;
  }
  set friendValue(value: number) {
    if (value) this.points = value;
  }

  get playerId(): number {
    return this.base.playerId;
  }
  get nickname(): string {
    return this.base.nickname;
  }
  get level(): number {
    return this.base.level;
  }
  get vipLevel(): number {
    return this.base.vipLevel;
  }
  get identityId(): number {
    return this.base.identityRefId;
  }
  get power(): number {
    return longToNumber(this.base.power);
  }
  get personality(): readonly CmdPlayerPersonality[] {
    return this.base.playerPersonality;
  }
  get avatarRefId(): number {
    return wornPersonalityId(this.personality, CmdPlayerPersonalityType.avatar);
  }
  get isOnline(): boolean {
    return this.base.online;
  }
  get offlineTime(): number {
    return longToNumber(this.base.offlineTime);
  }
  get visitTime(): number {
    return longToNumber(this.base.visitTime);
  }
  get isManorOpen(): boolean {
    return this.base.manorOpen;
  }
  get guildId(): number {
    return longToNumber(this.base.guildId);
  }
  get guildName(): string {
    return this.base.guildName;
  }
}
