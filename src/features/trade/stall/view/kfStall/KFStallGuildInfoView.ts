import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { KFStallGuildInfoViewUI } from '#ui/stall/kfStall/KFStallGuildInfoView';
import type { StallPlace } from '../../KFStallVO';
import { StallPlacesDialog } from './StallPlacesDialog';

/** Night market stall that members of one guild hold together. Lists the places by rank. */
export class KFStallGuildInfoView extends view(KFStallGuildInfoViewUI, eOpenRefId.kfStall, StallPlacesDialog) {
  /** Moves the first place to the middle of the first row, as on a podium. */
  protected override get places(): readonly StallPlace[] {
    const [first, second, ...others] = super.places;
    return [second, first, ...others].filter((place) => place !== undefined);
  }
}
