export const CARDS_PER_STAGE = 20;
/** Index in a request that lets the server choose the card. */
export const ANY_CARD = -1;
