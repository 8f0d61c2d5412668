import { ItemUtils } from '#data/item/ItemUtils';
import type { RowOf } from '#data/ref/table';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { readActivityRows } from '#features/activities/activity/readActivityRows';
import { serverName } from '#features/contests/rank/serverName';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { TalentRefMgr } from '#features/partners/talent/TalentRefs';
import { ClothingStageRefMgr } from '#features/wardrobe/dress/DressRefs';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { weekStart } from '#framework/time/week';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import {
  type CmdBuildingStarNewGlobalInfo,
  type CmdBuildingStarNewInfoBC,
  type CmdBuildingStarNewInfoRspMsg,
  type CmdBuildingStarNewLineUpSaveRspMsg,
  type CmdBuildingStarNewPlayerInfo,
  CmdEnumActivityType,
} from '#protocol/net';
import { auditionPeriod, findPartnerBonus, isInPeriod, matchingLabelCount } from './NewStarRules';
import * as tables from './tables';

export type NewStarScript = RowOf<typeof tables.buildingStarNewStyleRef>;
export type NewStarAct = RowOf<typeof tables.buildingStarNewPlayRef>;
type Buff = RowOf<typeof tables.buildingStarNewPlayBuffRef>;

const { BuildingStarNew } = CmdEnumActivityType;

export enum LineUpPart {
  clothing = 1,
  partners = 2,
}

/** Client state of the weekly new star activity: season, design tables, and the player's audition line-up. */
export class BuildingNewStarMainVO {
  /** Whether a rank reward was available when `BuildingStarNewInfo` was last requested. */
  canRankReward = false;
  /** The player's rank when `BuildingStarNewInfo` was last requested; -1 if unranked. */
  curRank = 0;
  private globalInfo: CmdBuildingStarNewGlobalInfo | null = null;
  private playerInfo: CmdBuildingStarNewPlayerInfo | null = null;
  private partners: number[] = [];
  private clothes: number[] = [];
  private readonly styles = new Map<number, NewStarScript>();
  private stages: readonly NewStarAct[] = [];
  private buffs: readonly Buff[] = [];

  setBuildingStarNewInfo(answer: CmdBuildingStarNewInfoRspMsg): void {
    this.setBuildingStarNewInfoBC(answer);
    this.canRankReward = answer.canRankReward;
    this.curRank = answer.curRank;
    this.updateRefs();
  }

  setBuildingStarNewInfoBC({
    globalInfo,
    playerInfo,
  }: Pick<CmdBuildingStarNewInfoBC, 'globalInfo' | 'playerInfo'>): void {
    // A new week has begun: reset the rank.
    if (globalInfo?.season !== this.getSeason()) Object.assign(this, { canRankReward: false, curRank: -1 });
    this.globalInfo = globalInfo;
    this.setBuildingStarNewLineUpSave({ playerInfo });
  }

  setBuildingStarNewLineUpSave({ playerInfo }: CmdBuildingStarNewLineUpSaveRspMsg): void {
    this.playerInfo = playerInfo;
    this.changePlayerInfo();
  }

  /** Discards unsaved changes of the line-up, and restores the line-up that the server has saved. */
  private changePlayerInfo(): void {
    this.setSelectBehindTalents(this.playerInfo?.partners ?? []);
    this.setSelectClothingRefIds(this.playerInfo?.clothingRefIds ?? []);
  }

  /** Reads the activity's design tables. Registers the contests of the plays, so that the dress-up view finds them. */
  updateRefs(): void {
    const [activity] = DynamicActivityProxy.re.getActivityVOs(BuildingStarNew);
    if (!activity) return;
    for (const style of readActivityRows(activity, tables.buildingStarNewStyleRef)) this.styles.set(style.refId, style);
    this.stages = readActivityRows(activity, tables.buildingStarNewPlayRef);
    this.buffs = readActivityRows(activity, tables.buildingStarNewPlayBuffRef);
    ClothingStageRefMgr.it.setBuildingStarStage(readActivityRows(activity, tables.buildingStarNewClothingStageRef));
  }

  // Season and play of the week

  getSeason = (): number => this.globalInfo?.season ?? 0;
  getBackstageRefId = (): number => this.globalInfo?.refId ?? 0;
  getServerIds = (): readonly number[] => this.globalInfo?.serverIds ?? [];
  getServerNames = (): string[] => this.getServerIds().map(serverName);

  getDramaOpen(): boolean {
    return (this.globalInfo?.status ?? 0) !== 0 && DynamicActivityProxy.re.getActivityVOs(BuildingStarNew).length > 0;
  }

  getBuildingStarNewStyleRef = (id: number): NewStarScript | undefined => this.styles.get(id);
  getCurBuildingStarNewStyleRef = (): NewStarScript | undefined => this.styles.get(this.getBackstageRefId());
  /** Returns the acts of a play for one role. `key` is the script id and the role's `difficulty`, e.g. "2_1". */
  buildingStarNewPlayRefs = (key: string): NewStarAct[] =>
    this.stages.filter(({ refId, difficulty }) => `${refId}_${difficulty}` === key);
  buildingStarNewPlayBuffRef = (id: number): Buff | undefined => this.buffs.find(({ refId }) => refId === id);

  // Line-up

  getClothingScore = (): number => longToNumber(this.playerInfo?.clothingScore);

  /** Whether the player has already claimed the reward for the rank in this week's auditions. */
  get rankReward(): boolean {
    return this.playerInfo?.rankReward ?? false;
  }
  set rankReward(isPaid: boolean) {
    if (this.playerInfo) this.playerInfo.rankReward = isPaid;
  }

  getSelectBehindTalents = (): number[] => this.partners;
  setSelectBehindTalents(partners: readonly number[]): void {
    this.partners = [...partners];
  }
  getSelectClothingRefIds = (): number[] => this.clothes;
  setSelectClothingRefIds(clothes: readonly number[]): void {
    this.clothes = [...clothes];
  }

  /** Counts the labels in `partnerLabel` (comma-separated ids) that this week's play asks for. */
  labelMateNum = (partnerLabel: string): number =>
    matchingLabelCount(this.getCurBuildingStarNewStyleRef()?.partnerLables ?? '', partnerLabel);

  /** Score bonus of each backstage partner in hundredths of a percent: integers, so that their sum is exact. */
  get additions(): number[] {
    return this.partners.map((id) => this.additionOf(id, TalentProxy.re.getTalentInfoVO(id)?.star ?? 0));
  }

  private additionOf(talentRefId: number, star: number): number {
    const row = TalentRefMgr.it.getTalentRefById(talentRefId);
    return row ? (findPartnerBonus(this.labelMateNum(row.partnerLabel), star, row.order)?.addition ?? 0) : 0;
  }

  /** Total score bonus of the backstage partners, in percent. */
  getTalentInfoTotal = (): number => this.additions.reduce((sum, one) => sum + one, 0) / 100;
  /** Score bonus of a backstage partner in percent. Also works for partners of other players. */
  getOtherSingleTalentInfoAdd = (talentRefId: number, star: number): number => this.additionOf(talentRefId, star) / 100;

  /** Whether a badge reminds the player to choose an outfit or partners (`part`) before the auditions end. */
  getRedAuditionAll(part: LineUpPart): boolean {
    const now = TimerUtils.serverTime;
    const isOver = now >= auditionPeriod(weekStart()).end;
    const chosen = part === LineUpPart.clothing ? this.clothes : this.partners;
    return this.getDramaOpen() && !isOver && chosen.length === 0;
  }

  /** Whether a badge shows that the player can play an audition match. Requires an outfit and a ticket. */
  getRedAuditionPKAll(): boolean {
    const now = TimerUtils.serverTime;
    const isOn = isInPeriod(auditionPeriod(weekStart()), now);
    const tickets = ItemUtils.getResItemNum(eCURRENCY_INITIAL_TYPE.AUDITION_NUM);
    return this.getDramaOpen() && this.clothes.length > 0 && isOn && tickets >= 1;
  }
}
