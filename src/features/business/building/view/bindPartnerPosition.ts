import type { ItemTalentBox } from '#features/partners/talent/view/item/ItemTalentBox';
import { pushView } from '#kit/view/tap';

/** Connects a list cell to a partner position of a shop. A tap opens the dialog for choosing the partner. */
export function bindPartnerPosition(box: ItemTalentBox, building: number, index: number): void {
  box.industryRefId = building;
  box.index = index;
  box.appoint = (position) => pushView(box, 'TalentAppointmentDialog', [building, index, position]);
}
