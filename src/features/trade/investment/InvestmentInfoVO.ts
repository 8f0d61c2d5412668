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

/** Basic data of an investment project, either the player's own or another player's. */
export class InvestmentBaseInfoVO {
  readonly uniqueId: number;
  /** Grade of the owner when the project was accepted. It determines cost and rewards. */
  readonly identityRefId: number;
  /** Trade, such as soap or glass: id in `InvestmentRef`. */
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

  /** Additional reward that depends on the trade, such as gold or renown. */
  get characteristicReward(): ItemVO[] {
    const { ref, investmentRewardRef: rewards } = this;
    return ref && rewards
      ? ItemUtils.design2itemList(specialReward(rewards, ref.specialIndex, this.investmentOrder))
      : [];
  }
  /** Rewards for the owner when the project is listed. Random ones are left out. */
  get rewards(): ItemVO[] {
    const listing = InvestmentUtils.getItemReward(this.investmentRewardRef?.reward, this.investmentOrder);
    return [...listing, ...this.characteristicReward];
  }
  /** Cost of one payment. */
  get onceCost(): ItemVO {
    return ItemUtils.design2itemList(this.investmentRewardRef?.onceCost)[0] ?? new ItemVO();
  }
  /** Cost of all payments together. */
  get wholeCost(): ItemVO {
    const { itemRefId, count } = this.onceCost;
    return new ItemVO(itemRefId, count * (this.ref?.times ?? 1));
  }
  /** Reward for one payment. */
  get onceReward(): ItemVO[] {
    return InvestmentUtils.getItemReward(this.investmentRewardRef?.onceReward, this.investmentOrder);
  }
}

/** Payments made for a project. */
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

/** Offers of a finished project to the server, the guild and friends. Times are in server time. */
export class InvestmentEndingInfoVO {
  readonly worldFlag: boolean;
  readonly nextSendToWorldTime: number;
  readonly guildFlag: boolean;
  readonly nextSendToGuildTime: number;
  /** Invited friends, and until when each of them can answer. */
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

/** One of the player's own projects. */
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

/** Another player's project, which can be listed together with one of the player's own. */
export class InvestmentWorldInfoVO {
  readonly playerId: number;
  readonly nickname: string;
  /** 0 if the owner has no guild. */
  readonly guildId: number;
  readonly friend: boolean;
  readonly baseInfo: InvestmentBaseInfoVO;
  /** 0 for owners with a profile that can be opened. */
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
  /** Time until which the player can answer, if this is a personal invitation. */
  get openUntil(): number {
    return this.invitedTime + getConstantRefNumber('sendPersonalCD') * Second;
  }
}

/** The player's progress in a trade. */
export class InvestmentHistoryInfoVO {
  readonly investmentRefId: number;
  readonly unlocked: boolean;
  /** Number of projects that the player has listed. */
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
