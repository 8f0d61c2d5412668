/** Value for the box's index in a request. The server then opens a random box. */
export const ANY_BOX = -1;
