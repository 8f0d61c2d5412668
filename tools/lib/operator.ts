/** The folder of an operator who brings resources of his own. */
export const OPERATOR = process.env.RESOURCES;
/** In it, rows of the design tables lie in files as in `assets/tables/`. */
export const OPERATOR_TABLES = OPERATOR && `${OPERATOR}/tables`;
