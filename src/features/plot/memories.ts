import { MainlineProxy } from '../mainline/MainlineProxy';
import { type Stage, StageRefMgr } from '../mainline/MainlineRefs';

export interface Memory {
  readonly chapter: number;
  /** Those that have scenes to show. */
  readonly levels: Stage[];
  readonly isPassed: boolean;
}

/** What she has seen of the story, chapter by chapter. */
export function memories(): Memory[] {
  const { re } = MainlineProxy;
  const current = re.getCurrentChapterId();
  const isOver = re.isAllFinished();
  const chapters = new Map<number, Stage[]>();
  for (const stage of StageRefMgr.it.getAllRefs()) {
    const { chapterRefId: chapter, levelId, enterScriptId, passScriptId } = stage;
    const isPlayed = isOver || chapter < current || (chapter === current && levelId < re.getCurrentLevelId());
    if (!isPlayed || (enterScriptId <= 0 && passScriptId <= 0)) continue;
    chapters.set(chapter, [...(chapters.get(chapter) ?? []), stage]);
  }
  return [...chapters].map(([chapter, levels]) => ({ chapter, levels, isPassed: isOver || chapter < current }));
}
