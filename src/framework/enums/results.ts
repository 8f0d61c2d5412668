/** Result code: the login has expired, so the player must log in again. */
export const LOGIN_EXPIRED = 1002;
