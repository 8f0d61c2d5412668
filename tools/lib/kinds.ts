/** What the files below src/ are, beside code. */

/** Rows of the design tables. */
export const ROWS = /(?:^|\/)rows\/[^/]+\.json$/;
/** Scenes lie beside the views that show them. */
export const SCENES = /^(?!(?:.*\/)?rows\/).*\.json$/;
/** Each exports the texts of one feature, or of one thing that many show. */
export const TEXTS = /(?:^|\/)(?:texts(?:\.(?!test)\w+)?|texts\/\w+)\.ts$/;
