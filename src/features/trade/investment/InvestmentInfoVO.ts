import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { getConstantRefNumber } from '#data/ref/constants';
import { Second } from '#framework/constants';
import { eState } from '#framework/enums/investment';
import { longToNumber } from '#framework/util/longToNumber';
import type { Body } from '#protocol/message';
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

/** A project, whoever owns it. */
export class InvestmentBaseInfoVO {
  readonly uniqueId: number;
  /** The grade of its owner: it says what the project costs and brings. */
  readonly identityRefId: number;
  /** Its trade. */
  readonly investmentRefId: number;
  /** From 1 to 5. */
  readonly investmentOrder: number;
  readonly state: eState;

  constructor(record: Body<CmdInvestmentBaseInfo> | null | undefined) {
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

  /** What its trade is known for. */
  get characteristicReward(): ItemVO[] {
    const { ref, investmentRewardRef: rewards } = this;
    return ref && rewards
      ? ItemUtils.design2itemList(specialReward(rewards, ref.specialIndex, this.investmentOrder))
      : [];
  }
  /** All that its owner gets when it is listed. */
  get rewards(): ItemVO[] {
    const listing = InvestmentUtils.getItemReward(this.investmentRewardRef?.reward, this.investmentOrder);
    return [...listing, ...this.characteristicReward];
  }
  /** What each payment costs. */
  get onceCost(): ItemVO {
    return ItemUtils.design2itemList(this.investmentRewardRef?.onceCost)[0] ?? new ItemVO();
  }
  /** What it costs to finish it at once. */
  get wholeCost(): ItemVO {
    const { itemRefId, count } = this.onceCost;
    return new ItemVO(itemRefId, count * (this.ref?.times ?? 1));
  }
  /** What each payment brings. */
  get onceReward(): ItemVO[] {
    return InvestmentUtils.getItemReward(this.investmentRewardRef?.onceReward, this.investmentOrder);
  }
}

/** How much of a project is paid. */
export class InvestmentInjectionInfoVO {
  readonly itemVO: ItemVO | null;
  readonly injectionTimes: number;
  autoFlag: boolean;

  constructor(record?: Body<CmdInvestmentInjectionInfo> | null) {
    this.itemVO = record?.injectionProcess ? new ItemVO().server2client(record.injectionProcess) : null;
    this.injectionTimes = record?.injectionTimes ?? 0;
    this.autoFlag = record?.autoFlag ?? false;
  }

  get countNum(): number {
    return this.itemVO?.count ?? 0;
  }
}

/** To whom a finished project is offered. Times are the server's. */
export class InvestmentEndingInfoVO {
  readonly worldFlag: boolean;
  readonly nextSendToWorldTime: number;
  readonly guildFlag: boolean;
  readonly nextSendToGuildTime: number;
  /** Friends whom she asked, and until when each can answer. */
  Infos: readonly Body<CmdInvestmentInvitedPlayer>[];

  constructor(record?: Body<CmdInvestmentEndingInfo> | null) {
    this.worldFlag = record?.worldFlag ?? false;
    this.nextSendToWorldTime = longToNumber(record?.nextSendToWorldTime);
    this.guildFlag = record?.guildFlag ?? false;
    this.nextSendToGuildTime = longToNumber(record?.nextSendToGuildTime);
    this.Infos = record?.nextSendToPlayerInfos ?? [];
  }

  /** Until when somebody can answer; 0 when she wasn't asked. */
  invitedUntil(playerId: number): number {
    return longToNumber(this.Infos.find((one) => one.playerId === playerId)?.nextSendToPlayerTime);
  }
}

/** One of the player's own projects. */
export class InvestmentInfoVO {
  baseInfo: InvestmentBaseInfoVO;
  readonly injectionInfo: InvestmentInjectionInfoVO;
  endingInfo: InvestmentEndingInfoVO;

  constructor(record: Body<CmdInvestmentInfo>) {
    this.baseInfo = new InvestmentBaseInfoVO(record.baseInfo);
    this.injectionInfo = new InvestmentInjectionInfoVO(record.injectionInfo);
    this.endingInfo = new InvestmentEndingInfoVO(record.endingInfo);
  }

  get uniqueId(): number {
    return this.baseInfo.uniqueId;
  }
}

/** Somebody else's project, which can be listed together with one of hers. */
export class InvestmentWorldInfoVO {
  readonly playerId: number;
  readonly nickname: string;
  /** 0 for none. */
  readonly guildId: number;
  readonly friend: boolean;
  readonly baseInfo: InvestmentBaseInfoVO;
  /** 0 for everybody who has a card. */
  readonly robotRefId: number;
  readonly invitedTime: number;

  constructor(record: Body<CmdInvestmentWorldInfo>) {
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
  /** Until when she can answer, if it is offered to her alone. */
  get openUntil(): number {
    return this.invitedTime + getConstantRefNumber('sendPersonalCD') * Second;
  }
}

/** What the player did in a trade so far. */
export class InvestmentHistoryInfoVO {
  readonly investmentRefId: number;
  readonly unlocked: boolean;
  /** Projects that she listed. */
  readonly count: number;
  readonly progress: number;

  constructor(record: Body<CmdInvestmentHistoryInfo>) {
    this.investmentRefId = record.investmentRefId ?? 0;
    this.unlocked = record.unlocked ?? false;
    this.count = record.count ?? 0;
    this.progress = longToNumber(record.progress);
  }

  get ref(): InvestmentRef | null {
    return InvestmentRefMgr.it.getInvestmentRefById(this.investmentRefId);
  }
}
