/*
 * Adapts views to one of five looks: it rewrites picture paths, lists positions on the star map
 * and applies text colours, all chosen by a theme number from 1 to 5. The module keeps no state of
 * its own; its setters write straight into the control they are given. The label setters are built
 * once, when the module loads, and each is tied to one entry of `schemes`, so a view picks the
 * kind of text by the setter and the look by the argument.
 */
import type { Button } from '#engine/ui/Button';
import type { Label } from '#engine/ui/Label';

/** Positions of the seven stages on the star map, by theme: "x#y". */
const STAGE_POSITIONS: Readonly<Record<number, readonly string[]>> = {
  1: ['338#1122', '598#1237', '600#912', '424#772', '274#553', '170#371', '441#346'],
  2: ['282#1101', '100#947', '90#703', '314#711', '455#554', '561#770', '668#565'],
  3: ['518#947', '287#937', '77#898', '139#527', '367#357', '534#601', '670#756'],
  4: ['511#924', '249#974', '92#822', '153#619', '419#691', '330#486', '500#351'],
  5: ['667#756', '519#684', '368#715', '224#765', '71#862', '174#565', '192#351'],
};

/**
 * A field that a style leaves out stays as it is on the control: scheme 6 changes only the fill,
 * not the outline.
 */
type Style = Partial<
  Pick<Label, 'color' | 'stroke' | 'strokeColor'> & Pick<Button, 'labelColors' | 'labelStrokeColor'>
>;
/** Styles of a label or button, one for each of the five observatory themes. */
type Scheme = readonly [Style, Style, Style, Style, Style];

/**
 * `map` loses the length of the tuple, so the cast restores it. The parameter type is what
 * guarantees five colours.
 */
const outlined = (...colours: readonly [string, string, string, string, string]): Scheme =>
  colours.map((strokeColor) => ({ strokeColor })) as unknown as Scheme;
const on = (color: string, strokeColor: string): Style => ({ stroke: 4, color, strokeColor });
/**
 * The 0 must be written out: for schemes 4, 9 and 11 the setter puts a stroke of 4 on the control
 * first.
 */
const plain = (color: string): Style => ({ stroke: 0, color });
const label = (labelColors: string, labelStrokeColor: string): Style => ({ labelColors, labelStrokeColor });

const CREAM_ON_BLUE = on('#dcf2ff', '#627dc1');
const CREAM_ON_LILAC = on('#f6fafe', '#8882e8');
const TASK_ON_BLUE = on('#fff7f1', '#2b5b8f');

/**
 * `satisfies` demands five styles per scheme but keeps the exact keys, so `createStyleSetter`
 * accepts only numbers that exist here.
 */
const schemes = {
  1: outlined('#754f86', '#b07b3d', '#b07b3d', '#b07b3d', '#c86b6b'),
  2: outlined('#9a3f43', '#2573a3', '#7961ab', '#2573a3', '#467696'),
  3: outlined('#734f5e', '#86702c', '#7961ab', '#5c7ed7', '#c86b6b'),
  4: [
    plain('#ffd5bb'),
    on('#fff9e4', '#b07b3d'),
    on('#ffffff', '#7682db'),
    on('#fff9e4', '#5c7ed7'),
    on('#ffffff', '#5093ba'),
  ],
  5: outlined('#cc51f2', '#d6743a', '#d6743a', '#d6743a', '#d6743a'),
  6: [{ color: '#ffd9a4' }, { color: '#a4f5ff' }, { color: '#ffffff' }, { color: '#a4f5ff' }, { color: '#ffffff' }],
  7: outlined('#784f86', '#b07b3d', '#714cc6', '#b07b3d', '#c86b6b'),
  8: outlined('#784f86', '#da7e41', '#714cc6', '#5c7ed7', '#c86b6b'),
  9: [plain('#fffdf9'), CREAM_ON_BLUE, CREAM_ON_LILAC, CREAM_ON_BLUE, CREAM_ON_LILAC],
  10: [
    { color: '#fff8d2', strokeColor: '#ba8a5e' },
    { color: '#ffffff', strokeColor: '#4a7eff' },
    { color: '#ffedf0', strokeColor: '#c39efe' },
    { color: '#ffffff', strokeColor: '#4a7eff' },
    { color: '#ffedf0', strokeColor: '#c39efe' },
  ],
  11: [plain('#fff7f1'), TASK_ON_BLUE, plain('#fff7f1'), TASK_ON_BLUE, plain('#fff7f1')],
  12: [
    label('#6c482b', '#eecc8f'),
    label('#ffffff', '#556a9f'),
    label('#ffffff', '#556a9f'),
    label('#ffffff', '#556a9f'),
    label('#ffffff', '#556a9f'),
  ],
  13: [
    label('#6c482b', '#ffedb1'),
    label('#ffffff', '#367fd5'),
    label('#ffffff', '#7979dd'),
    label('#ffffff', '#367fd5'),
    label('#ffffff', '#7979dd'),
  ],
} as const satisfies Readonly<Record<number, Scheme>>;

/** Numbers of the label styles (`schemes`) with an outline. A theme can turn it off with `stroke: 0`. */
const OUTLINED_SCHEMES: readonly number[] = [4, 9, 11];

const createStyleSetter =
  (scheme: keyof typeof schemes) =>
  (theme: number, control: Label | Button): void => {
    // Has to come before the scheme's style, which may override it: in scheme 4, theme 1 ends with
    // a stroke of 0.
    if (OUTLINED_SCHEMES.includes(scheme)) Object.assign(control, { stroke: 4 });
    // Theme 3 reads index 2. A theme outside 1 to 5 reads undefined, which `Object.assign` skips,
    // so the colours stay unchanged.
    Object.assign(control, schemes[scheme][theme - 1]);
  };

/** Pictures, positions and text colours of the five observatory themes, for all views. */
export const ObservatoryUtils = {
  /**
   * Replaces the folder of a picture by that of the theme: "single/observatory/gxl_12.png" becomes
   * "single/observatory3/gxl_12.png".
   */
  setViewSkin(theme: number, control: { skin: string }): void {
    // Drops the second segment whatever it is, so a path that already has a theme folder can be
    // changed again.
    const [root, , ...name] = control.skin.split('/');
    control.skin = [root, `observatory${theme}`, ...name].join('/');
  },

  // An unknown theme gives an empty list, so callers can't count on seven entries.
  getLevelCoordinate: (theme: number): readonly string[] => STAGE_POSITIONS[theme] ?? [],

  setLabelColor1: createStyleSetter(1),
  setLabelColor2: createStyleSetter(2),
  setLabelColor3: createStyleSetter(3),
  setLabelColor4: createStyleSetter(4),
  setLabelColor5: createStyleSetter(5),
  setLabelColor6: createStyleSetter(6),
  setLabelColor7: createStyleSetter(7),
  setLabelColor8: createStyleSetter(8),
  setLabelColor9: createStyleSetter(9),
  setLabelColor10: createStyleSetter(10),
  setLabelColor11: createStyleSetter(11),
  setLabelColor12: createStyleSetter(12),
  setLabelColor13: createStyleSetter(13),
};
