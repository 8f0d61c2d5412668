import type { Align, TextStyle } from './TextStyle';

/** Attributes of a markup tag, by lowercase name. */
export type TagAttributes = Readonly<Record<string, string>>;

interface Part {
  readonly style: TextStyle;
  readonly link?: string;
  readonly align?: Align;
}

/** Result of parsing markup: text, a line or paragraph break, or an inline element such as a picture. */
export type MarkupPart =
  | (Part & { readonly text: string })
  | (Part & { readonly paragraph: boolean })
  | (Part & { readonly element: string; readonly attributes: TagAttributes });

type Look = Partial<TextStyle> & { link?: string; align?: Align };

/** Supported text tags and the styles that they set. Unknown tags are ignored, but their content is still shown. */
const LOOKS: Readonly<Record<string, Look>> = {
  font: {},
  span: {},
  a: {},
  p: {},
  div: {},
  b: { bold: true },
  strong: { bold: true },
  i: { italic: true },
  em: { italic: true },
  u: { underline: true },
  ...Object.fromEntries(['h1', 'h2', 'h3', 'h4', 'h5', 'h6', 'th'].map((tag) => [tag, { bold: true }])),
  ...Object.fromEntries(['ul', 'ol', 'li', 'blockquote', 'tr', 'td'].map((tag) => [tag, {}])),
};
const PARAGRAPHS = new Set(['p', 'div', 'h1', 'h2', 'h3', 'h4', 'h5', 'h6', 'ul', 'ol', 'li', 'blockquote', 'tr']);
const CELLS = new Set(['td', 'th']);
const ELEMENTS = new Set(['img', 'clip']);

const ENTITIES: Readonly<Record<string, string>> = { nbsp: '\u00a0', lt: '<', gt: '>', amp: '&', quot: '"', apos: "'" };

const COLOUR = /^(?:#[\da-f]{3,8}|rgba?\([\d\s.,%]+\)|[a-z]+)$/i;

const colour = (value: string): string | undefined => (COLOUR.test(value) ? value : undefined);
const length = (value: string): number | undefined => {
  const number = Number.parseFloat(value);
  return number > 0 ? number : undefined;
};
const sides: Readonly<Record<string, Align>> = { left: 'left', center: 'center', right: 'right' };

/** Supported CSS properties, by lowercase name without hyphens. Tags can set them in `style` or as attributes. */
const PROPERTIES: Readonly<Record<string, (value: string) => Look>> = {
  color: (value) => ({ color: colour(value) }),
  fontsize: (value) => ({ fontSize: length(value) }),
  fontfamily: (value) => ({ font: value || undefined }),
  fontweight: (value) => ({ bold: value === 'bold' || Number(value) >= 600 }),
  bold: (value) => ({ bold: value === 'true' }),
  fontstyle: (value) => ({ italic: value === 'italic' }),
  italic: (value) => ({ italic: value === 'true' }),
  textdecoration: (value) => ({ underline: value.includes('underline') }),
  stroke: (value) => ({ stroke: length(value) }),
  strokecolor: (value) => ({ strokeColor: colour(value) }),
  letterspacing: (value) => ({ letterSpacing: Number.parseFloat(value) || 0 }),
  align: (value) => ({ align: sides[value] }),
  textalign: (value) => ({ align: sides[value] }),
};

const TAG = /<(\/?)([a-z][\w-]*)((?:[^>"']|"[^"]*"|'[^']*')*)>|<!--[\s\S]*?-->/giy;
const ATTRIBUTE = /([\w-]+)\s*=\s*(?:"([^"]*)"|'([^']*)'|([^\s"'>]+))/g;

/** Rich text with tags such as `<b>`. Plain strings are shown literally, so that player names can't inject tags. */
export class Markup {
  private constructor(readonly source: string) {}

  /** Creates markup from trusted text, written by developers or operators. Never pass text from players. */
  static ours(source: string): Markup {
    return new Markup(source);
  }
}

/** Text to show. Strings are shown literally; only `Markup` can contain tags. */
export type TextLike = string | number | Markup;

/** Converts a text to markup that shows it unchanged. Markup is returned as it is. */
export const escapeText = (text: TextLike): Markup =>
  text instanceof Markup
    ? text
    : Markup.ours(String(text).replace(/[&<>"']/g, (letter) => `&#${letter.charCodeAt(0)};`));

/** Creates markup from a template and escapes the inserted strings: markup`<b>${name}</b>`. */
export const markup = (tags: readonly string[], ...texts: readonly TextLike[]): Markup =>
  Markup.ours(tags.reduce((source, tag, i) => source + escapeText(texts[i - 1]!).source + tag));

/**
 * Tag that hasn't been closed yet. `part` holds the formatting to restore after the tag, and `items` counts the items
 * of a list.
 */
interface OpenTag {
  readonly tag: string;
  readonly part: Part;
  items: number;
}

/** Splits markup into parts with their styles. Throws if a tag isn't closed by ">". */
export function parseMarkup(markup: string, base: TextStyle): MarkupPart[] {
  const parts: MarkupPart[] = [];
  const open: OpenTag[] = [];
  let current: Part = { style: base };
  let sign: MarkupPart | undefined;
  let at = 0;
  while (at < markup.length) {
    const next = markup.indexOf('<', at);
    const end = next < 0 ? markup.length : next;
    if (end > at) addText(parts, current, markup.slice(at, end));
    if (next < 0) break;
    if (!/^<(?:[/a-z]|!--)/i.test(markup.slice(next, next + 4))) {
      addText(parts, current, '<');
      at = next + 1;
      continue;
    }
    TAG.lastIndex = next;
    const match = TAG.exec(markup);
    if (!match) throw new Error(`unclosed tag: ${markup.slice(next, next + 40)}`);
    at = TAG.lastIndex;
    const tag = match[2]?.toLowerCase() ?? '';
    if (tag === 'br') {
      if (!match[1]) parts.push({ ...current, paragraph: false });
    } else if (ELEMENTS.has(tag)) {
      if (!match[1]) parts.push({ ...current, element: tag, attributes: readAttributes(match[3]!) });
    } else if (LOOKS[tag]) {
      // Don't start a new line between the bullet of a list item and its first paragraph.
      const isBeside = !match[1] && parts.length > 0 && parts.at(-1) === sign;
      if (PARAGRAPHS.has(tag) && !isBeside) parts.push({ ...current, paragraph: true });
      if (match[1] && CELLS.has(tag)) parts.push({ ...current, text: '\u3000' });
      if (match[1]) current = closeTag(open, tag) ?? current;
      else if (!match[3]!.endsWith('/')) {
        const list = open.findLast((entry) => entry.tag === 'ol' || entry.tag === 'ul');
        open.push({ tag, part: current, items: 0 });
        current = change(current, { ...LOOKS[tag], ...readLook(tag, readAttributes(match[3]!)) });
        if (tag === 'li') parts.push((sign = { ...current, text: nextItemSign(list) }));
      }
    }
  }
  return parts;
}

/** Returns the bullet or number of the next list item. Increases the item count of a numbered list. */
function nextItemSign(list: OpenTag | undefined): string {
  return list?.tag === 'ol' ? `${++list.items}. ` : '· ';
}

/**
 * Closes a tag and the tags opened inside it. Returns the formatting from before the tag, or null if the tag isn't
 * open.
 */
function closeTag(open: OpenTag[], tag: string): Part | null {
  const index = open.findLastIndex((entry) => entry.tag === tag);
  return index < 0 ? null : open.splice(index)[0]!.part;
}

function addText(parts: MarkupPart[], current: Part, raw: string): void {
  // Skip line breaks between tags: they only format the source. Line breaks inside a text are shown.
  if (/[\r\n]/.test(raw) && raw.trim() === '') return;
  parts.push({ ...current, text: decode(raw.replace(/\r\n?/g, '\n')) });
}

const decode = (text: string): string => text.replace(/&(?:#(\d+)|#x([\da-f]+)|(\w+));/gi, entity);

function entity(whole: string, decimal?: string, hex?: string, name?: string): string {
  if (name) return ENTITIES[name.toLowerCase()] ?? whole;
  const code = decimal ? Number(decimal) : Number.parseInt(hex!, 16);
  return code > 0 && code <= 0x10ffff ? String.fromCodePoint(code) : '';
}

function readAttributes(source: string): TagAttributes {
  const attributes: Record<string, string> = {};
  for (const [, name, double, single, bare] of source.matchAll(ATTRIBUTE)) {
    attributes[name!.toLowerCase()] = decode(double ?? single ?? bare ?? '');
  }
  return attributes;
}

/** Parses inline CSS into names and values. Names become lowercase without hyphens, such as "fontsize". */
export function* styleEntries(style = ''): Generator<[string, string]> {
  for (const entry of style.split(';')) {
    const colon = entry.indexOf(':');
    if (colon > 0) yield [plainName(entry.slice(0, colon)), entry.slice(colon + 1).trim()];
  }
}

const plainName = (name: string): string => name.replaceAll('-', '').trim().toLowerCase();

function readLook(tag: string, attributes: TagAttributes): Look {
  const look: Look = {};
  for (const [name, value] of [...Object.entries(attributes), ...styleEntries(attributes.style)]) {
    const read = PROPERTIES[plainName(name)]?.(value);
    for (const [key, found] of Object.entries(read ?? {}))
      if (found !== undefined) Object.assign(look, { [key]: found });
  }
  if (tag === 'a') {
    look.link = attributes.href ?? '';
    look.underline = true;
  }
  return look;
}

function change(part: Part, { link, align, ...style }: Look): Part {
  return {
    style: Object.keys(style).length > 0 ? { ...part.style, ...style } : part.style,
    ...((link ?? part.link) !== undefined && { link: link ?? part.link }),
    ...((align ?? part.align) && { align: align ?? part.align }),
  } as Part;
}
