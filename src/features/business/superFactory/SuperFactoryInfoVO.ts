import { ItemVO } from '#data/item/ItemVO';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { Second } from '#framework/constants';
import { longToNumber } from '#framework/util/longToNumber';
import type { MessageBody } from '#protocol/message';
import {
  type CmdSuperFactoryInfo,
  type CmdSuperFactoryPlayerInfo,
  type CmdSuperFactoryPlunderInfo,
  type CmdSuperFactoryPlunderTalent,
  SuperFactoryState,
} from '#protocol/net';
import {
  type SuperFactoryPlunderRewardRef,
  SuperFactoryPlunderRewardRefMgr,
  type SuperFactoryRef,
  SuperFactoryRefMgr,
  type SuperFactoryRewardRef,
  SuperFactoryRewardRefMgr,
} from './SuperFactoryRefs';
import { raidYield, topTeamPower } from './SuperFactoryRules';
import { SuperFactoryUtil } from './SuperFactoryUtil';

/** State of one of the player's factories. */
export class SuperFactoryInfoVO {
  readonly refId: number;
  /** Server time when the production started, in milliseconds; 0 while the factory is idle. */
  readonly startTime: number;
  readonly talentRefId: readonly number[];
  readonly plunderedCount: number;
  readonly productId: number;
  readonly state: SuperFactoryState;
  readonly level: number;
  /** Names of the players who raided this production. */
  readonly plunderName: readonly string[];

  constructor(record: MessageBody<CmdSuperFactoryInfo>) {
    this.refId = record.refId ?? 0;
    this.startTime = longToNumber(record.startTime);
    this.talentRefId = record.talentRefId ?? [];
    this.plunderedCount = record.plunderedCount ?? 0;
    this.productId = record.productId ?? 0;
    this.state = record.state ?? SuperFactoryState.free;
    this.level = record.level ?? 1;
    this.plunderName = record.plunderName ?? [];
  }

  get ref(): SuperFactoryRef | null {
    return SuperFactoryRefMgr.it.getSuperFactoryRefById(this.refId);
  }
  get rewardRef(): SuperFactoryRewardRef | undefined {
    return SuperFactoryUtil.getSuperFactoryReward(this.level, this.productId);
  }
  /** Server time when the production ends, in milliseconds; 0 while the factory is idle. */
  get lastTime(): number {
    const { rewardRef } = this;
    return rewardRef ? this.startTime + Second * rewardRef.time : 0;
  }
}

/** Another player, whose factory production can be raided. */
export class SuperFactoryPlunderInfoVO {
  readonly playerInfo: MessageBody<CmdSuperFactoryPlayerInfo>;
  readonly power: number;
  readonly endTime: number;
  readonly talents: readonly MessageBody<CmdSuperFactoryPlunderTalent>[];
  readonly rewardRefId: number;
  plunderedCount: number;

  constructor(record: MessageBody<CmdSuperFactoryPlunderInfo>) {
    this.playerInfo = record.playerInfo ?? {};
    this.power = longToNumber(record.power);
    this.endTime = longToNumber(record.endTime) * Second;
    this.talents = record.talents ?? [];
    this.rewardRefId = record.rewardRefId ?? 0;
    this.plunderedCount = record.plunderedCount ?? 0;
  }

  get playerId(): number {
    return this.playerInfo.playerId ?? 0;
  }
  get name(): string {
    return this.playerInfo.nickname ?? '';
  }

  /** Difficulty tier of a raid on this player. The tier also sets the share of goods to win. */
  superFactoryPlunderRewardRef(): SuperFactoryPlunderRewardRef {
    const own = topTeamPower(TalentProxy.re.getTalentRefIds().map((id) => FightUtil.getTalentPower(id)));
    return SuperFactoryPlunderRewardRefMgr.it.getSuperFactoryPlunder((this.power / own) * 10_000);
  }

  /** Goods that a raid on this player wins. The number isn't rounded: round it down, as the server does. */
  reward(): ItemVO[] {
    const row = SuperFactoryRewardRefMgr.it.getSuperFactoryRewardRefById(this.rewardRefId);
    const { plunderRewardExt } = this.superFactoryPlunderRewardRef();
    return row ? [new ItemVO(row.product, raidYield(row.resources, plunderRewardExt))] : [];
  }
}
