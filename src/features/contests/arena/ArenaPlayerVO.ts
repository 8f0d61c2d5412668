import { personalityId } from '#data/player/PlayerData';
import { longToNumber } from '#framework/util/longToNumber';
import type { Body } from '#protocol/message';
import {
  type CmdArenaChallengeHistoryVO,
  type CmdArenaPlayerVO,
  type CmdItemVO,
  type CmdPlayerPersonality,
  CmdPlayerPersonalityType,
} from '#protocol/net';
import { type ArenaPartitionRef, layerNumber, UNRANKED } from './ArenaRules';

/** Somebody in the arena: the player herself, or an opponent. Those without an id of their own are nobody's. */
export class ArenaPlayerVO {
  playerId = 0;
  nickname = '';
  level = 0;
  vipLevel = 0;
  identityRefId = 0;
  power = 0;
  arenaCoin = 0;
  playerPersonality: readonly Body<CmdPlayerPersonality>[] = [];
  /** The best place that she ever had. */
  historyRank = 0;
  buyCountDaily = 0;
  /** When she took what waited, and when that was last counted. */
  lastRewardTime = 0;
  autoRewardTime = 0;
  autoRewards: readonly Body<CmdItemVO>[] = [];
  /** Her seat in her gallery; both stay where they were when she has a place that no gallery has. */
  floor: number | undefined;
  ref: ArenaPartitionRef | undefined;
  private place = UNRANKED;

  setArenaPlayerVO(record: Body<CmdArenaPlayerVO>): this {
    this.playerId = record.playerId ?? 0;
    this.nickname = record.nickname ?? '';
    this.level = record.level ?? 0;
    this.vipLevel = record.vipLevel ?? 0;
    this.identityRefId = record.identityRefId ?? 0;
    this.power = longToNumber(record.power);
    this.arenaCoin = longToNumber(record.arenaCoin);
    this.playerPersonality = record.playerPersonality ?? [];
    this.historyRank = record.historyRank ?? 0;
    this.buyCountDaily = record.buyCountDaily ?? 0;
    this.currRank = record.currRank ?? 0;
    return this.setPurse(record);
  }

  /** News of her place needn't say again when she last took it. */
  setPurse({ lastRewardTime, autoRewardTime, autoRewards }: Body<CmdArenaPlayerVO>): this {
    if (lastRewardTime) this.lastRewardTime = longToNumber(lastRewardTime);
    this.autoRewardTime = longToNumber(autoRewardTime);
    this.autoRewards = autoRewards ?? [];
    return this;
  }

  get currRank(): number {
    return this.place;
  }

  set currRank(rank: number) {
    this.place = rank || UNRANKED;
    const seat = layerNumber(rank);
    if (!seat) return;
    this.floor = seat.layer;
    this.ref = seat.ref;
  }

  get autoRewardsCount(): number {
    return this.autoRewards.reduce((sum, { count }) => sum + longToNumber(count), 0);
  }

  get avatarRefId(): number {
    return personalityId(this.playerPersonality, CmdPlayerPersonalityType.avatar);
  }
}

/** A challenge that she made, or that somebody made to her. */
export class ArenaChallengeHistoryVO {
  readonly battleId = longToNumber(this.record.battleId);
  readonly battleTime = longToNumber(this.record.battleTime);
  /** Her place before and after it. */
  readonly oldRank = this.record.oldRank ?? 0;
  readonly newRank = this.record.newRank ?? 0;
  readonly isVictory = this.record.isVictory ?? false;
  /** She made it. */
  readonly isHost = this.record.isHost ?? false;
  /** The other one. */
  readonly vo = new ArenaPlayerVO().setArenaPlayerVO(this.record.vo ?? {});

  constructor(private readonly record: Body<CmdArenaChallengeHistoryVO>) {}
}
