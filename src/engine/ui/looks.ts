/** Top, right, bottom and left distance in pixels: a padding, or the edges of a picture that aren't stretched. */
export type Insets = readonly [number, number, number, number];

/** Default properties of all controls with the same skin (a picture file), so that scenes only set `skin`. */
export interface SkinLook {
  /** Edges that keep their size when the picture is stretched: "top,right,bottom,left", such as "10,60,12,60". */
  readonly sizeGrid?: string;
  /** Number of state pictures in the skin, which are stacked vertically. */
  readonly stateNum?: number;
  /** Whether the last state picture shows a disabled button instead of a selected one. */
  readonly showsDisabled?: boolean;
  /** Skin of the inner part: the fill of a progress bar, the knob of a slider or the thumb of a scroll bar. */
  readonly barSkin?: string;
  readonly labelRole?: string;
  readonly labelColors?: string;
  readonly labelStrokeColor?: string;
  /** Space between the edges and the label, bar or text inside: "top,right,bottom,left". */
  readonly padding?: string;
}

const NONE: SkinLook = {};

class Looks {
  private readonly byPath = new Map<string, SkinLook>();

  register(looks: Readonly<Record<string, SkinLook>>): void {
    for (const [path, look] of Object.entries(looks)) this.byPath.set(path, look);
  }

  get(path: string): SkinLook {
    return this.byPath.get(path) ?? NONE;
  }
}

/** Default properties of controls, by the path of their skin (a picture file). */
export const looks = new Looks();

/** Parses "top,right,bottom,left". Missing and invalid numbers count as 0. */
export function parseInsets(text: string): Insets {
  const [top = 0, right = 0, bottom = 0, left = 0] = text.split(',').map((value) => Number(value) || 0);
  return [top, right, bottom, left];
}

/** Returns the value for a state from a list separated by commas. The last value counts for all further states. */
export function valueForState(list: string | undefined, state: number): string | undefined {
  const values = list?.split(',');
  return values?.[Math.min(state, values.length - 1)]?.trim();
}

/** Returns the skin of a control's inner part. By default, this is "track$bar.png" for "track.png". */
export const barSkinOf = (skin: string): string => looks.get(skin).barSkin ?? skin.replace(/(\.\w+)$/, '$bar$1');
