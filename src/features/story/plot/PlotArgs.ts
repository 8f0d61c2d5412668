import type { eBackgroundMusic } from '#framework/enums/views';
import type { NotifyName } from '#framework/facade/NotifyName';

/** Name of the event that is sent when a scene has ended; empty if no event is sent. */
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
  /** Id of the dialogue line with which the scene begins. */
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
  /** Event to send after the call of `handler`; empty for none. The event's payload is this `PlotArgs` object. */
  readonly notifyName: PlotEndEvent;
  /** Whether to skip the scene automatically while auto-play of the story is on. */
  readonly isAutoSkip: boolean;
  readonly selectOptionCallback: PlotChoiceHandler | null;
}

export type PlotEndHandler = (skipped: boolean) => void;
/** Called when the player has chosen an option in a scene. `choice` is the id of the option. */
export type PlotChoiceHandler = (choice: number) => void;
