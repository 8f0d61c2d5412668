import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { KFStallGuildInfoViewUI } from '#ui/stall/kfStall/KFStallGuildInfoView';
import type { StallPlace } from '../../KFStallVO';
import { StallPlaces } from './StallPlaces';

/** Members of one guild hold it together, ranked. */
export class KFStallGuildInfoView extends view(KFStallGuildInfoViewUI, eOpenRefId.kfStall, StallPlaces) {
  /** The first one stands in the middle, as on a podium. */
  protected override get places(): readonly StallPlace[] {
    const [first, second, ...others] = super.places;
    return [second, first, ...others].filter((place) => place !== undefined);
  }
}
