/** Index in a request that lets the server choose the box. */
export const ANY_BOX = -1;
