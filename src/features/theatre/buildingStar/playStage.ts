import { PlotUtil } from '#features/story/plot/PlotUtil';
import { DressType } from '#features/wardrobe/dress/DressUtil';
import { type ContestVerdict, runContest } from '#features/wardrobe/dress/runContest';
import { eBackgroundMusic } from '#framework/enums/views';

interface Stage {
  readonly plotId: number;
  readonly clothingStageRefId: number;
}

/** Progress of an act, and the requests that play it. */
interface Performance {
  /** The act was started before, so `start` isn't called again. */
  readonly begun: boolean;
  /** The story is finished, so only the contest is left. */
  readonly told: boolean;
  start(): Promise<unknown>;
  /** Called for each answer that the player chooses in the story, or once at the end of a story without answers. */
  process(option?: number): Promise<unknown>;
  battle(clothes: number[]): Promise<ContestVerdict | null | false>;
}

/** Opener that all contests of the theatre pass to the dressing view, auditions included. */
export const CONTEST_OPENER = 'BuildingStarPearOrchardAuditionItem';

/**
 * Plays an act of the troupe or of the new star activity: the story, then the contest. Resumes an act that the player
 * left unfinished. Returns the result of `runContest`, or null for an act without a contest. Rejects if the server refuses
 * a request.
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

/** Resolves when the story has ended and the server has accepted all answers. */
async function playStory(plotId: number, process: Performance['process']): Promise<void> {
  const answers: Promise<unknown>[] = [];
  await new Promise<void>((ended) => {
    const choose = (option: number): void => {
      const answer = process(option);
      // Avoids an unhandled rejection. Errors are thrown at the end of the story, see below.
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
