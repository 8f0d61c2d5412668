export const CARDS_PER_STAGE = 20;
/** Used as the card's index in a request to turn a random card. */
export const ANY_CARD = -1;
