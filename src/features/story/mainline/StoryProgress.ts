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
import {
  ChapterRefMgr,
  type StageEvent,
  StageNpcRefMgr,
  StageRefMgr,
  StepRefMgr,
  type StoryLevel,
} from './MainlineRefs';
import { isStoryOver, parseStepIds, rateStoryErrand } from './MainlineRules';

const refIdOf = (chapter: number, level: number): number => 100 * chapter + level;

export interface StoryState {
  curChapterId: number;
  curLevelId: number;
  /** Number of steps that the player has walked in the level. */
  curStep: number;
  /** Id of the last scene that the player has seen. */
  lastDialogId: number;
  curEvent: MainlineEventInfo | null;
  /** Ids of passed levels whose reward box the player hasn't opened yet. */
  unTakeLevelRewardIds: readonly number[];
  /**
   * Characters who stand at the steps of the level: an id in `StageNpcRef` for each step, or 0 for a step without a
   * character.
   */
  curMapNpcConfigId: readonly number[];
  /** Progress in the level that the player is playing. */
  run: LevelRun | null;
  lastPower: number;
  skipsEvents: boolean;
  /** Level in which the player was last asked whether to pay for an expensive step. */
  askedLevel: number;
}

const START: StoryState = {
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

/** The player's progress in the story. `MainlineProxy` extends this class with the requests to the server. */
export abstract class StoryProgress extends StateProxy<StoryState> {
  /** True while a new chapter is being announced. During this time, the list of levels appears without animation. */
  isChapterEffect = false;

  protected fresh(): StoryState {
    return { ...START };
  }

  override clear(): void {
    super.clear();
    this.isChapterEffect = false;
  }

  // Position, levels and chapters

  getCurrentChapterId = (): number => this.state.curChapterId;
  getCurrentLevelId = (): number => this.state.curLevelId;
  getCurrentLevelStep = (): number => this.state.curStep;
  getCurrentEvent = (): MainlineEventInfo | null => this.state.curEvent;
  get lastDialogId(): number {
    return this.state.lastDialogId;
  }

  getRefId = refIdOf;
  getCurrentRefId = (): number => refIdOf(this.state.curChapterId, this.state.curLevelId);

  getChapterRef = (chapter: number, level: number): StoryLevel | null =>
    StageRefMgr.it.getStageRefById(refIdOf(chapter, level));
  getCurrentChapterRef = (): StoryLevel | null => StageRefMgr.it.getStageRefById(this.getCurrentRefId());
  getChapterRefsById = (chapter: number): readonly StoryLevel[] | undefined => StageRefMgr.it.getChapter(chapter);

  /** Returns the type of a level's last event, not its `MainlineLevelType`. 0 if the steps aren't loaded. */
  getLevelType(chapter = this.state.curChapterId, level = this.state.curLevelId): MainlineEventType | 0 {
    const stage = this.getChapterRef(chapter, level);
    if (!stage) return 0;
    if (stage.type === MainlineLevelType.Clothes) return MainlineEventType.CLOTHES;
    return StepRefMgr.it.geStepRefsByRefId(parseStepIds(stage).at(-1) ?? 0)?.lastEventType ?? 0;
  }

  isAllFinished(): boolean {
    const stage = this.getCurrentChapterRef();
    return !!stage && isStoryOver(stage, this.state.curStep);
  }

  /** Number of chapters that the player has finished. The last chapter counts only when the whole story is finished. */
  getPassedChapters = (): number => Math.max(0, this.state.curChapterId - (this.isAllFinished() ? 0 : 1));

  isPassed = (stage: number): boolean => stage < this.getCurrentRefId() || this.isAllFinished();

  /**
   * Returns the design table row of a chapter (`ref`), and whether the player's level is high enough for the chapter
   * (`unlock`).
   */
  chapterUnlock(chapter = this.state.curChapterId) {
    const ref = ChapterRefMgr.it.getChapterRefById(chapter);
    return { unlock: !!ref && GlobalData.player.level >= ref.identityId, ref };
  }

  isInMainline = (): boolean =>
    ['MainlineChapterView', 'MainlineMapView'].some((view) => ViewMgr.it.getMediator(view) !== null);

  /** Character who stands at a step of the current level. */
  getMapNpcConfig = (step: number) =>
    StageNpcRefMgr.it.getStageNpcRefById(this.state.curMapNpcConfigId[step] ?? 0) ?? null;

  /** Whether the player has reached the level's last step. */
  isLastStep(): boolean {
    const stage = this.getCurrentChapterRef();
    return !!stage && this.state.curStep >= parseStepIds(stage).length;
  }

  /** Returns true only on the first call in each level: the player is asked about expensive steps only once. */
  isFirstQuestion(): boolean {
    const isFirst = this.state.askedLevel !== this.getCurrentRefId();
    this.state.askedLevel = this.getCurrentRefId();
    return isFirst;
  }

  // Reward boxes of passed levels

  getUnTakeLevelRewardIds = (): readonly number[] => this.state.unTakeLevelRewardIds;
  hasReward = (): boolean => this.state.unTakeLevelRewardIds.length > 0;
  hasChapterReward = (chapter: number): boolean =>
    this.state.unTakeLevelRewardIds.some((id) => Math.floor(id / 100) === chapter);
  hasLevelReward = (chapter: number, level: number): boolean =>
    this.state.unTakeLevelRewardIds.includes(refIdOf(chapter, level));
  isTakeReward = (chapter: number, level: number): boolean =>
    this.isPassed(refIdOf(chapter, level)) && !this.hasLevelReward(chapter, level);

  /** Returns the path that identifies the story's badge (red dot). */
  getMainlineRPPath = (): string => RPPathMgr.fnId(eOpenRefId.main);

  // Partners' power and errands

  /** Returns a partner's power for an errand in the story, and the chance of success in percent. */
  getDispatchPowerAndRate(partner: number, { buff }: Pick<StageEvent, 'buff'>) {
    const who = TalentRefMgr.it.getTalentRefById(partner) ?? { country: 0, growingType: 0, sex: 0 };
    return rateStoryErrand(
      FightUtil.getTalentPower(partner),
      who,
      buff,
      this.getCurrentChapterRef()?.powerRequire ?? 0,
    );
  }

  /** Returns all partners, highest chance of success on the errand first. Also stores each chance in `successRate`. */
  getErrandList(event: Pick<StageEvent, 'buff'>): TalentInfoVO[] {
    const rate = (talent: TalentInfoVO): number => Number(talent.successRate);
    const talents = TalentProxy.re.talentInfoVOs;
    for (const talent of talents) {
      talent.successRate = `${this.getDispatchPowerAndRate(talent.talentRefId, event).rate}`;
    }
    return talents.sort((a, b) => rate(b) - rate(a));
  }

  /** Power of the player's line-up when the map was last shown. The map uses it to show the change since then. */
  getLastPower = (): number => this.state.lastPower;
  setLastPower(power: number): void {
    this.state.lastPower = power;
  }

  isSkipEventShow = (): boolean => this.state.skipsEvents;
  setSkipEventShow(flag: boolean): void {
    this.state.skipsEvents = flag;
  }
}
