/** Folder with an operator's replacements for resources. An operator is a company that runs the game. */
export const OPERATOR_DIR = process.env.RESOURCES;
/** Folder with an operator's rows for the design tables, in files named like the game's files in `rows/`. */
export const OPERATOR_TABLES_DIR = OPERATOR_DIR && `${OPERATOR_DIR}/tables`;
