import { MainlineProxy } from '#features/story/mainline/MainlineProxy';
import { StageRefMgr, type StoryLevel } from '#features/story/mainline/MainlineRefs';

export interface ReplayableChapter {
  readonly chapter: number;
  /** Passed levels that have scenes. */
  readonly levels: StoryLevel[];
  readonly isPassed: boolean;
}

/** Chapters whose scenes the player can replay. */
export function replayableChapters(): ReplayableChapter[] {
  const { re } = MainlineProxy;
  const chapters = new Map<number, StoryLevel[]>();
  for (const stage of StageRefMgr.it.getAllRefs()) {
    const { stageRefId, chapterRefId: chapter, enterScriptId, passScriptId } = stage;
    if (!re.isPassed(stageRefId) || (enterScriptId <= 0 && passScriptId <= 0)) continue;
    chapters.set(chapter, [...(chapters.get(chapter) ?? []), stage]);
  }
  return [...chapters].map(([chapter, levels]) => ({ chapter, levels, isPassed: chapter <= re.getPassedChapters() }));
}
