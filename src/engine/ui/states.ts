import { Rectangle, Texture } from 'pixi.js';

const cellCache = new WeakMap<Texture, Map<string, readonly Texture[]>>();

/** Cuts a picture into cells, row by row, and caches them. A cell size of 0 divides the picture evenly. */
export function cutCells(texture: Texture, columns: number, rows: number, width = 0, height = 0): readonly Texture[] {
  if (columns === 1 && rows === 1 && !width && !height) return [texture];
  let known = cellCache.get(texture);
  if (!known) {
    known = new Map();
    cellCache.set(texture, known);
  }
  const key = `${columns} ${rows} ${width} ${height}`;
  let cells = known.get(key);
  if (!cells) {
    cells = cutNow(texture, columns, rows, width || texture.width / columns, height || texture.height / rows);
    known.set(key, cells);
  }
  return cells;
}

function cutNow(texture: Texture, columns: number, rows: number, width: number, height: number): Texture[] {
  const cells: Texture[] = [];
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++)
      cells.push(cutCell(texture, column * width, row * height, width, height));
  }
  return cells;
}

/**
 * Creates the texture of one cell. If the transparent edges of the picture were trimmed, the texture covers only the
 * remaining part of the cell.
 */
function cutCell({ source, frame, trim }: Texture, x: number, y: number, width: number, height: number): Texture {
  const offset = { x: trim?.x ?? 0, y: trim?.y ?? 0 };
  const left = Math.max(x, offset.x);
  const top = Math.max(y, offset.y);
  const right = Math.max(left, Math.min(x + width, offset.x + frame.width));
  const bottom = Math.max(top, Math.min(y + height, offset.y + frame.height));
  const shown = new Rectangle(frame.x + left - offset.x, frame.y + top - offset.y, right - left, bottom - top);
  if (shown.width === width && shown.height === height) return new Texture({ source, frame: shown });
  return new Texture({
    source,
    frame: shown,
    orig: new Rectangle(0, 0, width, height),
    trim: new Rectangle(left - x, top - y, shown.width, shown.height),
  });
}
