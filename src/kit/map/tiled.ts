/** Map in the JSON format of the Tiled editor, which our map tool writes, too. Only the fields that the game reads. */
export interface MapJson {
  orientation?: string;
  renderorder?: string;
  /** Map size in tiles. */
  width?: number;
  height?: number;
  tilewidth?: number;
  tileheight?: number;
  properties?: Record<string, unknown>;
  layers?: LayerJson[];
  tilesets?: TileSetJson[];
}

export interface LayerJson {
  name: string;
  /** "objectgroup" for a layer of objects. Other layers hold tiles. */
  type?: string;
  /** Tile ids. With `compression`, the compressed ids as Base64 text. */
  data?: number[] | string;
  compression?: string;
  opacity?: number;
  properties?: Record<string, unknown>;
  objects?: MapObjectJson[];
}

/** Picture at any position of a map, independent of the cells. */
export interface MapObjectJson {
  gid?: number;
  x?: number;
  y?: number;
  width?: number;
  height?: number;
  rotation?: number;
  visible?: boolean;
}

export interface TileSetJson {
  firstgid?: number;
  name?: string;
  image?: string;
  imagewidth?: number;
  imageheight?: number;
  tilewidth?: number;
  tileheight?: number;
  tilecount?: number;
  columns?: number;
  margin?: number;
  spacing?: number;
  tileoffset?: { x: number; y: number };
  tiles?: { id?: number; image?: string; property?: number }[] | null;
  tileproperties?: Record<string, Record<string, unknown>> | null;
  properties?: Record<string, unknown>;
}
