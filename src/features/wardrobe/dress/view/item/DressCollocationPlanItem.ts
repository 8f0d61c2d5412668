import { DressCollocationPlanItemUI } from '#ui/dress/item/DressCollocationPlanItem';

/** Outfit plan in the drop-down list, or the button that buys another one. */
export class DressCollocationPlanItem extends DressCollocationPlanItemUI {}
