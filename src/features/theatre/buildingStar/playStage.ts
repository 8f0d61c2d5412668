import { PlotUtil } from '#features/story/plot/PlotUtil';
import { contest, type Verdict } from '#features/wardrobe/dress/contest';
import { DressType } from '#features/wardrobe/dress/DressUtil';
import { eBackgroundMusic } from '#framework/enums/views';

interface Stage {
  readonly plotId: number;
  readonly clothingStageRefId: number;
}

/** What the server hears of it. */
interface Performance {
  /** She has paid for it and is in the middle of it. */
  readonly begun: boolean;
  /** The story was told already. */
  readonly told: boolean;
  start(): Promise<unknown>;
  /** Once for each answer that she gives in the story; where it asks for none, once at its end. */
  process(option?: number): Promise<unknown>;
  battle(clothes: number[]): Promise<Verdict | null | false>;
}

/** What the log calls all of them, auditions too. */
export const FROM = 'BuildingStarPearOrchardAuditionItem';

/**
 * An act of the troupe, or a stage of the new star: the story, then the contest. It goes on where she left it. Answers
 * as `contest` does; null after a story alone. Rejects when the server refuses something on the way.
 */
export async function playStage(
  { plotId, clothingStageRefId }: Stage,
  { begun, told, start, process, battle }: Performance,
): Promise<boolean | null> {
  if (!begun) await start();
  if (!told) await tell(plotId, process);
  if (!(clothingStageRefId > 0)) return null;
  return contest({ type: DressType.BuildingStarLevel, from: FROM, stage: clothingStageRefId }, battle);
}

/** Ends with the story, once the server knows all that she answered. */
async function tell(plotId: number, process: Performance['process']): Promise<void> {
  const answers: Promise<unknown>[] = [];
  await new Promise<void>((ended) => {
    const choose = (option: number): void => {
      const answer = process(option);
      // Looked at below, when the story is over.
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
