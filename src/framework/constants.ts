export const Second = 1_000;
export const Minute = 60 * Second;
export const Hour = 60 * Minute;
export const Day = 24 * Hour;

/** Sent with every HTTP request; an edition of its own replaces the code at start-up. */
export const ProductCode = { productCode: 'qv' };

export const SOCKET_RECONNECT_INTERVAL = 3 * Second;
export const SOCKET_RECONNECT_DURATION = Minute;
/** How long the busy overlay waits for an answer. */
export const OVERTIME_COUNT = 10 * Second;
