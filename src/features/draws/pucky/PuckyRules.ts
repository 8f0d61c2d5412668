/** Lets the server choose a box. */
export const ANY = -1;
