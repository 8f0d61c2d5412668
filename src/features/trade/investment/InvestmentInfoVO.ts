import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { getConstantRefNumber } from '#data/ref/constants';
import { Second } from '#framework/constants';
import { eState } from '#framework/enums/investment';
import { longToNumber } from '#framework/util/longToNumber';
import type { MessageBody } from '#protocol/message';
import type {
  CmdInvestmentBaseInfo,
  CmdInvestmentEndingInfo,
  CmdInvestmentHistoryInfo,
  CmdInvestmentInfo,
  CmdInvestmentInjectionInfo,
  CmdInvestmentInvitedPlayer,
  CmdInvestmentWorldInfo,
} from '#protocol/net';
import {
  type InvestmentOrderRef,
  InvestmentOrderRefMgr,
  type InvestmentRef,
  InvestmentRefMgr,
  type InvestmentRewardRef,
  InvestmentRewardRefMgr,
} from './InvestmentRefs';
import { specialReward } from './InvestmentRules';
import { InvestmentUtils } from './InvestmentUtils';

/** Basic data of an investment project that belongs to the player or to another player. */
export class InvestmentBaseInfoVO {
  readonly uniqueId: number;
  /** Identity (social rank) that the owner had when accepting the project. Determines cost and rewards. */
  readonly identityRefId: number;
  /** Id of the project's trade in `InvestmentRef`, such as soap making or glassmaking. */
  readonly investmentRefId: number;
  /** Quality, from 1 to 5. */
  readonly investmentOrder: number;
  readonly state: eState;

  constructor(record: MessageBody<CmdInvestmentBaseInfo> | null | undefined) {
    this.uniqueId = longToNumber(record?.uniqueId);
    this.identityRefId = record?.identityRefId ?? 0;
    this.investmentRefId = record?.investmentRefId ?? 0;
    this.investmentOrder = record?.investmentOrder ?? 1;
    this.state = record?.state ?? eState.notAccepted;
  }

  get ref(): InvestmentRef | null {
    return InvestmentRefMgr.it.getInvestmentRefById(this.investmentRefId);
  }
  get investmentRewardRef(): InvestmentRewardRef | null {
    return InvestmentRewardRefMgr.it.getInvestmentRewardRefById(this.identityRefId);
  }
  get investmentOrderRef(): InvestmentOrderRef | null {
    return InvestmentOrderRefMgr.it.getInvestmentOrderRefById(this.investmentRefId, this.investmentOrder);
  }

  /** Additional reward for listing the project on the market, such as gold or renown. Depends on the trade. */
  get characteristicReward(): ItemVO[] {
    const { ref, investmentRewardRef: rewards } = this;
    return ref && rewards
      ? ItemUtils.design2itemList(specialReward(rewards, ref.specialIndex, this.investmentOrder))
      : [];
  }
  /** Rewards that the owner gets when the project is listed on the market, except for random rewards. */
  get rewards(): ItemVO[] {
    const listing = InvestmentUtils.getItemReward(this.investmentRewardRef?.reward, this.investmentOrder);
    return [...listing, ...this.characteristicReward];
  }
  /** Cost of a single payment. A project takes several payments. */
  get onceCost(): ItemVO {
    return ItemUtils.design2itemList(this.investmentRewardRef?.onceCost)[0] ?? new ItemVO();
  }
  /** Total cost if the player makes all payments at once. */
  get wholeCost(): ItemVO {
    const { itemRefId, count } = this.onceCost;
    return new ItemVO(itemRefId, count * (this.ref?.times ?? 1));
  }
  /** Reward that the player gets for each payment. */
  get onceReward(): ItemVO[] {
    return InvestmentUtils.getItemReward(this.investmentRewardRef?.onceReward, this.investmentOrder);
  }
}

/** Payments ("injections") that the player has made for a project so far. */
export class InvestmentInjectionInfoVO {
  readonly itemVO: ItemVO | null;
  readonly injectionTimes: number;
  autoFlag: boolean;

  constructor(record?: MessageBody<CmdInvestmentInjectionInfo> | null) {
    this.itemVO = record?.injectionProcess ? new ItemVO().server2client(record.injectionProcess) : null;
    this.injectionTimes = record?.injectionTimes ?? 0;
    this.autoFlag = record?.autoFlag ?? false;
  }

  get countNum(): number {
    return this.itemVO?.count ?? 0;
  }
}

/**
 * Groups to which a finished project was offered for a joint market listing, and the server times in milliseconds from
 * which each offer can be repeated.
 */
export class InvestmentEndingInfoVO {
  readonly worldFlag: boolean;
  readonly nextSendToWorldTime: number;
  readonly guildFlag: boolean;
  readonly nextSendToGuildTime: number;
  /** Friends who were invited to a joint market listing, each with the time until which the friend can answer. */
  Infos: readonly MessageBody<CmdInvestmentInvitedPlayer>[];

  constructor(record?: MessageBody<CmdInvestmentEndingInfo> | null) {
    this.worldFlag = record?.worldFlag ?? false;
    this.nextSendToWorldTime = longToNumber(record?.nextSendToWorldTime);
    this.guildFlag = record?.guildFlag ?? false;
    this.nextSendToGuildTime = longToNumber(record?.nextSendToGuildTime);
    this.Infos = record?.nextSendToPlayerInfos ?? [];
  }

  /** Time until which an invited friend can answer; 0 without an invitation. */
  invitedUntil(playerId: number): number {
    return longToNumber(this.Infos.find((one) => one.playerId === playerId)?.nextSendToPlayerTime);
  }
}

/** Investment project of the player. Other players' projects are `InvestmentWorldInfoVO` objects. */
export class InvestmentInfoVO {
  baseInfo: InvestmentBaseInfoVO;
  readonly injectionInfo: InvestmentInjectionInfoVO;
  endingInfo: InvestmentEndingInfoVO;

  constructor(record: MessageBody<CmdInvestmentInfo>) {
    this.baseInfo = new InvestmentBaseInfoVO(record.baseInfo);
    this.injectionInfo = new InvestmentInjectionInfoVO(record.injectionInfo);
    this.endingInfo = new InvestmentEndingInfoVO(record.endingInfo);
  }

  get uniqueId(): number {
    return this.baseInfo.uniqueId;
  }
}

/** Another player's project, offered for a joint market listing. Own projects are `InvestmentInfoVO` objects. */
export class InvestmentWorldInfoVO {
  readonly playerId: number;
  readonly nickname: string;
  /** 0 if the owner has no guild. */
  readonly guildId: number;
  readonly friend: boolean;
  readonly baseInfo: InvestmentBaseInfoVO;
  /** Id of the robot that owns the project; 0 if a player or bot owns it. Unlike bots, robots have no profile. */
  readonly robotRefId: number;
  readonly invitedTime: number;

  constructor(record: MessageBody<CmdInvestmentWorldInfo>) {
    this.playerId = record.playerId ?? 0;
    this.nickname = record.nickname ?? '';
    this.guildId = longToNumber(record.guildId);
    this.friend = record.friend ?? false;
    this.baseInfo = new InvestmentBaseInfoVO(record.baseInfo);
    this.robotRefId = record.robotRefId ?? 0;
    this.invitedTime = longToNumber(record.invitedTime);
  }

  get uniqueId(): number {
    return this.baseInfo.uniqueId;
  }
  /** Time until which the player can accept a personal invitation. Meaningless for offers to the server or guild. */
  get openUntil(): number {
    return this.invitedTime + getConstantRefNumber('sendPersonalCD') * Second;
  }
}

/** Whether the player has unlocked a trade, such as soap making, and how many of its projects were listed. */
export class InvestmentHistoryInfoVO {
  readonly investmentRefId: number;
  readonly unlocked: boolean;
  /** Number of this trade's projects that the player has listed on the market. */
  readonly count: number;
  readonly progress: number;

  constructor(record: MessageBody<CmdInvestmentHistoryInfo>) {
    this.investmentRefId = record.investmentRefId ?? 0;
    this.unlocked = record.unlocked ?? false;
    this.count = record.count ?? 0;
    this.progress = longToNumber(record.progress);
  }

  get ref(): InvestmentRef | null {
    return InvestmentRefMgr.it.getInvestmentRefById(this.investmentRefId);
  }
}
