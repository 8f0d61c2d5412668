import type { RPBaseCtrl } from './RPBaseCtrl';

/** Badge controllers of all features, in the order in which they start after a login. */
export const badgeControllers: RPBaseCtrl[] = [];
