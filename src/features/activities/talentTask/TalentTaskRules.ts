/** Item id of the points that partner tasks grant. Reward boxes open at certain numbers of them. */
export const PARTNER_TASK_POINTS = 100068;
