import type { eBackgroundMusic } from '#framework/enums/views';
import type { NotifyName } from '#framework/facade/NotifyName';

/** Event that is sent when a scene has ended; empty for none. */
export type PlotEndEvent =
  '' | typeof NotifyName.MAINLINE_DIALOG_START_LEVEL | typeof NotifyName.MAINLINE_DIALOG_PASS_LEVEL;

declare module '#framework/facade/EventMap' {
  interface EventMap {
    [NotifyName.MAINLINE_DIALOG_START_LEVEL]: PlotArgs;
    [NotifyName.MAINLINE_DIALOG_PASS_LEVEL]: PlotArgs;
  }
}

/** Arguments of `NewPlotDialog`, which plays a scene. */
export interface PlotArgs {
  readonly groupId: number;
  /** Line that the scene begins with. */
  readonly dialogueId: number;
  /** Music to play after the scene. */
  readonly upperMusicById: eBackgroundMusic;
  /** Called once, when the scene has closed. */
  readonly handler: PlotEndHandler | null;
  /** Story level that the scene belongs to; 0 for none. Sent to the server. */
  readonly stageRefId: number;
  /** Whether the player is replaying a scene. The server then doesn't record it as progress. */
  readonly backSee: boolean;
  readonly skipReward: boolean;
  /** Sent after `handler` was called, with these arguments. */
  readonly notifyName: PlotEndEvent;
  /** Skips the scene automatically while auto-play is on. */
  readonly isAutoSkip: boolean;
  readonly selectOptionCallback: PlotChoiceHandler | null;
}

export type PlotEndHandler = (skipped: boolean) => void;
/** Receives the id of the chosen option. */
export type PlotChoiceHandler = (choice: number) => void;
