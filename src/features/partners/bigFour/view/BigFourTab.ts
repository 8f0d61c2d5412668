import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { BigFourTabUI } from '#ui/bigFour/BigFourTab';

/** The exchange of partners as a page beside the contests. */
export class BigFourTab extends view(BigFourTabUI, eOpenRefId.bigFour2) {}
