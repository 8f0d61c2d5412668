import { RefLoader } from '#data/ref/RefLoader';
import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { singleton } from '#framework/singleton';
import { parseStepIds } from './MainlineRules';
import { chapterRef, stageEventRef, stageNpcRef, stagePathRef, stageRef, stepRef } from './tables';

export type StoryLevel = RowOf<typeof stageRef>;
export type StoryStep = RowOf<typeof stepRef>;
/** Design table row of an errand or a decision in the story. Other story events have no such row. */
export type StageEvent = RowOf<typeof stageEventRef>;
export type StageNpc = RowOf<typeof stageNpcRef>;

const CHAPTERS_A_FILE = 10;

export class StageRefMgr extends refs(stageRef, {
  id: 'getStageRefById',
  all: 'getAllRefs',
  by: { levelsOf: 'chapterRefId' },
}) {
  static override get it(): StageRefMgr {
    return singleton(this);
  }

  /** Chapter at which the story's scenes end: the first with a level that has no scenes, or else the last chapter. */
  readonly maxChapter =
    (
      this.getAllRefs().find(({ enterScriptId, passScriptId }) => !enterScriptId && !passScriptId) ??
      this.getAllRefs().at(-1)
    )?.chapterRefId ?? 0;

  private readonly chapters = new Map<number, readonly StoryLevel[]>();

  /** Levels of a chapter; undefined if the chapter has none. Returns the same array on each call. */
  getChapter(chapter: number): readonly StoryLevel[] | undefined {
    const levels = this.chapters.get(chapter) ?? this.levelsOf(chapter);
    if (levels.length > 0) this.chapters.set(chapter, levels);
    return this.chapters.get(chapter);
  }

  /** Returns the level that comes before the level with this id. */
  getStageRefByNextId(id: number): StoryLevel | null {
    return this.getAllRefs().find(({ nextStageRefId }) => nextStageRefId === id) ?? null;
  }

  /** Returns a step of a level. Steps are counted from 1. Returns null if the file with the step isn't loaded yet. */
  getStepRefById(stageId: number, step: number): StoryStep | null {
    const stage = this.getStageRefById(stageId);
    return (stage && StepRefMgr.it.geStepRefsByRefId(parseStepIds(stage)[step - 1] ?? 0)) ?? null;
  }
}

/** Steps of the story's levels. Each file of ten chapters is loaded when the player reaches these chapters. */
export class StepRefMgr {
  static get it(): StepRefMgr {
    return singleton(this);
  }

  private readonly steps = new Map<number, StoryStep>();
  private readonly read = new Set<string>();

  async loadStepRef(chapter: number): Promise<void> {
    // A server without a story sends chapter 0. Then there are no steps to load.
    if (chapter === 0) return;
    const name = `${stepRef.name}_${Math.ceil(chapter / CHAPTERS_A_FILE)}`;
    await RefLoader.it.loadSingleRef(name);
    if (this.read.has(name)) return;
    const rows = RefLoader.it.gain({ ...stepRef, name });
    // A file that couldn't be read is loaded again next time.
    if (rows.length > 0) this.read.add(name);
    for (const row of rows) this.steps.set(row.stageRefId, row);
  }

  geStepRefsByRefId(id: number): StoryStep | null {
    return this.steps.get(id) ?? null;
  }
}

export const ChapterRefMgr = refs(chapterRef, { id: 'getChapterRefById' });
export const StageEventRefMgr = refs(stageEventRef, { id: 'getStageEventRefById' });
export const StagePathRefMgr = refs(stagePathRef, { id: 'getStagePathRefById' });
/** Design table of the characters that the player meets at the steps of the story. */
export const StageNpcRefMgr = refs(stageNpcRef, { id: 'getStageNpcRefById' });
