export type Align = 'left' | 'center' | 'right';
export type VAlign = 'top' | 'middle' | 'bottom';

export interface TextStyle {
  font: string;
  fontSize: number;
  color: string;
  bold: boolean;
  italic: boolean;
  underline: boolean;
  /** Width of the outline in pixels. The letters cover its inner half. */
  stroke: number;
  strokeColor: string;
  letterSpacing: number;
}

/** Style of texts that don't set their own. Changes apply to texts that are laid out afterwards. */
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

/** Named text styles of the game: a label sets only its role, such as "heading". */
class TextRoles {
  private readonly roles = new Map<string, Readonly<Partial<TextStyle>>>();

  register(roles: Readonly<Record<string, Readonly<Partial<TextStyle>>>>): void {
    for (const [name, style] of Object.entries(roles)) this.roles.set(name, style);
  }

  get(name: string): Readonly<Partial<TextStyle>> | undefined {
    return this.roles.get(name);
  }
}

/** Named text styles, such as "heading". A label selects a style with its `role`. */
export const textRoles = new TextRoles();

/** Merges the defaults, the role's style and `style`. Later ones override earlier ones. */
export const resolveTextStyle = (role: string, style: Readonly<Partial<TextStyle>>): TextStyle => ({
  ...textDefaults,
  ...textRoles.get(role),
  ...style,
});
