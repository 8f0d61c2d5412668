import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { KFStallSingleInfoViewUI } from '#ui/stall/kfStall/KFStallSingleInfoView';
import { StallPlaces } from './StallPlaces';

/** One person holds it alone. */
export class KFStallSingleInfoView extends view(KFStallSingleInfoViewUI, eOpenRefId.kfStall, StallPlaces) {}
