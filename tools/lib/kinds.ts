/** Matches paths below src/ of JSON files with the rows of a design table. */
export const ROWS_FILE = /(?:^|\/)rows\/[^/]+\.json$/;
/** Matches paths below src/ of scenes: JSON files that describe the layout of a view. */
export const SCENE_FILE = /^(?!(?:.*\/)?rows\/).*\.json$/;
/** Matches files with texts for players, such as `texts.ts`, `texts.growth.ts` or `texts/shop.ts`. */
export const TEXTS_FILE = /(?:^|\/)(?:texts(?:\.(?!test)\w+)?|texts\/\w+)\.ts$/;
