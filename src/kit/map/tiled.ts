/** A map as the Tiled editor exports it to JSON, as far as it is read here. The map tool writes the same. */
export interface MapJson {
  orientation?: string;
  renderorder?: string;
  /** In tiles. */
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
  /** "objectgroup" holds objects, all others tiles. */
  type?: string;
  /** Tile ids; with a compression Base64 text of the packed ids. */
  data?: number[] | string;
  compression?: string;
  opacity?: number;
  properties?: Record<string, unknown>;
  objects?: ObjectJson[];
}

export interface ObjectJson {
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
