interface Glyph {
  readonly outline: Buffer;
  /** Advance width and left side bearing of the glyph, in the format of the font's `hmtx` table. */
  readonly metrics: Buffer;
}

/** Merges fonts that were split by characters. Glyphs composed of other glyphs aren't supported. */
export function mergeFonts(parts: readonly Buffer[], name: string): Buffer {
  const first = tablesOf(parts[0]!);
  const glyphs: Glyph[] = [glyphAt(first, 0)];
  const codes = new Map<number, number>();
  for (const part of parts) {
    const tables = tablesOf(part);
    for (const [code, id] of glyphIds(table(tables, 'cmap'))) {
      if (id === 0 || codes.has(code)) continue;
      codes.set(code, glyphs.length);
      glyphs.push(glyphAt(tables, id));
    }
  }
  const head = Buffer.from(table(first, 'head'));
  head.writeInt16BE(1, 50); // Offsets in the `loca` table have 32 bits.
  const hhea = Buffer.from(table(first, 'hhea'));
  hhea.writeUInt16BE(glyphs.length, 34);
  const maxp = Buffer.from(table(first, 'maxp'));
  maxp.writeUInt16BE(glyphs.length, 4);
  const post = Buffer.from(table(first, 'post').subarray(0, 32));
  post.writeUInt32BE(0x00030000, 0); // Version 3 of the `post` table has no glyph names.
  return fontOf({
    'OS/2': table(first, 'OS/2'),
    cmap: cmapOf(codes),
    glyf: Buffer.concat(glyphs.map((glyph) => glyph.outline)),
    head,
    hhea,
    hmtx: Buffer.concat(glyphs.map((glyph) => glyph.metrics)),
    loca: offsetsOf(glyphs),
    maxp,
    name: createNameTable(name),
    post,
  });
}

/** Code points of all characters in a font. */
export const charactersOf = (font: Buffer): number[] =>
  glyphIds(table(tablesOf(font), 'cmap')).flatMap(([code, id]) => (id === 0 ? [] : code));

type Tables = ReadonlyMap<string, Buffer>;

function tablesOf(font: Buffer): Tables {
  const count = font.readUInt16BE(4);
  return new Map(
    Array.from({ length: count }, (_, i) => {
      const at = 12 + i * 16;
      const start = font.readUInt32BE(at + 8);
      return [font.toString('latin1', at, at + 4), font.subarray(start, start + font.readUInt32BE(at + 12))];
    }),
  );
}

function table(tables: Tables, name: string): Buffer {
  const found = tables.get(name);
  if (!found) throw new Error(`the font has no table "${name}"`);
  return found;
}

function glyphAt(tables: Tables, id: number): Glyph {
  const loca = table(tables, 'loca');
  const isLong = table(tables, 'head').readInt16BE(50) === 1;
  const offset = (i: number): number => (isLong ? loca.readUInt32BE(i * 4) : loca.readUInt16BE(i * 2) * 2);
  const outline = table(tables, 'glyf').subarray(offset(id), offset(id + 1));
  if (outline.length > 0 && outline.readInt16BE(0) < 0)
    throw new Error('the font contains a composite glyph, which is not supported');
  const hmtx = table(tables, 'hmtx');
  const full = table(tables, 'hhea').readUInt16BE(34);
  const metrics = Buffer.alloc(4);
  metrics.writeUInt16BE(hmtx.readUInt16BE(Math.min(id, full - 1) * 4), 0);
  metrics.writeInt16BE(hmtx.readInt16BE(id < full ? id * 4 + 2 : full * 4 + (id - full) * 2), 2);
  const padding = Buffer.alloc((4 - (outline.length % 4)) % 4);
  return { outline: Buffer.concat([outline, padding]), metrics };
}

/**
 * Code points with their glyph ids. Prefers the subtable for all characters (format 12) to the one for 16-bit code
 * points (format 4).
 */
function glyphIds(cmap: Buffer): [code: number, glyph: number][] {
  const count = cmap.readUInt16BE(2);
  const tables = Array.from({ length: count }, (_, i) => cmap.subarray(cmap.readUInt32BE(4 + i * 8 + 4)));
  const groups = tables.find((one) => one.readUInt16BE(0) === 12);
  if (groups) return groupsOf(groups);
  const segments = tables.find((one) => one.readUInt16BE(0) === 4);
  return segments ? segmentsOf(segments) : [];
}

function groupsOf(data: Buffer): [number, number][] {
  const found: [number, number][] = [];
  for (let i = 0; i < data.readUInt32BE(12); i++) {
    const at = 16 + i * 12;
    const start = data.readUInt32BE(at);
    for (let code = start; code <= data.readUInt32BE(at + 4); code++) {
      found.push([code, data.readUInt32BE(at + 8) + code - start]);
    }
  }
  return found;
}

function segmentsOf(data: Buffer): [number, number][] {
  const found: [number, number][] = [];
  const size = data.readUInt16BE(6);
  for (let i = 0; i < size; i += 2) {
    const end = data.readUInt16BE(14 + i);
    const start = data.readUInt16BE(16 + size + i);
    const delta = data.readUInt16BE(16 + size * 2 + i);
    const rangeAt = 16 + size * 3 + i;
    const range = data.readUInt16BE(rangeAt);
    for (let code = start; code <= end && code < 0xffff; code++) {
      const id = range === 0 ? code : data.readUInt16BE(rangeAt + range + (code - start) * 2);
      found.push([code, id === 0 ? 0 : (id + delta) & 0xffff]);
    }
  }
  return found;
}

function cmapOf(codes: ReadonlyMap<number, number>): Buffer {
  const sorted = [...codes].sort(([a], [b]) => a - b);
  const data = Buffer.alloc(12 + 16 + sorted.length * 12);
  data.writeUInt16BE(1, 2);
  data.writeUInt16BE(3, 4);
  data.writeUInt16BE(10, 6);
  data.writeUInt32BE(12, 8);
  data.writeUInt16BE(12, 12);
  data.writeUInt32BE(data.length - 12, 16);
  data.writeUInt32BE(sorted.length, 24);
  sorted.forEach(([code, id], i) => {
    const at = 28 + i * 12;
    data.writeUInt32BE(code, at);
    data.writeUInt32BE(code, at + 4);
    data.writeUInt32BE(id, at + 8);
  });
  return data;
}

function offsetsOf(glyphs: readonly Glyph[]): Buffer {
  const data = Buffer.alloc((glyphs.length + 1) * 4);
  let at = 0;
  glyphs.forEach(({ outline }, i) => {
    at += outline.length;
    data.writeUInt32BE(at, (i + 1) * 4);
  });
  return data;
}

/** Creates the `name` table: family, style, full name and PostScript name. */
function createNameTable(family: string): Buffer {
  const names: [id: number, text: string][] = [
    [1, family],
    [2, 'Regular'],
    [4, family],
    [6, family],
  ];
  const texts = names.map(([, text]) => Buffer.from(text, 'utf16le').swap16());
  const head = Buffer.alloc(6 + names.length * 12);
  head.writeUInt16BE(names.length, 2);
  head.writeUInt16BE(head.length, 4);
  let at = 0;
  names.forEach(([id], i) => {
    const length = texts[i]!.length;
    [3, 1, 0x409, id, length, at].forEach((value, k) => {
      head.writeUInt16BE(value, 6 + i * 12 + k * 2);
    });
    at += length;
  });
  return Buffer.concat([head, ...texts]);
}

function fontOf(tables: Readonly<Record<string, Buffer>>): Buffer {
  const entries = Object.entries(tables);
  const head = Buffer.alloc(12 + entries.length * 16);
  const power = 2 ** Math.floor(Math.log2(entries.length));
  head.writeUInt32BE(0x00010000, 0);
  [entries.length, power * 16, Math.log2(power), (entries.length - power) * 16].forEach((value, i) => {
    head.writeUInt16BE(value, 4 + i * 2);
  });
  const bodies: Buffer[] = [];
  let at = head.length;
  entries.forEach(([name, data], i) => {
    const body = Buffer.concat([data, Buffer.alloc((4 - (data.length % 4)) % 4)]);
    head.write(name, 12 + i * 16, 'latin1');
    [sumOf(body), at, data.length].forEach((value, k) => {
      head.writeUInt32BE(value, 16 + i * 16 + k * 4);
    });
    bodies.push(body);
    at += body.length;
  });
  return Buffer.concat([head, ...bodies]);
}

function sumOf(data: Buffer): number {
  let sum = 0;
  for (let at = 0; at < data.length; at += 4) sum = (sum + data.readUInt32BE(at)) >>> 0;
  return sum;
}
