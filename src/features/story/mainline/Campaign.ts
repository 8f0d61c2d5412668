import { GlobalData } from '#data/player/GlobalData';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { FightUtil } from '#features/partners/fight/FightUtil';
import type { TalentInfoVO } from '#features/partners/talent/TalentInfoVO';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { TalentRefMgr } from '#features/partners/talent/TalentRefs';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { MainlineEventType, MainlineLevelType } from '#framework/enums/mainline';
import { StateProxy } from '#framework/facade/StateProxy';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { LevelRun } from './LevelRun';
import type { MainlineEventInfo } from './MainlineEventInfo';
import { ChapterRefMgr, type Stage, type StageEvent, StageNpcRefMgr, StageRefMgr, StepRefMgr } from './MainlineRefs';
import { errand, isStoryOver, stepsOf } from './MainlineRules';

const refIdOf = (chapter: number, level: number): number => 100 * chapter + level;

export interface Position {
  curChapterId: number;
  curLevelId: number;
  /** Steps that she has walked in the level. */
  curStep: number;
  /** The last scene that she has seen. */
  lastDialogId: number;
  curEvent: MainlineEventInfo | null;
  /** Passed levels whose box is still closed. */
  unTakeLevelRewardIds: readonly number[];
  /** By step: a row of `StageNpcRef`, or 0. */
  curMapNpcConfigId: readonly number[];
  /** The level that she plays. */
  run: LevelRun | null;
  lastPower: number;
  skipsEvents: boolean;
  /** In this level she was asked already whether it isn't too dear. */
  askedLevel: number;
}

const START: Position = {
  curChapterId: 0,
  curLevelId: 0,
  curStep: 0,
  lastDialogId: 0,
  curEvent: null,
  unTakeLevelRewardIds: [],
  curMapNpcConfigId: [],
  run: null,
  lastPower: 0,
  skipsEvents: false,
  askedLevel: 0,
};

/** Where the player stands in the story, and what follows from that. */
export abstract class Campaign extends StateProxy<Position> {
  /** The banner of a new chapter is due: its view plays nothing else meanwhile. */
  isChapterEffect = false;

  protected fresh(): Position {
    return { ...START };
  }

  override clear(): void {
    super.clear();
    this.isChapterEffect = false;
  }

  // Where she is

  getCurrentChapterId = (): number => this.state.curChapterId;
  getCurrentLevelId = (): number => this.state.curLevelId;
  getCurrentLevelStep = (): number => this.state.curStep;
  getCurrentEvent = (): MainlineEventInfo | null => this.state.curEvent;
  get lastDialogId(): number {
    return this.state.lastDialogId;
  }

  getRefId = refIdOf;
  getCurrentRefId = (): number => refIdOf(this.state.curChapterId, this.state.curLevelId);

  getChapterRef = (chapter: number, level: number): Stage | null =>
    StageRefMgr.it.getStageRefById(refIdOf(chapter, level));
  getCurrentChapterRef = (): Stage | null => StageRefMgr.it.getStageRefById(this.getCurrentRefId());
  getChapterRefsById = (chapter: number): readonly Stage[] | undefined => StageRefMgr.it.getChapter(chapter);

  /** What awaits her at the end of a level. */
  getLevelType(chapter = this.state.curChapterId, level = this.state.curLevelId): MainlineEventType | 0 {
    const stage = this.getChapterRef(chapter, level);
    if (!stage) return 0;
    if (stage.type === MainlineLevelType.Clothes) return MainlineEventType.CLOTHES;
    return StepRefMgr.it.geStepRefsByRefId(stepsOf(stage).at(-1) ?? 0)?.lastEventType ?? 0;
  }

  isAllFinished(): boolean {
    const stage = this.getCurrentChapterRef();
    return !!stage && isStoryOver(stage, this.state.curStep);
  }

  /** The last chapter counts once the whole story is told. */
  getPassedChapters = (): number => Math.max(0, this.state.curChapterId - (this.isAllFinished() ? 0 : 1));

  isPassed = (stage: number): boolean => stage < this.getCurrentRefId() || this.isAllFinished();

  /** Whether her level is high enough for a chapter. */
  chapterUnlock(chapter = this.state.curChapterId) {
    const ref = ChapterRefMgr.it.getChapterRefById(chapter);
    return { unlock: !!ref && GlobalData.player.level >= ref.identityId, ref };
  }

  isInMainline = (): boolean =>
    ['MainlineChapterView', 'MainlineMapView'].some((view) => ViewMgr.it.getMediator(view) !== null);

  /** Who stands at a step of this level. */
  getMapNpcConfig = (step: number) =>
    StageNpcRefMgr.it.getStageNpcRefById(this.state.curMapNpcConfigId[step] ?? 0) ?? null;

  /** Nothing comes after what she meets here. */
  isLastStep(): boolean {
    const stage = this.getCurrentChapterRef();
    return !!stage && this.state.curStep >= stepsOf(stage).length;
  }

  /** True the first time that it is asked in a level. */
  isFirstQuestion(): boolean {
    const isFirst = this.state.askedLevel !== this.getCurrentRefId();
    this.state.askedLevel = this.getCurrentRefId();
    return isFirst;
  }

  // Boxes of passed levels

  getUnTakeLevelRewardIds = (): readonly number[] => this.state.unTakeLevelRewardIds;
  hasReward = (): boolean => this.state.unTakeLevelRewardIds.length > 0;
  hasChapterReward = (chapter: number): boolean =>
    this.state.unTakeLevelRewardIds.some((id) => Math.floor(id / 100) === chapter);
  hasLevelReward = (chapter: number, level: number): boolean =>
    this.state.unTakeLevelRewardIds.includes(refIdOf(chapter, level));
  isTakeReward = (chapter: number, level: number): boolean =>
    this.isPassed(refIdOf(chapter, level)) && !this.hasLevelReward(chapter, level);

  /** The main city's tab wears it, too. */
  getMainlineRPPath = (): string => RPPathMgr.fnId(eOpenRefId.main);

  // Partners

  /** What a partner is worth for an errand, and how likely she succeeds, in per cent. */
  getDispatchPowerAndRate(partner: number, { buff }: Pick<StageEvent, 'buff'>) {
    const who = TalentRefMgr.it.getTalentRefById(partner) ?? { country: 0, growingType: 0, sex: 0 };
    return errand(FightUtil.getTalentPower(partner), who, buff, this.getCurrentChapterRef()?.powerRequire ?? 0);
  }

  /** All partners, the likeliest to succeed first; each knows her rate. */
  getErrandList(event: Pick<StageEvent, 'buff'>): TalentInfoVO[] {
    const rate = (talent: TalentInfoVO): number => Number(talent.successRate);
    const talents = TalentProxy.re.talentInfoVOs;
    for (const talent of talents) {
      talent.successRate = `${this.getDispatchPowerAndRate(talent.talentRefId, event).rate}`;
    }
    return talents.sort((a, b) => rate(b) - rate(a));
  }

  /** The power that the map showed last. */
  getLastPower = (): number => this.state.lastPower;
  setLastPower(power: number): void {
    this.state.lastPower = power;
  }

  isSkipEventShow = (): boolean => this.state.skipsEvents;
  setSkipEventShow(flag: boolean): void {
    this.state.skipsEvents = flag;
  }
}
