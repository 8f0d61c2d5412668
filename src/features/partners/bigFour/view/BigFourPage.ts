import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { BigFourPageUI } from '#ui/bigFour/BigFourPage';

/** View that leads to the two pages where tokens are exchanged for partners. */
export class BigFourPage extends view(BigFourPageUI, eOpenRefId.bigFour2) {}
