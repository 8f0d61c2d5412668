import type { ItemTalentBox } from '#features/partners/talent/view/item/ItemTalentBox';
import { pushView } from '#kit/view/tap';

/** Says which place of which shop a cell shows. A tap lets the player choose who works there. */
export function showPlace(box: ItemTalentBox, building: number, index: number): void {
  box.industryRefId = building;
  box.index = index;
  box.appoint = (position) => pushView(box, 'TalentAppointmentDialog', [building, index, position]);
}
