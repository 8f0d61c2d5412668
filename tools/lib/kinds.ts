/** Path patterns for kinds of files below src/. */

/** Rows of a design table. */
export const ROWS_FILE = /(?:^|\/)rows\/[^/]+\.json$/;
/** Scenes, which are next to the views that show them. */
export const SCENE_FILE = /^(?!(?:.*\/)?rows\/).*\.json$/;
/** Texts of one feature, or texts that several features share. */
export const TEXTS_FILE = /(?:^|\/)(?:texts(?:\.(?!test)\w+)?|texts\/\w+)\.ts$/;
