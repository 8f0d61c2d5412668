/** The result code of a login that was checked too long ago: only a new one helps. */
export const LOGIN_EXPIRED = 1002;
