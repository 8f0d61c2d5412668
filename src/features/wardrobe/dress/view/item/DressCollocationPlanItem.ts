import { DressCollocationPlanItemUI } from '#ui/dress/item/DressCollocationPlanItem';

/** A plan in the drop-down, or the way to one more. */
export class DressCollocationPlanItem extends DressCollocationPlanItemUI {}
