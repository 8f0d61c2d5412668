export type Align = 'left' | 'center' | 'right';
export type VAlign = 'top' | 'middle' | 'bottom';

/** How letters look. */
export interface TextStyle {
  font: string;
  fontSize: number;
  color: string;
  bold: boolean;
  italic: boolean;
  underline: boolean;
  /** Width of the line drawn under the letters: half of it shows. */
  stroke: number;
  strokeColor: string;
  letterSpacing: number;
}

/** What texts look like that say nothing else. Changes count for texts laid out from then on. */
export const textDefaults: TextStyle = {
  font: 'Arial',
  fontSize: 22,
  color: '#000000',
  bold: false,
  italic: false,
  underline: false,
  stroke: 0,
  strokeColor: '#000000',
  letterSpacing: 0,
};

/** Looks that the game names: a label then only says "heading". */
class TextRoles {
  private readonly roles = new Map<string, Readonly<Partial<TextStyle>>>();

  register(roles: Readonly<Record<string, Readonly<Partial<TextStyle>>>>): void {
    for (const [name, style] of Object.entries(roles)) this.roles.set(name, style);
  }

  get(name: string): Readonly<Partial<TextStyle>> | undefined {
    return this.roles.get(name);
  }
}

export const textRoles = new TextRoles();

/** The defaults, changed by the role, changed by what else is said. */
export const styleOf = (role: string, style: Readonly<Partial<TextStyle>>): TextStyle => ({
  ...textDefaults,
  ...textRoles.get(role),
  ...style,
});
