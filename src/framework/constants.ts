/** Durations in milliseconds. */
export const Second = 1_000;
export const Minute = 60 * Second;
export const Hour = 60 * Minute;
export const Day = 24 * Hour;

/** Product code, sent with every HTTP request. Some editions replace it at start-up. */
export const ProductCode = { productCode: 'qv' };

/** Time between two attempts to reconnect, and time after which the client gives up, in milliseconds. */
export const SOCKET_RECONNECT_INTERVAL = 3 * Second;
export const SOCKET_RECONNECT_DURATION = Minute;
/** Request timeout in milliseconds: the busy overlay closes, and the client reconnects if the server is silent. */
export const OVERTIME_COUNT = 10 * Second;
