/** Item id of the points that players get for partner tasks. Enough points open reward boxes. */
export const PARTNER_TASK_POINTS = 100068;
