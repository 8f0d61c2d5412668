/** Top, right, bottom and left: the edges that keep their size when a picture is stretched. */
export type Grid = readonly [number, number, number, number];

/**
 * What belongs to a picture rather than to the control that shows it. The game registers it once, and scenes name no
 * more than the skin. Lists have a value for each state, separated by commas; the last one counts for the rest.
 */
export interface Look {
  /** "10,60,12,60": top, right, bottom, left. */
  readonly sizeGrid?: string;
  /** Pictures that stand one above the other. */
  readonly stateNum?: number;
  /** The last state is for a disabled button; else it is for a selected one. */
  readonly showsDisabled?: boolean;
  /** The picture that belongs into it: the fill of a bar, the knob of a slider, the thumb of a scroll bar. */
  readonly barSkin?: string;
  readonly labelRole?: string;
  readonly labelColors?: string;
  readonly labelStrokeColor?: string;
  /** Top, right, bottom, left: where a label, a bar or a text in it has to keep away. */
  readonly padding?: string;
}

const NONE: Look = {};

class Looks {
  private readonly byPath = new Map<string, Look>();

  register(looks: Readonly<Record<string, Look>>): void {
    for (const [path, look] of Object.entries(looks)) this.byPath.set(path, look);
  }

  get(path: string): Look {
    return this.byPath.get(path) ?? NONE;
  }
}

export const looks = new Looks();

/** Entries that are no numbers count as 0. */
export function readGrid(text: string): Grid {
  const [top = 0, right = 0, bottom = 0, left = 0] = text.split(',').map((value) => Number(value) || 0);
  return [top, right, bottom, left];
}

/** The entry of a list for a state. */
export function forState(list: string | undefined, state: number): string | undefined {
  const values = list?.split(',');
  return values?.[Math.min(state, values.length - 1)]?.trim();
}

/** "track.png" goes with "track$bar.png", unless its look says something else. */
export const barSkinOf = (skin: string): string => looks.get(skin).barSkin ?? skin.replace(/(\.\w+)$/, '$bar$1');
