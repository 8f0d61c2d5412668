/** The cards of a stage. */
export const CARDS = 20;
/** Lets the server choose a card. */
export const ANY = -1;
