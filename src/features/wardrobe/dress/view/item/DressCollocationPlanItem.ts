import { DressCollocationPlanItemUI } from '#ui/dress/item/DressCollocationPlanItem';

/** Entry of the drop-down list of saved outfits: an outfit, or the button that buys another slot. */
export class DressCollocationPlanItem extends DressCollocationPlanItemUI {}
