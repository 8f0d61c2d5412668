export const CARDS_PER_STAGE = 20;
/** Value for the card's index in a request. The server then turns a random card. */
export const ANY_CARD = -1;
