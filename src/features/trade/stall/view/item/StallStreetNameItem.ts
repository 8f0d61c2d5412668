import { StallStreetNameItemUI } from '#ui/stall/item/StallStreetNameItem';
import { StallProxy } from '../../StallProxy';

const SELECTED = { color: '#ffffff', strokeColor: '#d7718a' };
const OTHER = { color: '#7f5728', strokeColor: '#ffffff' };

/** Tab that selects a street. Shows a coin jar if the player holds a stall on the street. */
export class StallStreetNameItem extends StallStreetNameItemUI {
  setData(area: number, page: number, isChosen: boolean): void {
    this.btnStreet.selected = isChosen;
    this.lbName.text = StallProxy.re.getStreetName(area, page);
    Object.assign(this.lbName, isChosen ? SELECTED : OTHER);
    this.imgHas.visible = StallProxy.re.hasStallByStreet(area, page);
  }
}
