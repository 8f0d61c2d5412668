/** Used as the box's index in a request to open a random box. */
export const ANY_BOX = -1;
