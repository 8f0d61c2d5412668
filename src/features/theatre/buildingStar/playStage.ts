import { DialogueRefMgr } from '#features/story/plot/DialogueRefMgr';
import { PlotUtil } from '#features/story/plot/PlotUtil';
import { dialoguePlayRef } from '#features/story/plot/tables';
import { DressType } from '#features/wardrobe/dress/DressUtil';
import { type ContestVerdict, runContest } from '#features/wardrobe/dress/runContest';
import { eBackgroundMusic } from '#framework/enums/views';

interface Stage {
  readonly plotId: number;
  readonly clothingStageRefId: number;
}

/** Progress of an act, and callbacks that send its requests to the server. */
interface Performance {
  /** Whether the act was already started. If so, `start` isn't called again. */
  readonly begun: boolean;
  /** Whether the story is already finished. If so, only the contest is played. */
  readonly told: boolean;
  start(): Promise<unknown>;
  /** Sends the player's answer in the story. Called once without an answer if the story had no choices. */
  process(option?: number): Promise<unknown>;
  battle(clothes: number[]): Promise<ContestVerdict | null | false>;
}

/** Name of the view that starts the theatre's contests and auditions, passed to `runContest` as `from`. */
export const CONTEST_OPENER = 'BuildingStarPearOrchardAuditionItem';

/**
 * Plays the unfinished parts of an act: story, then contest. Returns whether the player won a star, or null if the act
 * has no contest or the player left it early.
 */
export async function playStage(
  { plotId, clothingStageRefId }: Stage,
  { begun, told, start, process, battle }: Performance,
): Promise<boolean | null> {
  if (!begun) await start();
  if (!told) await playStory(plotId, process);
  if (!(clothingStageRefId > 0)) return null;
  return runContest({ type: DressType.BuildingStarLevel, from: CONTEST_OPENER, stage: clothingStageRefId }, battle);
}

/** Plays the story of an act. Resolves when the story has ended and the server has accepted all answers. */
async function playStory(plotId: number, process: Performance['process']): Promise<void> {
  await DialogueRefMgr.it.loadFile(dialoguePlayRef.name);
  const answers: Promise<unknown>[] = [];
  await new Promise<void>((ended) => {
    const choose = (option: number): void => {
      const answer = process(option);
      // Prevent an unhandled rejection during the story. The `Promise.all` below throws the error.
      answer.catch(() => {});
      answers.push(answer);
    };
    PlotUtil.openPlotDialogView2(
      plotId,
      eBackgroundMusic.Building,
      () => ended(),
      1,
      0,
      false,
      undefined,
      false,
      choose,
    );
  });
  await (answers.length > 0 ? Promise.all(answers) : process());
}
