/** Folder with an operator's own resources. Undefined if there is none. */
export const OPERATOR_DIR = process.env.RESOURCES;
/** Folder with an operator's rows for the design tables. The files have the same names as the game's own in `rows/`. */
export const OPERATOR_TABLES_DIR = OPERATOR_DIR && `${OPERATOR_DIR}/tables`;
