/** The folder of an operator who brings resources of his own. */
export const OPERATOR = process.env.RESOURCES;
/** In it, rows of the design tables lie in files that are called as the game's own in `rows/`. */
export const OPERATOR_TABLES = OPERATOR && `${OPERATOR}/tables`;
