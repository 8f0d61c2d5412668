import { ItemUtils } from '#data/item/ItemUtils';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { CmdKFStallInfo, CmdKFStallTeamInfo } from '#protocol/net';
import { tagged } from './KFStallMgr';
import { KFStallPointVO } from './KFStallPointVO';
import { type KfStallRef, KfStallRewardRefMgr } from './StallRefs';
import { baseIncome, KFStallType, placeIncome } from './StallRules';

const FIRST = 1;

/** A place with the stall that it belongs to. */
export interface StallPlace {
  readonly stallVo: KFStallVO;
  readonly stallPointVO: KFStallPointVO;
  /** By which places of a guild pay. Guards have none of their own, so it is told by how they stand. */
  readonly rank: number;
}

/** A stall of the night market. Views that hold one see its places change. */
export class KFStallVO {
  readonly teamInfoDic = new Map<number, KFStallPointVO>();
  /** Who looks after the places that nobody holds. */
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

  /** Everything anew, as the server tells it. */
  setData({ decRedStars, monster, teamInfos }: Partial<CmdKFStallInfo>): void {
    this.teamInfoDic.clear();
    this.monsterInfoDic.clear();
    this.decRedStars = decRedStars ?? 0;
    for (const place of monster ?? []) this.updateInfo(place, 1);
    for (const place of teamInfos ?? []) this.updateInfo(place);
  }

  /** Kind 0 is a team of a player; all others are guards. What a record leaves out stays as it was. */
  updateInfo(record: CmdKFStallTeamInfo, kind = 0): void {
    const places = kind === 0 ? this.teamInfoDic : this.monsterInfoDic;
    const place = places.get(record.index) ?? new KFStallPointVO();
    // A list that was left out comes as an empty one.
    const told = Object.entries(record).filter(([, value]) => !Array.isArray(value) || value.length > 0);
    place.setData(Object.fromEntries(told));
    places.set(record.index, place);
  }

  // Places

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

  /** Hers first where everybody stands alike, all others by rank. */
  get stallList(): StallPlace[] {
    const isOwn = ({ isMyStall }: KFStallPointVO): number => Number(this.type === KFStallType.free && isMyStall);
    return this.infos
      .filter((place) => place !== undefined)
      .sort((a, b) => isOwn(b) - isOwn(a) || a.rank - b.rank || a.index - b.index)
      .map((stallPointVO, i) => ({ stallVo: this, stallPointVO, rank: i + 1 }));
  }

  // Whose it is

  private get holder(): KFStallPointVO | undefined {
    return this.type === KFStallType.guild ? this.teamInfos[0] : undefined;
  }
  get guildId(): number {
    return this.holder?.guildId ?? 0;
  }
  get guildName(): string {
    return this.holder?.guildName ?? '';
  }

  /** Of the guild that holds it, or of who stands there alone. */
  get curName(): string {
    const [first] = this.teamInfos;
    if (this.type === KFStallType.single && first) return tagged(first);
    return this.guildName;
  }

  /** How long her team stays. */
  get remainTime(): number {
    return Math.max(0, (this.myInfo?.endTime ?? 0) - TimerUtils.serverTime);
  }

  // Income

  /** In a minute. */
  getRankIncome = (rank = 0): number => placeIncome(this.rewardRefs, this.type, longToNumber(rank));
  /** Of all its places, the lowest first. */
  get income(): number[] {
    return this.rewardRefs.map(baseIncome).sort((a, b) => a - b);
  }
  /** "3~100", or the only one. */
  get incomeText(): string {
    const all = this.income;
    return all.length > 1 ? `${all[0]}~${all.at(-1)}` : `${all[0] ?? 0}`;
  }
  get incomeIcon(): string {
    return ItemUtils.design2itemList(this.rewardRefs[0]?.reward)[0]?.getItemIcon() ?? '';
  }

  /** What is left of its stars, from 0 to 1. */
  get stars(): number {
    const { redStar } = this.ref;
    return redStar > 0 ? (redStar - this.decRedStars) / redStar : 0;
  }
}
