import { ItemVO } from '#data/item/ItemVO';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { SuperFactoryState } from '#protocol/net';
import { SuperFactoryNewItemUI } from '#ui/superFactory/item/SuperFactoryNewItem';
import { SuperFactoryInfoVO } from '../../SuperFactoryInfoVO';
import type { SuperFactoryRef } from '../../SuperFactoryRefs';

const { free, producing } = SuperFactoryState;

/** Label, text colour and picture for the state of a factory. */
const stateSign = (state: SuperFactoryState): readonly [text: string, colour: string, picture: string] => {
  if (state === free) return [Language.x26, '#1f961c', 'ui/superFactory/new/cg_03_2.png'];
  return state === producing
    ? [Language.x27, '#37aadf', 'ui/superFactory/new/cg_02_2.png']
    : [Language.x28, '#f26e6e', 'ui/superFactory/new/cg_04_2.png'];
};

/** List item for a factory in `SuperFactoryNewView`: shows the state of the factory, or how to unlock it. */
export class SuperFactoryNewItem extends SuperFactoryNewItemUI {
  override $varName: string = 'SuperFactoryNewItem';

  /** Shows a factory. `entry` is the design row if the server hasn't sent the factory's state. */
  setData(entry: SuperFactoryInfoVO | SuperFactoryRef, isChosen: boolean, isOpen: boolean): void {
    const record = entry instanceof SuperFactoryInfoVO ? entry : null;
    const row = record ? record.ref! : (entry as SuperFactoryRef);
    const isReady = record !== null && record.state !== free && record.state !== producing;
    this.imgBg.skin = PathUtil.getFactory(row.itemBg);
    this.imgLight.visible = isChosen;
    this.imgBg.gray = !isOpen;
    this.boxLock.visible = !isOpen;
    this.labLock.text = row.desc;
    this.boxState.visible = record !== null;
    this.boxState.y = isChosen ? 186 : 196;
    this.imgRed.visible = isReady;
    this.imgItem.skin = isReady ? new ItemVO(record.productId).getItemIcon() : '';
    if (!record) return;
    const [text, colour, picture] = stateSign(record.state);
    this.labState.text = text;
    this.labState.color = colour;
    this.imgState.skin = picture;
  }
}
