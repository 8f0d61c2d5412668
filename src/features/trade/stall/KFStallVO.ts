import { ItemUtils } from '#data/item/ItemUtils';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { CmdKFStallInfo, CmdKFStallTeamInfo } from '#protocol/net';
import { nameWithServerTag } from './KFStallMgr';
import { KFStallPointVO } from './KFStallPointVO';
import { type KfStallRef, KfStallRewardRefMgr } from './StallRefs';
import { baseIncome, KFStallType, placeIncome } from './StallRules';

const FIRST = 1;

/** Place at a night market stall, together with the stall. */
export interface StallPlace {
  readonly stallVo: KFStallVO;
  readonly stallPointVO: KFStallPointVO;
  /**
   * Rank among the stall's places, from 1. Determines the income at a guild's stall. Counted by the client, because the
   * server doesn't send every rank.
   */
  readonly rank: number;
}

/** Stall of the night market. Server updates modify this object instead of replacing it, so open views can keep it. */
export class KFStallVO {
  readonly teamInfoDic = new Map<number, KFStallPointVO>();
  /** Places that are defended by guards, because no player holds them. The key is the place's index. */
  readonly monsterInfoDic = new Map<number, KFStallPointVO>();
  readonly rewardRefs = KfStallRewardRefMgr.it.ofStall(this.ref.stallRefId);
  decRedStars = 0;

  constructor(readonly ref: KfStallRef) {}

  get refId(): number {
    return this.ref.stallRefId;
  }
  get type(): KFStallType {
    return this.ref.stallType;
  }

  /** Replaces the state of the stall and of all its places. */
  setData({ decRedStars, monster, teamInfos }: Partial<CmdKFStallInfo>): void {
    this.teamInfoDic.clear();
    this.monsterInfoDic.clear();
    this.decRedStars = decRedStars ?? 0;
    for (const place of monster ?? []) this.updateInfo(place, 1);
    for (const place of teamInfos ?? []) this.updateInfo(place);
  }

  /**
   * Updates one place: a player's team if `kind` is 0, otherwise guards. Values that `record` doesn't contain stay the
   * same.
   */
  updateInfo(record: CmdKFStallTeamInfo, kind = 0): void {
    const places = kind === 0 ? this.teamInfoDic : this.monsterInfoDic;
    const place = places.get(record.index) ?? new KFStallPointVO();
    // Skip empty lists: they stand for fields that the server left out.
    const told = Object.entries(record).filter(([, value]) => !Array.isArray(value) || value.length > 0);
    place.setData(Object.fromEntries(told));
    places.set(record.index, place);
  }

  getInfo = (index: number): KFStallPointVO | undefined =>
    this.teamInfoDic.get(index) ?? this.monsterInfoDic.get(index);
  get infos(): (KFStallPointVO | undefined)[] {
    return Array.from({ length: this.ref.maxPlayers }, (_, i) => this.getInfo(i + FIRST));
  }
  get teamInfos(): KFStallPointVO[] {
    return [...this.teamInfoDic.values()].sort((a, b) => a.index - b.index);
  }
  get count(): number {
    return this.teamInfoDic.size;
  }
  get enemyNum(): number {
    return this.teamInfos.filter(({ isMyEnemy }) => isMyEnemy).length;
  }

  get myInfo(): KFStallPointVO | undefined {
    return this.teamInfos.findLast(({ isMyStall }) => isMyStall);
  }
  get hasMyTeam(): boolean {
    return this.myInfo !== undefined;
  }
  get isMyGuild(): boolean {
    return this.type === KFStallType.guild && this.teamInfos.some(({ isMyGuild }) => isMyGuild);
  }

  /**
   * Places of the stall, sorted by rank. At stalls that are open to all players, the player's own place comes first.
   */
  get stallList(): StallPlace[] {
    const isOwn = ({ isMyStall }: KFStallPointVO): number => Number(this.type === KFStallType.free && isMyStall);
    return this.infos
      .filter((place) => place !== undefined)
      .sort((a, b) => isOwn(b) - isOwn(a) || a.rank - b.rank || a.index - b.index)
      .map((stallPointVO, i) => ({ stallVo: this, stallPointVO, rank: i + 1 }));
  }

  private get holder(): KFStallPointVO | undefined {
    return this.type === KFStallType.guild ? this.teamInfos[0] : undefined;
  }
  get guildId(): number {
    return this.holder?.guildId ?? 0;
  }
  get guildName(): string {
    return this.holder?.guildName ?? '';
  }

  /** Name of the holder: a guild, or a player if the stall has one place. Empty for stalls with places for everyone. */
  get curName(): string {
    const [first] = this.teamInfos;
    if (this.type === KFStallType.single && first) return nameWithServerTag(first);
    return this.guildName;
  }

  /** Remaining time of the player's team at this stall, in milliseconds. */
  get remainTime(): number {
    return Math.max(0, (this.myInfo?.endTime ?? 0) - TimerUtils.serverTime);
  }

  /** Income per minute of the place with this rank. */
  getRankIncome = (rank = 0): number => placeIncome(this.rewardRefs, this.type, longToNumber(rank));
  /** Possible incomes per minute at this stall, lowest first. */
  get income(): number[] {
    return this.rewardRefs.map(baseIncome).sort((a, b) => a - b);
  }
  /** Formats the lowest and highest income per minute, "3~100", or the only value. */
  get incomeText(): string {
    const all = this.income;
    return all.length > 1 ? `${all[0]}~${all.at(-1)}` : `${all[0] ?? 0}`;
  }
  get incomeIcon(): string {
    return ItemUtils.design2itemList(this.rewardRefs[0]?.reward)[0]?.getItemIcon() ?? '';
  }

  /** Share of a guild stall's stars that are left today, from 0 to 1. Attackers take a star with each won fight. */
  get stars(): number {
    const { redStar } = this.ref;
    return redStar > 0 ? (redStar - this.decRedStars) / redStar : 0;
  }
}
