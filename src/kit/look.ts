import {
  buttonLabelStrokes,
  colour,
  type ScreenMood,
  type Skin,
  screenMoods,
  skins,
  type TextRole,
  textRoles,
} from '#assets/art/tokens';
import { textRoles as roles, type TextStyle, textDefaults } from '#engine/text/TextStyle';
import type { Label } from '#engine/ui/Label';
import { looks, type SkinLook } from '#engine/ui/looks';
import { MathUtil } from '#framework/util/MathUtil';

/** Font names as registered with the engine. Only the `body` font contains all characters. */
const FAMILY = { display: 'fz', body: 'hky' } as const;
const DISABLED_STROKE = '#a0928a';
const BARS: Readonly<Record<string, SkinLook>> = {
  barTrack: { barSkin: 'ui/kit/barGold.png', padding: '3,3,5,3' },
  scrollTrack: { barSkin: 'ui/kit/scrollThumb.png' },
};

/** Registers the game's text styles, and the default properties of controls by their picture (`skin`). */
export function registerLook(): void {
  const body = styleOf(textRoles.body);
  Object.assign(textDefaults, body);
  roles.register(Object.fromEntries(Object.entries(textRoles).map(([name, role]) => [name, styleOf(role)])));
  looks.register(
    Object.fromEntries(
      Object.entries(skins as Record<string, Skin>).map(([n, s]) => [`ui/kit/${n}.png`, lookOf(n, s)]),
    ),
  );
}

function styleOf(role: TextRole): Partial<TextStyle> {
  return {
    font: FAMILY[role.font],
    fontSize: role.size,
    color: role.colour,
    bold: role.bold ?? false,
    stroke: role.strokeWidth ?? 0,
    ...(role.stroke && { strokeColor: role.stroke }),
  };
}

function lookOf(name: string, { grid, states }: Skin): SkinLook {
  const look: SkinLook = { ...(grid && { sizeGrid: grid.join(',') }), ...(states && { stateNum: states }) };
  const button = /^(button|small)([A-Z]\w+)$/.exec(name);
  if (button) return { ...look, showsDisabled: true, ...labelOf(button[1]!, button[2]!.toLowerCase()) };
  const mood = (screenMoods as Readonly<Record<string, ScreenMood>>)[name.replace(/^(?:tab|sideTab)/, '')];
  // `mood` is the colour theme of a tab. The label of the selected tab has an outline in the theme's colour.
  if (mood) return { ...look, labelRole: 'tab,tab,tabOn', labelStrokeColor: mood.board[2], padding: '0,12,10,12' };
  if (name === 'input') return { ...look, padding: '0,24,0,24' };
  return { ...look, ...BARS[name] };
}

/**
 * Label style of a button. The larger bottom padding centres the label on the button's face, above the thick lower edge
 * that is part of the picture.
 */
function labelOf(size: string, dye: string): SkinLook {
  const stroke = buttonLabelStrokes[dye as keyof typeof buttonLabelStrokes];
  const large = size === 'button';
  return {
    labelRole: large ? 'button' : 'buttonSmall',
    labelStrokeColor: dye === 'plain' ? stroke : `${stroke},${stroke},${DISABLED_STROKE}`,
    ...(dye === 'plain' && { labelColors: colour.soft }),
    padding: large ? '0,24,10,24' : '0,20,8,20',
  };
}

/** Colour of a displayed amount: green if the player has enough, red if not. */
export const enoughColour = (has: number | bigint, needs: number): string => (has < needs ? colour.bad : colour.good);

/** Writes the owned and the needed amount as "3/5": green if the player has enough, red if not. */
export function showOwnedOfNeeded(label: Label, has: number | bigint, needs: number): void {
  label.text = `${MathUtil.brief(has)}/${MathUtil.brief(needs)}`;
  label.color = enoughColour(has, needs);
}
