export const CARDS = 20;
/** Index in a request that lets the server choose the card. */
export const ANY = -1;
