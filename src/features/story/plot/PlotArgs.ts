import type { eBackgroundMusic } from '#framework/enums/views';
import type { NotifyName } from '#framework/facade/NotifyName';

/** What can be told of a scene's end. */
export type PlotNews =
  '' | typeof NotifyName.MAINLINE_DIALOG_START_LEVEL | typeof NotifyName.MAINLINE_DIALOG_PASS_LEVEL;

declare module '#framework/facade/EventMap' {
  interface EventMap {
    [NotifyName.MAINLINE_DIALOG_START_LEVEL]: PlotArgs;
    [NotifyName.MAINLINE_DIALOG_PASS_LEVEL]: PlotArgs;
  }
}

/** One opening of the scene player. */
export interface PlotArgs {
  readonly groupId: number;
  /** The line to begin with. */
  readonly dialogueId: number;
  /** Plays again afterwards. */
  readonly upperMusicById: eBackgroundMusic;
  /** Once, when the scene has closed. */
  readonly handler: PlotEnded | null;
  /** The level that the scene belongs to, for the server. */
  readonly stageRefId: number;
  /** She looks back at a scene that she has seen. */
  readonly backSee: boolean;
  readonly skipReward: boolean;
  /** Told after the handler, with these arguments. */
  readonly notifyName: PlotNews;
  /** Skips itself while the story plays by itself. */
  readonly isAutoSkip: boolean;
  readonly selectOptionCallback: PlotChosen | null;
}

export type PlotEnded = (skipped: boolean) => void;
/** Gets the id of the choice. */
export type PlotChosen = (choice: number) => void;
