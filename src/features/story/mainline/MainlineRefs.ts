import { RefLoader } from '#data/ref/RefLoader';
import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { singleton } from '#framework/singleton';
import { stepsOf } from './MainlineRules';
import { chapterRef, stageEventRef, stageNpcRef, stagePathRef, stageRef, stepRef } from './tables';

export type Stage = RowOf<typeof stageRef>;
export type Step = RowOf<typeof stepRef>;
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

  /** The first chapter that has no scenes yet, or the last of all. */
  readonly maxChapter =
    (
      this.getAllRefs().find(({ enterScriptId, passScriptId }) => !enterScriptId && !passScriptId) ??
      this.getAllRefs().at(-1)
    )?.chapterRefId ?? 0;

  private readonly chapters = new Map<number, readonly Stage[]>();

  /** The levels of a chapter, always in the same list; nothing for one that isn't written. */
  getChapter(chapter: number): readonly Stage[] | undefined {
    const levels = this.chapters.get(chapter) ?? this.levelsOf(chapter);
    if (levels.length > 0) this.chapters.set(chapter, levels);
    return this.chapters.get(chapter);
  }

  /** The level after which this one comes. */
  getStageRefByNextId(id: number): Stage | null {
    return this.getAllRefs().find(({ nextStageRefId }) => nextStageRefId === id) ?? null;
  }

  /** The n-th step of a level, from 1, once its file is there. */
  getStepRefById(stageId: number, step: number): Step | null {
    const stage = this.getStageRefById(stageId);
    return (stage && StepRefMgr.it.geStepRefsByRefId(stepsOf(stage)[step - 1] ?? 0)) ?? null;
  }
}

/** Steps come in files of ten chapters, each read when the story gets there. */
export class StepRefMgr {
  static get it(): StepRefMgr {
    return singleton(this);
  }

  private readonly steps = new Map<number, Step>();
  private readonly read = new Set<string>();

  async loadStepRef(chapter: number): Promise<void> {
    // A server that knows no story yet names none.
    if (chapter === 0) return;
    const name = `${stepRef.name}_${Math.ceil(chapter / CHAPTERS_A_FILE)}`;
    await RefLoader.it.loadSingleRef(name);
    if (this.read.has(name)) return;
    const rows = RefLoader.it.gain({ ...stepRef, name });
    // One that could not be read is asked for again.
    if (rows.length > 0) this.read.add(name);
    for (const row of rows) this.steps.set(row.stageRefId, row);
  }

  geStepRefsByRefId(id: number): Step | null {
    return this.steps.get(id) ?? null;
  }
}

export const ChapterRefMgr = refs(chapterRef, { id: 'getChapterRefById' });
export const StageEventRefMgr = refs(stageEventRef, { id: 'getStageEventRefById' });
export const StagePathRefMgr = refs(stagePathRef, { id: 'getStagePathRefById' });
export const StageNpcRefMgr = refs(stageNpcRef, { id: 'getStageNpcRefById' });
