/** Path patterns for kinds of files below src/. */

/** JSON file with the rows of a design table. */
export const ROWS_FILE = /(?:^|\/)rows\/[^/]+\.json$/;
/** JSON file of a scene, which describes the layout of a view. */
export const SCENE_FILE = /^(?!(?:.*\/)?rows\/).*\.json$/;
/** TypeScript file with the texts that players read, of one feature or shared by several. */
export const TEXTS_FILE = /(?:^|\/)(?:texts(?:\.(?!test)\w+)?|texts\/\w+)\.ts$/;
