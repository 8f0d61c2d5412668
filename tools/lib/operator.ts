/**
 * Folder with an operator's own resources, which replace those of the game. An operator is a company that runs the game
 * for players.
 */
export const OPERATOR_DIR = process.env.RESOURCES;
/**
 * Folder with an operator's own rows for the design tables. Its files have the same names as the game's files in
 * `rows/`.
 */
export const OPERATOR_TABLES_DIR = OPERATOR_DIR && `${OPERATOR_DIR}/tables`;
